/*
 * Shows keywords of a character's profile, each of them locked, unlocked with a reward waiting, or
 * claimed. The base class holds that state, the texts and the claim button; two subclasses lay
 * them out, one with a popup for the description and one that folds it out. SetKey fills in the
 * state and calls the subclass's Show. A tap on the claim button only sends the request: the state
 * changes when the claimed message arrives on the bus, and Show then runs again.
 */
using Solvira.ApiTypes.Chat;
using Solvira.CharacterProfile.Windows;
using Solvira.Core.CharacterProfile;
using Solvira.Core.Rewards.Common;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Effects;

namespace Solvira.CharacterProfile;

/// <summary>Something that can be known about somebody. Whoever finds it out gets a diamond for it, once.</summary>
public abstract class KeywordInfo : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly Button _claim;
    private string _characterId = "";

    protected KeywordInfo()
    {
        _claim = new(() => Claim().Forget());
        ClaimButton = Kit.Price("ClaimButton", _claim, Sign.Diamond, "1", Look.Calm, 88);
    }

    public string Category { get; private set; } = "";

    public string KeywordId { get; private set; } = "";

    public bool Unlocked { get; private set; }

    public bool Claimed { get; private set; } = true;

    protected Node ClaimButton { get; }

    /// <summary>What is known, or a sign that nothing is.</summary>
    protected string Keyword => Unlocked ? Text("keyword") : "???";

    /// <summary>More about it, or where to look for it.</summary>
    protected string Description => Text(Unlocked ? "description" : "hint");

    public abstract Node Build();

    /// <summary>
    /// The fields are set before Show, since the texts and the button's visibility are worked out
    /// from them. The keyword's id must not be null.
    /// </summary>
    public void SetKey(string characterId, string category, ProfileKeyword keyword)
    {
        (_characterId, Category, KeywordId) = (characterId, category, keyword.keyword_id!);
        (Unlocked, Claimed) = (keyword.unlocked, keyword.claimed);
        Show();
    }

    protected abstract void Show();

    protected override void Created() => _heard.Add<CharacterProfileKeywordRewardsClaimedMessage>(message =>
    {
        // The message may concern another entry, so each picks out its own by character and
        // keyword; the category is not compared.
        if (message.CharacterId != _characterId || message.KeywordId != KeywordId)
            return;
        // Started while the claim button is still visible, because Show below hides it.
        DiContainer.Get<IEffectsFactory>()!.CreateEffect<RewardEffect>(ClaimButton, new RewardEffectParameters { RewardType = RewardType.DiamondReward, Amount = 1 }, null);
        Claimed = true;
        Show();
    });

    protected override void Destroyed() => _heard.Clear();

    /// <summary>
    /// The table key is joined from four parts: character "a", category "b" and keyword "c" give
    /// "a_b_c_hint" for the description of a locked entry.
    /// </summary>
    private string Text(string part) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterProfile, $"{_characterId}_{Category}_{KeywordId}_{part}");

    private async Task Claim()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        // Blocks a second tap while the claim is under way.
        _claim.Interactable = false;
        DiContainer.Get<ICharacterProfileService>()!.ClaimProfileKeywordRewards(_characterId, KeywordId);
        // The service call is not awaited; the end of the sub loading is taken for its end.
        await Wait.Until(static () => !LoadingManager.IsSubLoadingShowing);
        // What could not be claimed can be tried again.
        if (IsAlive)
            _claim.Interactable = true;
    }
}

/// <summary>Says more in a popup. What was just found out stays covered until its diamond is claimed.</summary>
public sealed class KeywordWithPopup : KeywordInfo
{
    private readonly Label _categoryText = new();
    private readonly Label _keywordText = new();
    private readonly Node _keyword;

    public KeywordWithPopup() => _keyword = Kit.Text(_keywordText, Theme.Label).High(88);

    public override Node Build()
    {
        Node card = Kit.Card(Kit.Text(_categoryText, Theme.Small, Theme.Quiet), _keyword, ClaimButton);
        (card.Get<VerticalGroup>()!.Padding, card.Get<VerticalGroup>()!.Spacing) = (Gap.M, Gap.XS);
        card.Add(this);
        card.Get<VerticalGroup>()!.Align = Align.Start;
        // Description is read at the tap, so the popup gives the hint or the full text according
        // to the state at that moment.
        card.Add(new Button(() => DiContainer.Get<IWindowSystem>()!.OpenOnce(new NoButtonMessagePopupArgs { Message = Description })));
        return card;
    }

    protected override void Show()
    {
        _categoryText.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.CharacterProfile, "category_" + Category);
        _keywordText.Text = Keyword;
        _keywordText.Color = Unlocked ? Theme.Ink : Theme.Quiet;
        ClaimButton.Active = Unlocked && !Claimed;
        // Only one of the two shows at a time: a locked entry shows "???", an unclaimed one just
        // the button, a claimed one its keyword.
        _keyword.Active = !ClaimButton.Active;
    }
}

/// <summary>Unfolds to say more.</summary>
public sealed class KeywordWithToggle : KeywordInfo
{
    private const float Time = .32f;

    private readonly Label _keywordText = new();
    private readonly Label _descriptionText = new();
    private readonly Icon _toggleMark = new(Sign.Down) { Color = Theme.Quiet };
    private readonly Node _description;
    /// <summary>
    /// Sets the height of the description's node, 0 while folded; the mask beside it cuts off what
    /// does not fit.
    /// </summary>
    private readonly LayoutElement _room = new() { PreferredHeight = 0 };
    private bool _isOn;
    /// <summary>
    /// How far the description is open, from 0 to 1. Kept apart from _isOn, which already holds the
    /// target while the tween is still running.
    /// </summary>
    private float _unfolded;
    private Tween? _folding;

    public KeywordWithToggle() => _description = new("Description")
    {
        _room,
        new Mask(),
        Kit.Text(_descriptionText, Theme.Small, Theme.Quiet).At(Place.Fill()),
    };

    public override Node Build()
    {
        Node row = Kit.Row(Gap.M, Kit.Text(_keywordText, Theme.Name).Wide().High(88), ClaimButton, new Node("Mark", Place.Middle(44, 44)) { _toggleMark });
        row.Get<HorizontalGroup>()!.Align = Align.Middle;
        Node card = Kit.Card(row, _description);
        card.Get<VerticalGroup>()!.Padding = new Padding(Gap.M, Gap.XS);
        card.Add(this);
        card.Add(new Button(Toggle));
        return card;
    }

    protected override void Show()
    {
        (_keywordText.Text, _descriptionText.Text) = (Keyword, Description);
        (_keywordText.Style, _keywordText.Color) = Unlocked ? (Theme.Name, Theme.Ink) : (Theme.Label, Theme.Quiet);
        ClaimButton.Active = Unlocked && !Claimed;
    }

    /// <summary>
    /// The tween stops where it is, and _unfolded keeps that value for the next Toggle to start
    /// from.
    /// </summary>
    protected override void OnDisabled() => _folding?.Kill();

    private void Toggle()
    {
        _isOn = !_isOn;
        _toggleMark.Sign = _isOn ? Sign.Up : Sign.Down;
        _folding?.Kill();
        // Turned halfway, it goes on from where it is.
        (float from, float to) = (_unfolded, _isOn ? 1 : 0);
        // Measured at each toggle, because the text changes with the keyword and its state, and
        // its wrapping with the node's width.
        float height = _descriptionText.Measure(_descriptionText.Text, _description.Width).Y + Gap.M;
        // The time shrinks with the way left to go: folded back when a quarter open, it takes .32
        // * .25 = .08 seconds instead of the full .32.
        _folding = Node.Change(Time * MathF.Abs(to - from), share =>
        {
            _unfolded = float.Lerp(from, to, share);
            _room.PreferredHeight = height * _unfolded;
            _description.Alpha = _unfolded;
        });
    }
}
