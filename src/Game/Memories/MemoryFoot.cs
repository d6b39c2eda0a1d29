/*
 * Switches between pale cards and a message, depending on what the last load brought.
 * MemoryGallery puts a foot in each row through Build, and calls Show when the row lies past the
 * last string.
 */
using Solvira.UI;

namespace Solvira.Memories.Widgets;

/// <summary>What stands below the last memory: pale cards while more are coming, or why there are none.</summary>
internal sealed class MemoryFoot : Component
{
    private readonly Label _words = new();
    /// <summary>
    /// The same two places that MemoryString works out for a card 488 wide: (1080 - 976 - 24) / 2 =
    /// 40, then 40 + 488 + 24 = 552.
    /// </summary>
    private readonly Node _waiting = new("Waiting") { new Patience(), Pale(40), Pale(552) };
    private readonly Node _message;
    private readonly Node _retry;

    private MemoryFoot(Action retry)
    {
        var thing = new Picture { Fit = PictureFit.Inside };
        AddressablesUtil.LoadAsset<Sprite>("Home/Counter/memories", sprite => thing.Sprite = sprite);
        _retry = Kit.Button("RetryButton", new Button(retry), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.TryAgain), Look.Calm);
        _message = Kit.Empty(thing, _words, _retry).At(Place.Top(0, 640, 640));
    }

    public static Node Build(Action retry)
    {
        var foot = new MemoryFoot(retry);
        return new("Foot") { foot, foot._waiting, foot._message };
    }

    public void Show(bool hasFailed, bool isEmpty)
    {
        _waiting.Active = !hasFailed && !isEmpty;
        _message.Active = hasFailed || isEmpty;
        _retry.Active = hasFailed;
        // Failure goes before emptiness when both are true. The words are set even while the
        // message is hidden.
        _words.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, hasFailed ? HomeUIKeys.MemoriesNotLoaded : HomeUIKeys.MemoriesEmpty);
    }

    private static Node Pale(float left) => new("Card", Place.TopLeft(left, 34, MemoryCard.Width, MemoryCard.Height)) { new Panel { Color = Theme.Card.Strong(.5f), Radius = 12 } };
}
