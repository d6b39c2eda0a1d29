/*
 * Tests the building blocks for windows and texts, each test on a simulated stage of its own. One
 * follows a popup from its entrance to its closing through the window's events, the other switches
 * the language under labels that are already on the stage.
 */
using Solvira.Core.Helpers.LocalizationTableKeys;
using Solvira.Core.Helpers;
using Solvira.Core.Localization;
using Solvira.Testing;
using Solvira.UI;
using Solvira.UI.Windows;

namespace Solvira.Game.Tests.UI;

public class KitTests
{
    [Fact]
    public void A_tag_falls_into_place_and_closes_when_tapped_beside_it()
    {
        using var rig = new Rig();
        List<string> heard = [];
        var window = new Asking();
        window.ShowEndEvent += () => heard.Add("shown");
        window.InitiateCloseEvent += () => heard.Add("asked");
        window.CloseEndEvent += () => heard.Add("closed");
        Node paper = Kit.Tag(Kit.Question("Take it?"), Kit.Button("Yes", new Button(() => heard.Add("yes")), "Yes"));
        rig.Stage.Root.Add(Kit.Popup(window, paper));
        window.Show();
        // After .1 seconds the tag is still falling, so its end of showing is not yet reported.
        rig.Advance(.1);
        Assert.Empty(heard);
        rig.Advance(.4);
        Assert.Equal((Vector2.Zero, 0f, 1f), (paper.Position, paper.Rotation, paper.Alpha));
        rig.Tap("Yes");
        // A tap beside the paper only asks for closing; the window's owner has to call Close, as
        // the next line does.
        rig.Tap(new Vector2(540, 100));
        window.Close();
        rig.Advance(.3);
        Assert.Equal(["shown", "yes", "asked", "closed"], heard);
    }

    [Fact]
    public void Words_of_a_table_follow_the_players_language()
    {
        using var rig = new Rig();
        Node sheet = Kit.Sheet((LOCALIZATION_DATA_TABLE.CharacterName, "ethan"), null, Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ServerNetworkError)));
        rig.Stage.Root.Add(sheet);
        LanguageSettingHelper.ChangeLanguage(SystemLanguage.Korean);
        rig.Advance(.05);
        Assert.Equal("에단", sheet.GetAll<Label>()[0].Text);
        LanguageSettingHelper.ChangeLanguage(SystemLanguage.English);
        // No frame passes after this switch, so the label must have its new words at once.
        Assert.Equal("Ethan", sheet.GetAll<Label>()[0].Text);
    }

    private sealed class Asking : WindowBase;
}
