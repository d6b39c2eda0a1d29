using Solvira.ApiTypes.Chat;
using Solvira.UI;

namespace Solvira.CharacterProfile;

/// <summary>What is known about one side of somebody.</summary>
public abstract class CategoryWidget(string category) : Component
{
    private readonly List<KeywordInfo> _items = [];

    public string Category => category;

    public IReadOnlyList<KeywordInfo> Items => _items;

    /// <summary>Where the keywords stand.</summary>
    protected Node List { get; } = Kit.Column(Gap.S);

    public abstract Node Build();

    public void SetKeywords(string characterId, IReadOnlyList<ProfileKeyword> keywords)
    {
        Node.Active = keywords.Count > 0;
        List.DestroyChildren();
        _items.Clear();
        foreach (ProfileKeyword keyword in keywords)
        {
            KeywordInfo item = MakeItem();
            List.Add(item.Build());
            item.SetKey(characterId, category, keyword);
            _items.Add(item);
        }
    }

    protected abstract KeywordInfo MakeItem();
}

/// <summary>A side of which one thing is known: a tile that says more when it is tapped.</summary>
public sealed class CategoryWidgetSimple(string category) : CategoryWidget(category)
{
    public override Node Build()
    {
        Node tile = new(Category) { this, new VerticalGroup(), List };
        tile.Active = false;
        return tile;
    }

    protected override KeywordInfo MakeItem() => new KeywordWithPopup();
}

/// <summary>A side of which much can be known: rows that unfold, below a note with its name.</summary>
/// <param name="category">The server's name for it.</param>
/// <param name="note">The colour of the note.</param>
public sealed class CategoryWidgetStandard(string category, string note) : CategoryWidget(category)
{
    public override Node Build()
    {
        var background = new Picture { TakesTouches = false };
        AddressablesUtil.LoadAsset<Sprite>("sticky_note_small_" + note, sprite => background.Sprite = sprite);
        Node heading = new("Heading", Place.TopRow(0, 104))
        {
            new Node("Note", Place.Left(0, 290, 104))
            {
                background,
                Kit.Text((LOCALIZATION_DATA_TABLE.CharacterProfile, "category_" + Category), Theme.Label, align: TextAlign.Center).At(Place.Fill(Gap.S, Gap.XS, Gap.S, Gap.S)),
            },
        };
        Node widget = Kit.Column(Gap.XS, heading, List);
        widget.Name = Category;
        widget.Add(this);
        widget.Active = false;
        return widget;
    }

    protected override KeywordInfo MakeItem() => new KeywordWithToggle();
}
