using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.Home.Windows.UserGenderChangePanel;
using Solvira.UI.Popups;

namespace Solvira.Home.Story;

/// <summary>Asks the player what the story needs to know, one question after the other. Meanwhile the story waits.</summary>
public sealed class StoryDialogueSystemEventHelper : StoryDialogueHelper
{
    private const int LongestName = 20;

    private StorySystemEventStruct.ItemKey[] _events = [];
    private Action? _callback;

    public bool IsPlaying { get; private set; }

    private static IWindowSystem WindowSystem => DiContainer.Get<IWindowSystem>()!;

    private static IUserProfileService Profile => DiContainer.Get<IUserProfileService>()!;

    /// <summary>What of a line's ids is known.</summary>
    public static StorySystemEventStruct.ItemKey[] Read(string ids) =>
        [.. Ids(ids).Select(StorySystemEventStruct.StringToEnumId.GetValueOrDefault).Where(static key => key != default)];

    /// <param name="storyId">The scene.</param>
    /// <param name="ids">The questions, joined by ", ".</param>
    /// <param name="onEnd">Called when all of them are answered.</param>
    public void Init(string storyId, string ids, Action onEnd) => (_events, _callback, IsPlaying) = (Read(ids), onEnd, false);

    public override void Show()
    {
        if (_events.Length > 0)
            Ask(_events).Forget();
    }

    private async Task Ask(StorySystemEventStruct.ItemKey[] events)
    {
        IsPlaying = true;
        foreach (StorySystemEventStruct.ItemKey key in events)
            await (key == StorySystemEventStruct.ItemKey.InputUserName ? AskName() : AskGender());
        IsPlaying = false;
        _callback?.Invoke();
    }

    private async Task AskName()
    {
        string fallback = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.Rena);
        string? name = null;
        await AskUntil<InputPopupPresenter>(() => name != null, new InputPopupArgs
        {
            Message = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.SystemMessage, SystemMessageKeys.InputUserName),
            DefaultValue = fallback,
            CharacterLimit = LongestName,
            IsNeeded = true,
            OnClickConfirm = text => name = text.Trim(),
        });
        name = name == "" ? fallback : name!;
        await LoadingManager.ShowSubLoading(() => Profile.SaveUserName(name));
        // The story calls the player so, also when the server could not be told.
        if (Profile.UserName != name)
            Profile.SetUserName(name);
    }

    private Task AskGender()
    {
        bool isChosen = false;
        return AskUntil<UserGenderChangePanelPresenter>(() => isChosen, new UserGenderChangePanelArgs { ForceUnlock = true, OnGenderSelectCompleted = () => isChosen = true });
    }

    /// <summary>Asks once more when the player closed the window instead: without an answer the story can't go on.</summary>
    private async Task AskUntil<TPresenter>(Func<bool> isAnswered, IWindowArgs<TPresenter> args) where TPresenter : IWindowPresenter, new()
    {
        while (!isAnswered())
        {
            await WindowSystem.Open(args);
            await Wait.Until(() => isAnswered() || !WindowSystem.IsWindowOpened<TPresenter>(), Lifetime);
        }
    }
}
