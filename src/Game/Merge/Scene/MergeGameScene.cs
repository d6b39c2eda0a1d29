using Solvira.Core.UserData;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Widgets;
using Tavrel.Game.Services;
using Tavrel.Game.UI.Components;

namespace Tavrel.Game;

/// <summary>The table in the cafe on which things are merged, and what stands around it.</summary>
public static class MergeGameScene
{
    public static Node Build()
    {
        Node canvas = new("MainCanvas", Place.Fill(0, 150, 0, 150)) { Tag = GameServiceModel.MainCanvasTag };
        return new Node(nameof(SceneType.MergeGame))
        {
            new GameRoot(),
            new Panel { Color = Theme.Shade },
            canvas,
            BackButton(),
        };
    }

    private static Node BackButton()
    {
        var back = new GameSceneBackButton();
        Node button = Kit.Disc("BackButton", new Button(back.OnClick), Sign.Back).At(Place.BottomLeft(Gap.L, 32, 96, 96));
        button.Add(back);
        return button;
    }
}
