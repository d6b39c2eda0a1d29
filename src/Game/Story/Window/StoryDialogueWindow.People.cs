/*
 * Decides who is on stage, who stands in front and how large each one is. SetCharactersImage finds
 * or makes the speaker's image and then sizes everybody anew, while Clear takes people away. Both
 * rely on _charImages and on the order of the nodes, so list and nodes must change together.
 */
namespace Solvira.Home.Story;

public sealed partial class StoryDialogueWindow
{
    private void Clear(Predicate<StoryDialogueCharacterImage> leaves) => _charImages.RemoveAll(image =>
    {
        if (!leaves(image))
            return false;
        // The node goes in the same pass as its entry, so the list keeps no image whose node is
        // gone.
        image.Node.DestroyNow();
        return true;
    });

    /// <summary>Brings the speaker to the front and lets the others step back.</summary>
    private void SetCharactersImage(string characterId, CharacterPosition position, Sprite? sprite, bool silhouette)
    {
        // Stays null without a picture, for "children" or without a position; then everybody steps
        // back.
        StoryDialogueCharacterImage? speaker = null;
        if (sprite != null && characterId != "children" && position != CharacterPosition.None)
        {
            speaker = _charImages.Find(image => image.CharId == characterId) ?? FreeImage(position);
            speaker.Node.MoveToFront();
            speaker.Init(characterId, sprite, position, silhouette);
        }

        foreach (StoryDialogueCharacterImage image in _charImages)
            image.StandAmong(_charImages.Count);
        _charImages.Find(static image => image.IsPerched)?.Node.MoveToFront();
        foreach (StoryDialogueCharacterImage image in _charImages)
        {
            // Sizes come after the moves to the front, since they follow from the order. Of two at
            // one position the one behind gets .7 + .3 * 0 / 1 = .7 and the one in front 1.
            if (image == speaker)
                image.ZoomIn(1);
            else
                image.ZoomOut(SizeAmong(image, At(image.CharPosition)));
        }
    }

    /// <summary>A new image, or the rearmost one where the position is full.</summary>
    private StoryDialogueCharacterImage FreeImage(CharacterPosition position)
    {
        List<StoryDialogueCharacterImage> there = At(position);
        // This image is used again: the caller's Init gives it the new character in place of the
        // old one.
        if (there.Count >= MostAtOnePosition)
            return there[0];
        Node node = BuildPerson();
        _people.Add(node);
        StoryDialogueCharacterImage image = node.Get<StoryDialogueCharacterImage>()!;
        _charImages.Add(image);
        return image;
    }

    /// <summary>Who stands at a position, from back to front.</summary>
    private List<StoryDialogueCharacterImage> At(CharacterPosition position) =>
        [.. _charImages.Where(image => image.CharPosition == position).OrderBy(image => image.Node.SiblingIndex)];

    /// <summary>Of several at one position, those behind are smaller.</summary>
    private static float SizeAmong(StoryDialogueCharacterImage image, List<StoryDialogueCharacterImage> there) =>
        there.Count < 2 ? 1 : .7f + .3f * there.IndexOf(image) / (there.Count - 1);
}
