/*
 * Builds the game page of the settings: three volume sliders, the graphic quality and three merge
 * switches. Volumes and switches store their value at once, and the volumes and the hint switch
 * also fire a message so that running parts follow. Quality takes a longer way through
 * ChangeQuality, which checks whether the character's skin must be downloaded for the new level.
 * Only Apply stores the level and announces it; every refusal puts the old choice back on screen.
 */
using System.Globalization;
using Solvira.Core.UserData;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Popups;

namespace Solvira.Home.Windows;

/// <summary>How loud the game is, how finely it paints people, and what the merge board does by itself.</summary>
internal static class GamePage
{
    /// <summary>
    /// 1048576 bytes. Being a float, it keeps the division from cutting off decimals: 1572864 bytes
    /// are shown as 1.50MB.
    /// </summary>
    private const float Megabyte = 1 << 20;

    private static UserSettingsData Settings => DiContainer.Get<UserSettingsData>()!;

    public static Node Build(IMessageBus messageBus)
    {
        // Declared before it is created because its own callback needs it. The callback reads the
        // variable only at a tap, when it has long been set.
        Choices<QualityLevel> quality = null!;
        quality = new(HomeUIKeys.Quality, level => ChangeQuality(level, quality, messageBus).Forget());
        return Kit.Column(
            Gap.M,
            Kit.Card(
                Volume(HomeUIKeys.Bgm, AudioType.ComponentAudio, Settings.ComponentVolume, Settings.SetComponentVolume),
                Volume(HomeUIKeys.Sound, AudioType.SystemAudio, Settings.SystemVolume, Settings.SetSystemVolume),
                Volume(HomeUIKeys.CharacterVoiceVolume, AudioType.CharacterAudio, Settings.CharacterVolume, Settings.SetCharacterVolume)),
            quality.Build(
                3,
                Settings.GraphicQualityLevel,
                (QualityLevel.Low, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QualityLow)),
                (QualityLevel.Medium, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QualityMedium)),
                (QualityLevel.High, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QualityHigh))),
            Kit.Section((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.MergeSettings), Switches.Build(
                (HomeUIKeys.MergeHintsToggle, Settings.MergeHintsEnabled, ShowHints),
                (HomeUIKeys.MergeBubbleToggle, Settings.MergeBubbleEnabled, Settings.SetMergeBubbleEnabled),
                (HomeUIKeys.ConfirmSpecialItemUse, Settings.ConfirmSpecialItemUse, Settings.SetConfirmSpecialItemUse))));

        void ShowHints(bool isOn)
        {
            // Stored before the message goes out, so a listener that reads the settings finds the
            // new value.
            Settings.SetMergeHintsEnabled(isOn);
            messageBus.Fire(new ActivateHintsMessage { Active = isOn });
        }

        Node Volume(string name, AudioType type, float volume, Action<float> store)
        {
            var slider = new Slider { Value = volume };
            // Attached after the starting value is set, so that building the page neither stores a
            // volume nor fires a message.
            slider.Changed = value =>
            {
                store(value);
                messageBus.Fire(new AudioVolumeChangeEvent { AudioType = type, Volume = value });
            };
            Node words = Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, name), Theme.Body with { Size = 38 });
            words.Add(new LayoutElement { MinWidth = 230 });
            return Kit.Row(Gap.L, words, Kit.Slider(name, slider).Wide()).High(120);
        }
    }

    /// <summary>Another quality counts once the home character is there in it. Until then the old one stays chosen.</summary>
    private static async Task ChangeQuality(QualityLevel level, Choices<QualityLevel> quality, IMessageBus messageBus)
    {
        CharacterStatusModel character = DiContainer.Get<CharacterStatusModel>()!;
        string key = AddressableKeyFormatter.GetCharacterSkinAssetKey(character.CharacterId ?? "", character.SkinInitial ?? "", level);
        // Negative means the size could not be found out, zero that nothing has to be loaded, and
        // anything above that the player is asked first. Starting at -1 makes an unset size count
        // as failure.
        long size = -1;
        await LoadingManager.ShowSubLoading(async () => size = await AddressablesUtil.GetDownloadSize(key));
        if (size < 0)
        {
            Log.Error("Graphic setting change failed.");
            Refuse();
        }
        else if (size == 0)
        {
            Apply();
        }
        else
        {
            string question = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.SystemMessage, SystemMessageKeys.RequestDownloadStoryFiles);
            // Nothing is stored while the question is open. Confirming starts the download,
            // cancelling restores the old choice.
            DiContainer.Get<IWindowSystem>()!.OpenOnce(new ConfirmPopupArgs
            {
                DirectMessage = question + string.Create(CultureInfo.InvariantCulture, $" ({size / Megabyte:F2}MB)"),
                OnConfirm = () => Download().Forget(),
                OnCancel = Refuse,
            });
        }

        async Task Download()
        {
            bool isHere = false;
            await LoadingManager.ShowSubLoading(async () => isHere = await AddressablesUtil.DownloadAsset(key));
            if (isHere)
                Apply();
            else
                Refuse();
        }

        // The tap has already moved the toggle. With Medium stored and High tapped, this shows
        // Medium again, and does so without notifying, so ChangeQuality is not started a second
        // time.
        void Refuse() => quality.Show(Settings.GraphicQualityLevel);

        // Reached only when the skin is there: at once for size 0, otherwise after a successful
        // download.
        void Apply()
        {
            Log.Info("QualityLevel setting changed. level: " + level);
            Settings.SetGraphicQualityLevel(level);
            messageBus.Fire(new GraphicQualityLevelChangeMessage { QualityLevel = level });
        }
    }
}
