using Solvira.Story.Tables;
using Solvira.UI;

namespace Solvira.CharacterProfile;

/// <summary>The picture at the head of a profile: one that came of a gift, or the character in their own place.</summary>
internal sealed class Portrait : Component
{
    private const float Height = 780;

    private readonly Picture _place = new() { Fit = PictureFit.Cover, TakesTouches = false };
    private readonly Picture _person = new() { Fit = PictureFit.Cover, TakesTouches = false };
    private readonly Picture _gift = new() { Fit = PictureFit.Cover, TakesTouches = false };
    private Node _reset = null!;
    private string _shown = "";

    /// <param name="reset">Goes back to the first picture.</param>
    /// <param name="choose">Lets the player choose another one.</param>
    public Node Build(Action reset, Action choose)
    {
        _reset = Kit.Disc("ResetButton", new Button(reset), Sign.Again, dark: true).At(Place.BottomLeft(Gap.M, Gap.M, 96, 96));
        _reset.Active = false;
        return new("Portrait", Place.TopRow(0, Height))
        {
            this,
            new Panel { Color = Theme.Well, Radius = 28, Shadow = Surfaces.Shade(.16f, 6, 9), TakesTouches = false },
            new Button(choose),
            new Node("Frame")
            {
                new Mask { Radius = 28 },
                new Node("Place") { _place },
                // As far up as half of the body shows.
                new Node("Person", Place.Top(40, 760, 1360)) { _person },
                // People look out of the upper half of a picture.
                new Node("Gift", Place.Top(-60, 1000, 1778)) { _gift },
            },
            _reset,
            Kit.Disc("ChooseButton", new Button(choose), Sign.Frame, dark: true).At(Place.BottomRight(Gap.M, Gap.M, 96, 96)),
        };
    }

    /// <param name="url">Empty for the first picture.</param>
    public async Task Show(string characterId, string url)
    {
        string wanted = $"{characterId} {url}";
        if (!_shown.StartsWith(characterId, StringComparison.Ordinal))
            (_gift.Sprite, _place.Sprite, _person.Sprite) = (null, null, null);
        _shown = wanted;
        Sprite? gift = await ImageLoader.LoadSprite(url);
        Sprite? place = null, person = null;
        if (gift == null)
        {
            place = await AddressablesUtil.LoadAsset<Sprite>("Backgrounds/" + CharacterStruct.Map[characterId].DefaultBackgroundImageId);
            person = await AddressablesUtil.LoadAsset<Sprite>(characterId + "_default_default");
        }

        // Somebody else may have been chosen meanwhile.
        if (!IsAlive || wanted != _shown)
            return;
        (_gift.Sprite, _place.Sprite, _person.Sprite) = (gift, place, person);
        _reset.Active = url != "";
    }
}
