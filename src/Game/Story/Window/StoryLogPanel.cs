/*
 * Keeps what was said in a story and lists it on a page that can be scrolled. AddLog puts an entry
 * into _logs and tells the ListView the new count; the list then fills row i from _logs[i] through
 * StoryLogDescription.Show. Rows hold no entries of their own, so Show has to set everything that
 * differs between two lines. Faces are loaded apart from the text and may arrive after a row has
 * moved on to another line.
 */
using Solvira.Core.UserData;
using Solvira.UI;

namespace Solvira.Home.Story;

/// <summary>A page with everything that was said since the window opened. The player's own lines stand on the right.</summary>
public sealed class StoryLogPanel : Component, ITemplate
{
    private const float FaceSize = 96;

    /// <summary>
    /// Oldest first. The list's indices are indices into this, so its count has to follow each
    /// change here.
    /// </summary>
    private readonly List<Entry> _logs = [];
    private readonly ScrollView _scrollView = new();
    private readonly ListView _list;

    /// <summary>
    /// The row is built without an entry and gets one only when the list binds it to an index.
    /// </summary>
    private StoryLogPanel() => _list = new ListView(static () => new Node("Line") { new StoryLogDescription() }, (row, i) => row.Get<StoryLogDescription>()!.Show(_logs[i]))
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
            new Panel { Color = Theme.Sheet, Texture = Theme.Paper },
            new Node("List", Place.Fill(Gap.L, 176 + Gap.S, Gap.L, 0)) { panel._scrollView, panel._scrollView.Content },
            new Node("Rule", Place.TopRow(172, 4, Gap.L, Gap.L)) { new Panel { Color = Theme.Line, TakesTouches = false } },
            Kit.Text((LOCALIZATION_DATA_TABLE.SystemMessage, SystemMessageKeys.StoryLog), Theme.Title).At(Place.TopRow(48, 96, Gap.L, 160)),
            Kit.Disc("BackButton", new Button(panel.OnClickBackButton), Sign.Close).At(Place.TopRight(Gap.L, 48, 96, 96)),
        };
    }

    /// <param name="characterId">Who said it; "user" is the player. Empty where nobody spoke, or somebody whom the player doesn't know.</param>
    /// <param name="text">As it was shown.</param>
    /// <param name="name">As it was shown, too.</param>
    public void AddLog(string characterId, string text, string name = "")
    {
        // The entry goes in before the count grows, because the list may ask for the new index.
        // With three entries, the fourth is _logs[3] and the count becomes 4.
        _logs.Add(new(characterId, text, name));
        _list.Count = _logs.Count;
    }

    public void ClearLogs()
    {
        _logs.Clear();
        _list.Count = 0;
    }

    /// <summary>
    /// Only hides the page: the entries stay, and showing it again runs OnEnabled, which jumps to
    /// the newest line.
    /// </summary>
    public void OnClickBackButton() => Node.Active = false;

    /// <summary>Opens at the newest line.</summary>
    protected override void OnEnabled() => Run(async cancellation =>
    {
        await Wait.Frame(1, cancellation);
        _list.JumpTo(_logs.Count - 1);
        _scrollView.NormalizedPosition = Vector2.Zero;
    });

    private sealed record Entry(string CharacterId, string Text, string Name);

    /// <summary>One line of the log.</summary>
    private sealed class StoryLogDescription : Component
    {
        private static readonly Padding OnCard = new(Gap.M, Gap.S, Gap.M, Gap.M);

        private readonly Picture _thumbnail = new();
        private readonly Node _face;
        private readonly Node _nobody = Kit.Symbol(Sign.People, 48, Theme.Quiet);
        private readonly Node _nameplate = Nameplate.Build(48, Theme.Label);
        private readonly Label _text = new() { Style = Theme.Body with { Size = 40 } };
        private readonly Panel _card = new() { Color = Theme.Card, Radius = 28, TakesTouches = false };
        private readonly VerticalGroup _words = new() { Spacing = 10 };
        private readonly HorizontalGroup _line = new() { Spacing = Gap.M };
        /// <summary>
        /// The character whose face was asked for last, by which a late picture is recognised.
        /// </summary>
        private string _shown = "";

        public StoryLogDescription() => _face = Kit.Face(_thumbnail, Theme.Well, FaceSize);

        public void Show(Entry entry)
        {
            // Created adds the face before the words, so the face stands on the left unless the
            // order is reversed for the player.
            bool isPlayer = _line.Reverse = entry.CharacterId == "user";
            _text.Text = entry.Text;
            // Without a name the text turns quiet and the face is hidden further down, even if
            // there is a character id.
            _text.Color = entry.Name == "" ? Theme.Quiet : Theme.Ink;
            _card.Color = isPlayer ? Theme.Card : SKColors.Transparent;
            _words.Padding = isPlayer ? OnCard : default;
            _nameplate.Get<Nameplate>()!.Show(entry.CharacterId, entry.Name);
            _face.Active = entry.Name != "";
            // Set before loading, since the callback compares against it. An id is enough: two
            // lines of the same character want the same face.
            _shown = entry.CharacterId;
            // Takes away the face of the line shown before; the sign stands there until the
            // picture arrives.
            ShowFace(null);
            AddressablesUtil.LoadAsset<Sprite>(AddressableKeyFormatter.GetCharacterThumbnailImageKey(FaceOf(entry.CharacterId)), sprite =>
            {
                // The row may show another line by now.
                if (_shown == entry.CharacterId)
                    ShowFace(sprite);
            });
        }

        /// <summary>The player has a face for each gender.</summary>
        private static string FaceOf(string characterId) =>
            characterId == "user" ? $"user_{DiContainer.Get<IUserProfileService>()!.UserGenderString}" : characterId;

        /// <summary>Somebody unknown has a sign in place of the face.</summary>
        private void ShowFace(Sprite? face)
        {
            _thumbnail.Sprite = face;
            _nobody.Active = face == null;
        }

        protected override void Created()
        {
            Node.Add(_line);
            _face.Place = Place.Top(0, FaceSize, FaceSize);
            _face.Add(_nobody.At(Place.Middle(48, 48)));
            Node.Add(_face);
            // The flexible width gives the words what the face leaves free. The card lies in the
            // same node as the group, so it spans nameplate and text together.
            Node.Add(new Node("Words") { _card, _words, new LayoutElement { FlexibleWidth = 1 }, _nameplate, new Node("Text") { _text } });
        }
    }
}
