using Solvira.Home.Character;
using Solvira.Store;
using Solvira.UI;

namespace Solvira.Home.Windows.UserInfo;

/// <summary>Everybody: how much the player has talked to them, or what still keeps them apart.</summary>
public sealed class UserInfoCharacterTabPage
{
    private readonly Node _openCharacters = Kit.Column(Gap.S);
    private readonly Node _lockedCharacters = Kit.Column(Gap.S);
    private Node _lockedSection = null!;

    /// <summary>Whether the counts were asked for.</summary>
    internal bool IsInitialized { get; set; }

    internal Node Build()
    {
        _lockedSection = Kit.Section((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.CharactersToCome), _lockedCharacters);
        _lockedSection.Active = false;
        return Kit.List(new ScrollView(), Gap.M, _openCharacters, _lockedSection);
    }

    /// <param name="chatCounts">What was said to whom; who is missing has heard nothing.</param>
    internal void Show(IReadOnlyDictionary<string, int> chatCounts)
    {
        foreach (string id in ConstCharacterId.AllCharacterIds)
        {
            string[] reasons = [.. WhyLocked(id)];
            if (reasons.Length > 0)
                _lockedCharacters.Add(Entry(id, string.Join("\n", reasons)));
            else
                _openCharacters.Add(Entry(id, string.Format(UnlockHint.Text(HomeUIKeys.ChatCount), chatCounts.GetValueOrDefault(id).ToString("N0"))));
        }

        _lockedSection.Active = _lockedCharacters.Children.Count > 0;
    }

    private static Node Entry(string id, string detail)
    {
        var portrait = new Picture();
        AddressablesUtil.LoadAsset<Sprite>(AddressableKeyFormatter.GetCharacterThumbnailImageKey(id), sprite => portrait.Sprite = sprite);
        Node name = Kit.Text(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, id), Theme.Name);
        return Kit.Entry(Kit.Face(portrait, Theme.Well, 120), Kit.Column(Gap.XS, name, Kit.Text(detail, Theme.Small, Theme.Quiet)));
    }

    /// <summary>The story may not have come to somebody yet, and not everybody is there from the beginning.</summary>
    private static IEnumerable<string> WhyLocked(string id)
    {
        var story = new CharacterLock();
        story.UpdateLockState(id);
        if (story.IsLockedByStory)
            yield return $"- {UnlockHint.Text(HomeUIKeys.Unlock)} : {UnlockHint.Text(HomeUIKeys.Chapter)} {UnlockHint.ChapterOf(story.LastUpdatedChatUnlockRequiredStoryId)}";
        if (!DiContainer.Get<IPurchaseCharacterService>()!.IsAvailable(id))
            yield return "- " + UnlockHint.HowToEarn(id);
    }
}
