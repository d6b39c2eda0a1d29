/*
 * Checks that the board's configs agree with themselves, without starting a game. xUnit makes a
 * new instance for each test, so each one gets its own ConfigsService filled from ConfigsReader.
 * One test compares the lookups by id, name and chain for all elements, the other the starting
 * layout and the closed rows.
 */
using Tavrel.Core.FieldElements;
using Tavrel.Core.Services;

namespace Solvira.Game.Tests.Merge;

public sealed class ConfigTests
{
    private readonly ConfigsService _configs = new();

    public ConfigTests() => _configs.Use(ConfigsReader.Read());

    [Fact]
    public void Everything_on_the_board_is_known_by_id_and_name_and_stands_in_its_chain()
    {
        Assert.Equal(321, _configs.GetConfigs().Count());
        foreach (ElementConfig element in _configs.GetConfigs())
        {
            EvolutionData chain = _configs.GetEvolutionByElement(element)!;
            Assert.Same(element, _configs.GetConfig(element.Id));
            Assert.Same(element, _configs.GetConfigWithName(element.Name));
            // Levels count from 1 and the chain from 0, so an element of level 3 must stand at
            // index 2.
            Assert.Same(element, chain.Chain[_configs.GetElementLevel(element) - 1]);
            Assert.Equal(element.IsGenerator, element.GeneratorSettings.GenerateItems.Count > 0);
        }
    }

    [Fact]
    public void The_first_board_and_its_closed_rows_fit_together()
    {
        Assert.Equal((7, 10), (_configs.LevelConfig.FieldWidth, _configs.LevelConfig.FieldHeight));
        HashSet<GridPoint> taken = [];
        // Add returns false for a position that is already in the set, which turns a doubled cell
        // into a failure that names it.
        Assert.All(_configs.LevelConfig.FieldElementsData, item => Assert.True(taken.Add(item.Position), $"{item.Position} is taken twice."));
        RegionData rows = _configs.GetRegionLockConfig().RegionConfigurations[0];
        Assert.Equal([.. Enumerable.Range(0, 7).Select(column => new GridPoint(8, column))], rows.Cells);
        Assert.Equal([1, 2, 3, 4], _configs.GetRegionLockConfig().GetDefaultRegionLocks().Keys);
    }
}
