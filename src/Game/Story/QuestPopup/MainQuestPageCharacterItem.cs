/*
 * Shows a character's face beside a count such as "(2/5)". Build lays out the row around the
 * picture and the label, while Init and SetCount fill those two and keep the values readable
 * through the properties.
 */
using Solvira.UI;

namespace Solvira.Home.Windows.StoryQuestPopup;

/// <summary>Somebody whom a quest names, and how often the player has written to them.</summary>
public sealed class MainQuestPageCharacterItem : Component
{
    private readonly Picture _thumbImage = new();
    private readonly Label _countText = new();

    public string CharacterId { get; private set; } = "";

    public int CurrentCount { get; private set; }

    public int Amount { get; private set; }

    public void Init(string characterId)
    {
        CharacterId = characterId;
        // The face is set by a callback, so the row can be on screen before its picture.
        AddressablesUtil.LoadAsset<Sprite>(characterId + "_sd_thumbnail", face => _thumbImage.Sprite = face);
    }

    public void SetCount(int currentCount, int amount)
    {
        (CurrentCount, Amount) = (currentCount, amount);
        // Both numbers are shown as given, without a limit.
        _countText.Text = $"({currentCount}/{amount})";
    }

    internal Node Build()
    {
        Node row = Kit.Row(Gap.S, Kit.Face(_thumbImage, Theme.Well, 80), Kit.Text(_countText, Theme.Name)).On(Surfaces.Card(48), new Padding(Gap.XS, Gap.XS, Gap.M, Gap.XS));
        row.Get<HorizontalGroup>()!.Align = Align.Middle;
        row.Add(this);
        return row;
    }
}
