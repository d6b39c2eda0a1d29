/*
 * Gives several presenters one view: a picture, a heading, a text and a confirm button. Build
 * makes the parts, the presenter fills them through the setters, and a tap on the button plays a
 * sound and raises OnConfirmButtonClicked. The button stays hidden until SetConfirmText is called,
 * so a notice that leads nowhere simply leaves that call out.
 */
using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Home.Windows;

/// <summary>Tells of something that happens outside the game, and mostly has a button that leads there.</summary>
public sealed class OutsideNoticeWindow : WindowBase, ITemplate
{
    private readonly Picture _picture = new() { Fit = PictureFit.Cover, TakesTouches = false };
    private readonly Label _headerText01 = new(), _bodyText = new(), _confirm = new();
    private Node _confirmButton = null!;

    public event Action? OnConfirmButtonClicked;

    public static Node Build()
    {
        var window = new OutsideNoticeWindow { CloseButton = new Button() };
        window._confirmButton = Kit.Button("ConfirmButton", new Button(window.OnClickConfirmButton), window._confirm);
        window._confirmButton.Active = false;
        Node tag = Kit.Tag(
            Kit.Photo(window._picture),
            Kit.Column(Gap.M, Kit.Question(window._headerText01), Kit.Text(window._bodyText, color: Theme.Quiet, align: TextAlign.Center)),
            window._confirmButton);
        tag.Add(Kit.Close(window.CloseButton));
        return Kit.Popup(window, tag);
    }

    public void SetHeaderText01(string text) => _headerText01.Text = text;

    public void SetBodyText(string text) => _bodyText.Text = text;

    public void SetConfirmText(string text)
    {
        _confirm.Text = text;
        _confirmButton.Active = true;
    }

    /// <summary>Shows a picture that fills its frame, or one thing in the middle of it.</summary>
    public void SetPicture(string key, bool isThing = false)
    {
        // Only a thing changes the frame; otherwise the Cover fit from the field stands.
        if (isThing)
            (_picture.Fit, _picture.Node.Place) = (PictureFit.Inside, Place.Middle(330, 330));
        AddressablesUtil.LoadAsset<Sprite>(key, picture =>
        {
            // The asset may arrive after the window has gone, and then there is no picture left to
            // fill.
            if (IsAlive)
                _picture.Sprite = picture;
        });
    }

    public void OnClickConfirmButton()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        OnConfirmButtonClicked?.Invoke();
    }
}
