using Solvira.Core.UserData;
using Solvira.UI;

namespace Solvira.Home.Story;

/// <summary>Everything that was said since the window opened. The player's own lines stand on the right.</summary>
public sealed class StoryLogPanel : Component, ITemplate
{
    private const float FaceSize = 96;

    private readonly List<(string CharacterId, string Text)> _logs = [];
    private readonly ScrollView _scrollView = new();
    private readonly ListView _list;

    private StoryLogPanel() => _list = new ListView(static () => new Node("Line") { new StoryLogDescription() }, (row, i) => row.Get<StoryLogDescription>()!.Show(_logs[i].CharacterId, _logs[i].Text))
    {
        Spacing = Gap.L,
        UsualHeight = 140,
    };

    public static Node Build()
    {
        var panel = new StoryLogPanel();
        panel._scrollView.Content = new("Lines", Place.TopRow(0, 0)) { panel._list };
        return new Node("StoryLog")
        {
            panel,
            new Panel { Color = Theme.Shade.Strong(.97f) },
            new Node("List", Place.Fill(Gap.L, 190, Gap.L, Gap.XL)) { panel._scrollView, panel._scrollView.Content },
            Kit.Text((LOCALIZATION_DATA_TABLE.SystemMessage, SystemMessageKeys.StoryLog), Theme.Title, Theme.OnDark).At(Place.TopRow(48, 96, Gap.L, 160)),
            Kit.Disc("BackButton", new Button(panel.OnClickBackButton), Sign.Close, dark: true).At(Place.TopRight(Gap.L, 48, 96, 96)),
        };
    }

    /// <param name="characterId">Who said it; "user" is the player.</param>
    /// <param name="text">As it was shown.</param>
    public void AddLog(string characterId, string text)
    {
        _logs.Add((characterId, text));
        _list.Count = _logs.Count;
    }

    public void ClearLogs()
    {
        _logs.Clear();
        _list.Count = 0;
    }

    public void OnClickBackButton() => Node.Active = false;

    /// <summary>Opens at the newest line.</summary>
    protected override void OnEnabled() => Run(async cancellation =>
    {
        await Wait.Frame(1, cancellation);
        _list.JumpTo(_logs.Count - 1);
        _scrollView.NormalizedPosition = Vector2.Zero;
    });

    /// <summary>One line of the log.</summary>
    private sealed class StoryLogDescription : Component
    {
        private readonly Picture _thumbnail = new() { Fit = PictureFit.Cover };
        private readonly Node _nobody = Kit.Symbol(Sign.Log, 44, Theme.Quiet);
        private readonly Label _text = new() { Balanced = true, Style = Theme.Body, Color = Theme.OnDark };
        private readonly HorizontalGroup _line = new() { Spacing = Gap.M };
        private string _shown = "";

        public void Show(string characterId, string text)
        {
            _text.Text = text;
            _line.Reverse = characterId == "user";
            _text.Align = _line.Reverse ? TextAlign.Right : TextAlign.Left;
            _shown = characterId;
            ShowFace(null);
            AddressablesUtil.LoadAsset<Sprite>(AddressableKeyFormatter.GetCharacterThumbnailImageKey(FaceOf(characterId)), sprite =>
            {
                // The row may show another line by now.
                if (_shown == characterId)
                    ShowFace(sprite);
            });
        }

        /// <summary>The player has a face for each gender.</summary>
        private static string FaceOf(string characterId) =>
            characterId == "user" ? $"user_{DiContainer.Get<IUserProfileService>()!.UserGenderString}" : characterId;

        /// <summary>Where nobody speaks, a sign stands in place of the face.</summary>
        private void ShowFace(Sprite? face)
        {
            _thumbnail.Sprite = face;
            _nobody.Active = face == null;
        }

        protected override void Created()
        {
            Node.Add(_line);
            Node thumbnail = Kit.Face(_thumbnail, Theme.Well, FaceSize);
            thumbnail.Add(_nobody.At(Place.Middle(44, 44)));
            Node.Add(thumbnail);
            Node.Add(new Node("Text") { _text, new LayoutElement { FlexibleWidth = 1 } });
        }
    }
}
