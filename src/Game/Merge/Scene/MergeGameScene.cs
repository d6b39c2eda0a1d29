using Solvira.Core.UserData;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Widgets;
using Tavrel.Game.Services;
using Tavrel.Game.UI.CharacterStatus;
using Tavrel.Game.UI.Components;
using Tavrel.Game.UI.Info;

namespace Tavrel.Game;

/// <summary>The table in the cafe on which things are merged, and what stands around it.</summary>
public static class MergeGameScene
{
    public static Node Build()
    {
        // Above the board lies what the neighbours ask for, below it what is chosen.
        Node canvas = new("MainCanvas", Place.Fill(36, 435, 36, 120)) { Tag = GameServiceModel.MainCanvasTag };
        return new Node(nameof(SceneType.MergeGame))
        {
            new GameRoot(),
            new Node("Backdrop") { new Panel { Color = Theme.Shade }, new Backdrop() },
            canvas,
            BalanceStrip.Build(),
            UserStatusPanel.Build(),
            BackButton(),
            ElementInfoPanelComponent.Build().At(Place.BottomRow(8, ElementInfoPanelComponent.Height, 160, 36)),
        };
    }

    private static Node BackButton()
    {
        var back = new GameSceneBackButton();
        Node button = Kit.Disc("BackButton", new Button(back.OnClick), Sign.Back).At(Place.BottomLeft(Gap.L, 12, 96, 96));
        button.Add(back);
        return button;
    }
}
