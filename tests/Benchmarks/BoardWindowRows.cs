/*
 * Opens each listed window in one running game and gives the times as benchmark rows. The rows
 * share a single run: the first row whose value is read enters the board and measures all windows,
 * and the others only look up their finished text. For each window one opening is timed by itself,
 * then a series of further ones, of which the middle time counts.
 */
using System.Diagnostics;
using System.Globalization;
using Solvira.Core;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.Utils;
using Solvira.Home.Windows;
using Solvira.Home.Windows.UserInfo;
using Solvira.UI.Windows;
using Tavrel.Core.FieldElements;
using Tavrel.Core.Services;
using Tavrel.Game;
using Tavrel.Game.Field;
using Tavrel.Game.Messages;
using Tavrel.Game.UI.Quests;
using Tavrel.Game.Windows;
using Tavrel.Game.Windows.ElementInfo;

namespace Solvira.Benchmarks;

/// <summary>
/// How long it takes from the wish for one of the board's windows to the first picture with it: the first time, when its
/// code and its pictures are still to be loaded, and later.
/// </summary>
internal static class BoardWindowRows
{
    private const int Openings = 25;

    /// <summary>
    /// The lambdas look up configs and field elements only when called, since the board must exist
    /// by then. Arguments are built once per window, before its clock starts, and serve all 26
    /// openings.
    /// </summary>
    private static readonly Dictionary<string, Func<RunningGame, string>> Windows = new()
    {
        ["the inventory"] = static game => Measure<InventoryPresenter>(game, null),
        ["what is known of an item"] = static game => Measure<ElementInfoPresenter>(game, new ElementInfoArgs(Kind("Food_Item1_Lv4_SnackPack"))),
        ["a generator's charge"] = static game => Measure<GeneratorChargePopupPresenter>(game, new GeneratorChargePopupArgs(
            DiContainerGame.Get<FieldLogicModel>()!.FieldElements.Values.First(static element => element.GeneratorParameters != null))),
        ["merging by itself"] = static game => Measure<AutoMergePopupPresenter>(game, new AutoMergePopupArgs()),
        ["more time for that"] = static game => Measure<AutoMergeChargePopupPresenter>(game, new AutoMergeChargePopupArgs()),
        ["the story's quests"] = static game => Measure<StoryMergeQuestPresenter>(game, new StoryMergeQuestArgs(StoryQuestMainGroupStruct.Map["main_01_01"])),
        ["energy"] = static game => Measure<EnergyStorePresenter>(game, null),
        ["the player"] = static game => Measure<UserInfoPresenter>(game, null),
    };

    /// <summary>
    /// Lazy keeps an exception too: if one window fails to open, every row fails with that same
    /// exception.
    /// </summary>
    private static readonly Lazy<Dictionary<string, string>> Opened = new(OpenAll);

    public static IEnumerable<Row> All => Windows.Keys.Select(static window => new Row("opened on the board: " + window, "100, then 8 ms", () => Opened.Value[window]));

    private static Dictionary<string, string> OpenAll()
    {
        using RunningGame game = EnterBoard();
        // ToDictionary runs all measurements at once, before the game is disposed; only strings
        // leave this method.
        return Windows.ToDictionary(static window => window.Key, window => window.Value(game));
    }

    private static string Measure<T>(RunningGame game, IWindowArgs<T>? args) where T : IWindowPresenter, new()
    {
        double first = Open<T>(game, args);
        // Of 25 sorted times, index 12 has twelve on either side, so a few slow openings hardly
        // move it.
        double later = Enumerable.Range(0, Openings).Select(_ => Open<T>(game, args)).Order().ElementAt(Openings / 2);
        // 104.6 and 7.96 become "105, 8.0 ms".
        return string.Create(CultureInfo.InvariantCulture, $"{first:0}, {later:0.0} ms");
    }

    private static double Open<T>(RunningGame game, IWindowArgs<T>? args) where T : IWindowPresenter, new()
    {
        IWindowSystem windows = DiContainer.Get<IWindowSystem>()!;
        long start = Stopwatch.GetTimestamp();
        game.Do(() => windows.Open(args));
        game.Frame();
        // Read before the window is closed, so closing and the frames around it cost nothing here.
        double taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        game.Play(1);
        game.Stage.Scheduler.Post(windows.CloseWindowAll);
        game.Play(1);
        return taken;
    }

    private static ElementConfig Kind(string name) => DiContainer.Get<IConfigsService>()!.GetConfigWithName(name)!;

    private static RunningGame EnterBoard()
    {
        var game = new RunningGame();
        bool isThere = false;
        // Listens before the scene is asked for, or the message could pass unheard.
        DiContainer.Get<IMessageBus>()!.AddListener<FieldCreatedMessage>(_ => isThere = true);
        game.Stage.Scheduler.Post(static () => SceneLoader.LoadScene(SceneType.MergeGame));
        game.Until(() => isThere);
        game.Play(2);
        GridPoint cell = DiContainerGame.Get<IGameFieldService>()!.GetFreeCell()!.Value;
        // The generator's charge window searches the field for an element with generator
        // parameters, so one is put there first.
        game.Stage.Scheduler.Post(() => DiContainer.Get<IMessageBus>()!.Fire(new CreateElementMessage
        {
            NewElement = DiContainerGame.Get<IGameFieldService>()!.CreateNewElement(Kind("Food_Generator_Lv1_DeliveryPouch"), cell, false),
            ToPoint = cell,
        }));
        game.Play(1);
        return game;
    }
}
