using Solvira.Core;
using Solvira.Core.Helpers;
using Solvira.Core.Localization;
using Solvira.Net;
using Solvira.Testing;
using Solvira.UI;
using Solvira.UI.Popups;
using Solvira.UI.Windows;

namespace Solvira.Game.Tests.UI;

public sealed class PopupTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly List<string> _heard = [];

    public PopupTests()
    {
        ApiSettings.Current = new("http://127.0.0.1:1", "device", "1.4.0", Path.GetTempPath());
        DiContainer.Clear();
        CoreRoot.Install(_rig.Stage);
        _rig.Stage.Scenes.Open(new Node("Home") { new Panel { Color = Theme.Gold } });
        _rig.Advance(1);
    }

    private IWindowSystem Windows => DiContainer.Get<IWindowSystem>()!;

    public void Dispose()
    {
        _rig.Dispose();
        DiContainer.Clear();
    }

    [Fact]
    public void A_question_is_answered_or_put_away()
    {
        var question = new ConfirmPopupArgs { DirectMessage = "Mend it?", OnConfirm = () => _heard.Add("yes"), OnCancel = () => _heard.Add("no"), ConfirmIcon = Sign.Diamond, ConfirmIconAmount = 12345 };
        Open<ConfirmPopupPresenter>(question);
        _rig.Picture("popup-confirm").Dispose();
        _rig.Tap("ConfirmButton");
        _rig.Advance(.5);
        Open<ConfirmPopupPresenter>(question);
        _rig.Tap("CloseButton");
        _rig.Advance(.5);
        Assert.Equal(["yes", "no"], _heard);
        Assert.False(Windows.IsWindowOpenedAny());
    }

    [Fact]
    public void What_the_player_writes_goes_back_unchanged()
    {
        Open<InputPopupPresenter>(new InputPopupArgs { Message = "What do they call you?", DefaultValue = "Rob", CharacterLimit = 6, OnClickConfirm = _heard.Add });
        _rig.Tap("Input");
        _rig.Press(Key.End);
        _rig.Type("in the great");
        _rig.Picture("popup-input").Dispose();
        _rig.Tap("SendButton");
        _rig.Advance(.5);
        Assert.Equal(["Robin "], _heard);
    }

    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.Korean)]
    [InlineData(SystemLanguage.Japanese)]
    [InlineData(SystemLanguage.ChineseTraditional)]
    [InlineData(SystemLanguage.ChineseSimplified)]
    public void Escape_closes_one_window_and_asks_before_the_game_ends(SystemLanguage language)
    {
        LanguageSettingHelper.ChangeLanguage(language);
        Open<AffectionLevelUpPopupPresenter>(new AffectionLevelUpPopupArgs { CharacterId = "ena", PreviousLevel = 2, ChangedLevel = 3 });
        _rig.Picture("popup-affection-" + language).Dispose();
        _rig.Press(Key.Escape);
        _rig.Advance(.3);
        _rig.Press(Key.Escape);
        _rig.Advance(.3);
        Assert.False(Windows.IsWindowOpenedAny());
        _rig.Press(Key.Escape);
        _rig.Advance(.5);
        Assert.True(Windows.IsWindowOpened<ConfirmPopupPresenter>());
        _rig.Picture("popup-exit-" + language).Dispose();
        _rig.Tap("ConfirmButton");
        Assert.True(_rig.Stage.Lifecycle.IsQuitting);
        LanguageSettingHelper.ChangeLanguage(SystemLanguage.English);
    }

    private void Open<TPresenter>(IWindowArgs args) where TPresenter : IWindowPresenter, new()
    {
        Windows.OpenWindow<TPresenter>(false, true, args).Forget();
        _rig.Advance(.5);
    }
}
