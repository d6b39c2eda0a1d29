/*
 * Builds the two live parts of the chat header: the character's name with the affection level, and
 * the ticket count. Each Build creates a component, puts its labels into nodes and adds the
 * component to them, so that it lives as long as they do. The labels are then filled from the
 * shared models.
 */
using Solvira.Core.UserData;
using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Home.Dialogue;

/// <summary>Who the player talks to, and how fond of them that person is.</summary>
public sealed class DialogueTopCharacter : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly Label _characterNameText = new() { Wraps = false };
    private readonly Label _affectionLevelText = new();

    internal static Node Build()
    {
        var top = new DialogueTopCharacter();
        Node level = Kit.Row(Gap.XS, Kit.Symbol(Sign.Heart, 32, Theme.Quiet), Kit.Text(top._affectionLevelText, Theme.Label, Theme.Quiet));
        return new("Character") { top, new VerticalGroup { Align = Align.Middle }, Kit.Text(top._characterNameText, Theme.Title), level };
    }

    protected override void OnEnabled()
    {
        CharacterStatusModel character = DiContainer.Get<CharacterStatusModel>()!;
        // The level is followed while the header is enabled, whereas the name below is read once
        // at each enabling.
        _heard.Follow(character.AffectionLevel, level => _affectionLevelText.Text = $"Lv. {level}");
        _characterNameText.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterName, character.CharacterId ?? "");
    }

    /// <summary>
    /// Without this, each new enabling would add another subscription to the same level.
    /// </summary>
    protected override void OnDisabled() => _heard.Clear();
}

/// <summary>How much the player can still say. It leads to the store.</summary>
public sealed class DialogueTicket : Component
{
    private readonly UserResourceModel _userResourceModel = DiContainer.Get<UserResourceModel>()!;
    private readonly Label _ticketText = new();

    internal static Node Build()
    {
        var ticket = new DialogueTicket();
        Node pill = Kit.Amount(Sign.Ticket, ticket._ticketText, Theme.Label, Theme.OnDark).On(Surfaces.Glass(36), new Padding(28, 0));
        pill.Name = "Tickets";
        pill.Add(ticket);
        // The button lies on the pill itself, so a click on the count opens the store.
        pill.Add(new Button(ticket.OnTicketClicked));
        pill.Add(new ContentFitter { Width = true, Height = false });
        pill.Get<HorizontalGroup>()!.Align = Align.Middle;
        return pill;
    }

    public void OnTicketClicked()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        SceneLoader.LoadScene(SceneType.Store);
    }

    /// <summary>
    /// Subscribed from start to destruction, not by enabling, and Destroyed must pass the same
    /// method to end it.
    /// </summary>
    protected override void Started() => _userResourceModel.DialogueTicket.Subscribe(Show, true);

    protected override void Destroyed() => _userResourceModel.DialogueTicket.Unsubscribe(Show);

    private void Show(int count) => _ticketText.Text = $"{count:N0}";
}
