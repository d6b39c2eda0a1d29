/*
 * Builds the row that stands in for an answer still to come: a portrait beside a card of dots.
 * Build makes the component and its nodes together and adds the component to the row, so switching
 * the row on runs OnEnabled, which refreshes the portrait and starts the animation.
 */
using Solvira.Core.Dialogue;
using Solvira.UI;

namespace Solvira.Home.Dialogue;

/// <summary>Shows that the character is about to answer.</summary>
public sealed class ChatBubbleLoading : Component
{
    private const float LoadingAnimationInterval = .5f;
    private const int LoadingAnimationFrequency = 3;

    private readonly Picture _thumbnail = new();
    private readonly Node[] _dots = new Node[LoadingAnimationFrequency];
    private string _characterId = "";

    internal static Node Build()
    {
        var loading = new ChatBubbleLoading();
        for (int i = 0; i < loading._dots.Length; i++)
            loading._dots[i] = new Node("Dot", Place.Middle(18, 18)) { new Panel { Color = Theme.Quiet, Radius = 9 } };
        // The card takes its surface from ChatBubble.
        Node card = Kit.Row(16, loading._dots).On(ChatBubble.Surface(true), new Padding(44, 38));
        Node row = Kit.Row(Gap.M, Portrait(loading._thumbnail), card);
        row.Name = "Typing";
        row.Add(loading);
        return row;
    }

    internal static Node Portrait(Picture portrait) => Kit.Face(portrait, SKColor.Parse("#b9d3bc"), 96).At(Place.TopLeft(0, 0, 96, 96));

    internal static void ShowPortrait(Picture portrait, string characterId) =>
        AddressablesUtil.LoadAsset<Sprite>(AddressableKeyFormatter.GetCharacterThumbnailImageKey(characterId), sprite => portrait.Sprite = sprite);

    protected override void OnEnabled()
    {
        string characterId = DiContainer.Get<IDialogueService>()!.CharacterId;
        // The last id is kept so that the thumbnail is loaded again only when the character has
        // changed.
        if (characterId != _characterId)
            ShowPortrait(_thumbnail, _characterId = characterId);
        Run(Animate);
    }

    private async Task Animate(CancellationToken end)
    {
        for (int step = 0; ; step++)
        {
            // The number of lit dots grows from one to three and starts over: step 0 lights the
            // first, step 2 lights three, step 3 the first again, so a round takes 1.5 seconds.
            for (int i = 0; i < _dots.Length; i++)
                _dots[i].Alpha = i <= step % _dots.Length ? 1 : .25f;
            await Wait.Seconds(LoadingAnimationInterval, end);
        }
    }
}
