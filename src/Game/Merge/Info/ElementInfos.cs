/*
 * Holds the parts of the info panel, one class for each thing that can be said or done. The panel
 * calls Build once, then TrySetup for each selection or refresh; OnTrySetup fills the labels and
 * answers whether the part is shown. Most buttons send an ElementActionMessage through the base
 * class, and InfoPanelService asks for the price and carries it out. Selling asks its own
 * questions before that, while the booster and the charging advert bypass the message. Parts with
 * a countdown refresh it in Update through TimeLeft.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.Tutorial;
using Solvira.Core.UserData;
using Solvira.Store;
using Solvira.UI;
using Solvira.UI.Popups;
using Tavrel.Game.Services;
using Tavrel.Game.UI.Components;

namespace Tavrel.Game.UI.Info;

/// <summary>What the item is.</summary>
public sealed class ElementCommonInfo : ElementInfo
{
    private const float DescriptionHeight = 64;

    private readonly Label _nameLabel = new();
    private readonly Label _descriptionLabel = new() { Balanced = true };

    public override ElementActionType ActionType => ElementActionType.Common;

    public override Node Build()
    {
        Node description = Kit.Text(_descriptionLabel, Theme.Small with { Size = 27, SmallestSize = 22, LineHeight = 1.16f }, Theme.Quiet);
        // What takes two lines is written smaller.
        description.Add(new LayoutElement { MaxHeight = DescriptionHeight });
        return On(Kit.Column(0, Kit.Text(_nameLabel, Theme.Name with { Size = 32 }), description).Wide());
    }

    protected override bool OnTrySetup(IFieldElement element)
    {
        // A bubbled item leaves here before its progress is noted, so looking at a bubble doesn't
        // make the item known.
        if (element.InfoParameters.IsBubbled)
            return false;
        ElementConfig config = element.ConfigParameters.ElementConfig;
        // Whoever looks at an item knows it.
        DiContainerGame.Get<IEvolutionsService>()?.UpdateProgress(config);
        // A level of 0 is written as Lv.1.
        _nameLabel.Text = $"Lv.{Math.Max(1, element.ConfigParameters.Level)} {config.GetName()}";
        _descriptionLabel.Text = config.GetDescription();
        return true;
    }
}

/// <summary>Sells the item, and asks first where that would hurt.</summary>
public sealed class ElementSellInfo : ElementInfo
{
    /// <summary>
    /// The lowest level that asks: an ordinary item of level 5 is sold at once, one of level 6 only
    /// after a question.
    /// </summary>
    private const int ConfirmSellLevelThreshold = 6;
    /// <summary>
    /// Measured against the best usable generator of the category, not the one being sold. With a
    /// best level of 3 the sale is refused with a message, with 4 it is asked for.
    /// </summary>
    private const int MinGeneratorLevelRequiredToSellGenerators = 4;

    /// <summary>
    /// These ask at any level, since the category is tested before the level.
    /// </summary>
    private static readonly MergeItemCategory[] AlwaysConfirmOnSellCategories = [MergeItemCategory.MagicHammer, MergeItemCategory.CreditCard];

    private readonly PriceTag _price = new();

    public override ElementActionType ActionType => ElementActionType.Sell;

    public override Node Build() => On(ActionButton(MergeGameUIKeys.Sell, _price, Look.Quiet));

    protected override bool OnTrySetup(IFieldElement element)
    {
        // Settings reads SelectedElement, which TrySetup has set to this element before calling
        // here.
        CurrencySettings price = Settings.SellCostSettings;
        _price.Set(price.Currency, price.Amount);
        // The best usable generator of a category can't be sold. With levels 3 and 5 on the board,
        // the button shows for the 3 and not for the 5; with two of level 5 it shows for neither.
        return price.Amount > 0
            && element.InfoParameters is { IsBlocked: false, IsBubbled: false }
            && !(element.ConfigParameters.ElementConfig.IsGenerator && Level(element) >= HighestLevel(element))
            // A new player could sell what the first quests ask for.
            && DiContainer.Get<IStoryQuestManager>()!.IsQuestMainGroupCompleted(StoryQuestMainGroupStruct.Map["tutorial_01"]);
    }

    protected override void OnActionButtonClick(IFieldElement element)
    {
        ElementConfig config = element.ConfigParameters.ElementConfig;
        // Generators are tested first, so the rules for special categories and high levels below
        // reach only other items. Each branch but the last holds the message back, and the refusal
        // sends none at all.
        if (config.IsGenerator && HighestLevel(element) < MinGeneratorLevelRequiredToSellGenerators)
        {
            string message = MergeText.Of(MergeGameUIKeys.CanNotSellGeneratorMinLevel, MinGeneratorLevelRequiredToSellGenerators);
            WindowSystem.Open(new MessagePopupArgs { Message = message }).Forget();
        }
        else if (config.IsGenerator)
        {
            Ask(MergeText.Of(MergeGameUIKeys.SellGenerator));
        }
        else if (AlwaysConfirmOnSellCategories.Contains(Settings.MergeItemCategory))
        {
            Ask(MergeText.Of(MergeGameUIKeys.SellSpecialItem, config.GetName()));
        }
        else if (Level(element) >= ConfirmSellLevelThreshold)
        {
            Ask(MergeText.Of(MergeGameUIKeys.SellItem, Level(element)));
        }
        else
        {
            // InfoPanelService has no cost for Sell, so the sale follows without a further
            // question.
            SendActionMessage();
        }
    }

    /// <summary>
    /// Feeds both sides of the comparison with HighestLevel. That one leaves out generators in
    /// locked regions, and falls back to the element's own level if none remains, so the element
    /// then counts as the best.
    /// </summary>
    private static int Level(IFieldElement element) => element.ConfigParameters.Level;

    /// <summary>The best generator of the item's category that the player can use.</summary>
    private int HighestLevel(IFieldElement element) => FieldLogicModel.AllGenerators
        .Where(other => other.ConfigParameters.ElementConfig.CommonSettings.MergeItemCategory == Settings.MergeItemCategory)
        .Where(other => FieldLogicModel.CellComponents.GetValueOrDefault(other.InfoParameters.LogicPosition) is not { IsInLockedRegion: true })
        .Select(Level).DefaultIfEmpty(Level(element)).Max();

    /// <summary>
    /// Shows what the sale brings in as icon and amount. The action is sent from OnConfirm alone,
    /// so closing the question in another way sells nothing here.
    /// </summary>
    private void Ask(string question) => WindowSystem.Open(new ConfirmPopupArgs
    {
        DirectMessage = question,
        ConfirmIcon = ConfigsService.GetCurrencyIcon(Settings.SellCostSettings.Currency),
        ConfirmIconAmount = Settings.SellCostSettings.Amount,
        OnConfirm = SendActionMessage,
    }).Forget();
}

/// <summary>Brings back what was just sold.</summary>
public sealed class ElementUndoSellInfo : ElementInfo
{
    /// <summary>The word that stands out in the question, by language.</summary>
    private static readonly Dictionary<string, string> TargetTexts = new()
    {
        ["ko-KR"] = "판매",
        ["en"] = "sell",
        ["ja-JP"] = "販売",
        ["zh-CN"] = "出售",
        ["zh-TW"] = "出售",
    };

    private readonly Label _title = new();
    private readonly PriceTag _price = new();

    public override ElementActionType ActionType => ElementActionType.UndoSell;

    public override Node Build() => On(Kit.Row(Gap.S, Kit.Text(_title, Theme.Small).Wide(), ActionButton(MergeGameUIKeys.UndoAction, _price, Look.Quiet)).Wide());

    protected override bool OnTrySetup(IFieldElement element)
    {
        // SKColor writes itself as "#aarrggbb", and cutting three characters drops the sign and
        // the alpha: "#ffb98a58" becomes "b98a58". This line runs for each element set up, sold or
        // not, and the indexer throws for an unknown locale, so a new language needs an entry in
        // TargetTexts.
        _title.Text = LanguageSettingHelper.InsertTag(MergeText.Of(MergeGameUIKeys.ConfirmSale), TargetTexts[LanguageSettingHelper.CurrentLocaleCode], "color", $"#{Theme.Main.ToString()[3..]}");
        _price.Set(Settings.SellCostSettings.Currency, Settings.SellCostSettings.Amount);
        // A sold item is recognised by its old cell, which is empty or holds something else.
        return FieldLogicModel.FieldElements.GetValueOrDefault(element.InfoParameters.LogicPosition) != element;
    }
}

/// <summary>Frees an item that is locked in place.</summary>
public sealed class ElementUnlockInfo : ElementInfo
{
    private readonly PriceTag _price = new();

    public override ElementActionType ActionType => ElementActionType.Unlock;

    public override Node Build() => On(ActionButton(MergeGameUIKeys.Unlock, _price, Look.Calm));

    protected override bool OnTrySetup(IFieldElement element)
    {
        _price.Set(Settings.UnlockCostSettings.Currency, Settings.UnlockCostSettings.Amount);
        // A blocked item without an unlock price gets no button. With a price, InfoPanelService
        // checks the player's money and asks before unlocking.
        return Settings.UnlockCostSettings.Amount > 0 && element.InfoParameters.IsBlocked;
    }
}

/// <summary>Begins to open a closed generator, and says how long that takes.</summary>
public sealed class ElementOpenInfo : ElementInfo
{
    private readonly Label _openTime = new();

    public override ElementActionType ActionType => ElementActionType.Open;

    public override Node Build() => On(ActionButton(MergeGameUIKeys.Open, Kit.Text(_openTime, Theme.Tiny, align: TextAlign.Center), Look.Calm));

    protected override bool OnTrySetup(IFieldElement element)
    {
        _openTime.Text = TimeExtensions.FormatTime(element.ConfigParameters.ElementConfig.GeneratorSettings.OpenTime);
        // The pattern also fails where GeneratorOpenParameters is null, so things without an
        // opening phase need no test of their own.
        return element is { InfoParameters.IsBlocked: false, GeneratorOpenParameters.IsOpening: false };
    }
}

/// <summary>Says how long a generator still takes to open, and opens it at once.</summary>
public sealed class ElementSpeedUpOpeningInfo : ElementInfo
{
    private readonly Label _openingTimerLabel = new();
    private readonly TimeLeft _openingTime;
    private readonly PriceTag _price = new();
    /// <summary>
    /// Set in Build, which must therefore run before the first TrySetup.
    /// </summary>
    private Node _skipOpeningButton = null!;

    /// <summary>
    /// The countdown needs the label, and a field initializer can't read another instance field, so
    /// it is made in the constructor.
    /// </summary>
    public ElementSpeedUpOpeningInfo() => _openingTime = new(_openingTimerLabel, static seconds => TimeExtensions.FormatTime((float)seconds));

    public override ElementActionType ActionType => ElementActionType.SkipOpening;

    public override Node Build()
    {
        _skipOpeningButton = ActionButton(MergeGameUIKeys.SkipOpening, _price, Look.Calm);
        return On(Kit.Row(Gap.S, Kit.Timer(_openingTimerLabel), _skipOpeningButton));
    }

    protected override bool OnTrySetup(IFieldElement element)
    {
        CurrencySettings price = element.ConfigParameters.ElementConfig.GeneratorSettings.SkipOpenCostSettings;
        _price.Set(price.Currency, price.Amount);
        // With a price of 0 only the button goes, while the timer still shows how long the opening
        // takes.
        _skipOpeningButton.Active = price.Amount != 0;
        return element is { InfoParameters.IsBlocked: false, GeneratorOpenParameters: { IsOpening: true, RemainingTime.Value: > 0 } };
    }

    protected override void Update()
    {
        // Reads the remaining time from the generator at each call and counts nothing itself, so
        // the label can't drift from it.
        if (SelectedElement?.GeneratorOpenParameters is { } opening)
            _openingTime.Show(opening.RemainingTime.Value);
    }
}

/// <summary>Says how long an empty generator still rests, and fills it for diamonds or an advert.</summary>
public sealed class ElementSpeedUpChargingInfo : ElementInfo
{
    private readonly Label _minDropChargeTimeLabel = new();
    private readonly TimeLeft _minDropChargeTime;
    private readonly PriceTag _price = new();
    private readonly Node _advert = Kit.Column(0);
    /// <summary>
    /// The generator that the current advert button was made for. It outlives the selection, so
    /// choosing the same one again keeps its button.
    /// </summary>
    private IFieldElement? _adTargetGenerator;

    /// <summary>
    /// Minutes are not split into hours: 125 seconds give "2:05" and 3725 give "62:05".
    /// </summary>
    public ElementSpeedUpChargingInfo() => _minDropChargeTime = new(_minDropChargeTimeLabel, static seconds => $"{seconds / 60}:{seconds % 60:00}");

    public override ElementActionType ActionType => ElementActionType.SkipCharging;

    public override Node Build() => On(Kit.Row(Gap.S, Kit.Timer(_minDropChargeTimeLabel).Wide(), _advert, ActionButton(MergeGameUIKeys.SkipCharging, _price, Look.Calm)).Wide());

    protected override bool OnTrySetup(IFieldElement element)
    {
        // A sold generator fails the first test, as its cell no longer holds it. CanCharge has to
        // come before GeneratorParameters is read below.
        if (FieldLogicModel.FieldElements.GetValueOrDefault(element.InfoParameters.LogicPosition) != element || !element.CanCharge())
            return false;
        _minDropChargeTime.Show(element.GeneratorParameters!.MinDropChargeTime.Value);
        // Needed although Update shows the price too: the line above has already written this
        // second, so Update would leave the last generator's price standing until the next one.
        ShowPrice(element);
        if (_adTargetGenerator == element)
            return true;
        // An advert fills the generator for which it was watched, whatever is selected afterwards.
        _adTargetGenerator = element;
        // The old button is bound to another generator and has to go before the new one is added,
        // or both would stand side by side.
        _advert.DestroyChildren();
        _advert.Add(new AdButton(new AdvertOffer("generator_charge", () => Charge(element)), "") { Question = MergeGameUIKeys.AdChargeConfirm }.BuildSmall(ButtonHeight));
        return true;
    }

    protected override void Update()
    {
        // Show answers true only when the whole second has changed, so the price is worked out
        // anew once a second at most.
        if (SelectedElement.CanCharge() && _minDropChargeTime.Show(SelectedElement!.GeneratorParameters!.MinDropChargeTime.Value))
            ShowPrice(SelectedElement);
    }

    private static Task Charge(IFieldElement generator)
    {
        // Goes straight to the generators service. An ElementActionMessage would lead to the
        // question about diamonds.
        DiContainerGame.Get<IGeneratorsService>()?.ChargeByAdReward(generator);
        return Task.CompletedTask;
    }

    /// <summary>
    /// The amount comes from the generator's present state, by the same call that InfoPanelService
    /// uses, and only the currency from the settings.
    /// </summary>
    private void ShowPrice(IFieldElement generator) =>
        _price.Set(generator.ConfigParameters.ElementConfig.GeneratorSettings.SkipChargeCostSettings.Currency, generator.SkipChargeDiamondAmount());
}

/// <summary>Switches the booster: generators then give things of a higher level, for more energy.</summary>
public sealed class ElementBoosterInfo : ElementInfo
{
    private readonly Label _state = new();
    private Node _toggleButton = null!;

    public override ElementActionType ActionType => ElementActionType.Booster;

    private static UserSettingsData UserSettingsData => DiContainer.Get<UserSettingsData>()!;

    public override Node Build()
    {
        Node label = Kit.Column(0, Kit.Text((LOCALIZATION_DATA_TABLE.MergeGameUI, MergeGameUIKeys.Booster), Theme.Tiny, align: TextAlign.Center), Kit.Text(_state, Theme.Tiny, align: TextAlign.Center));
        // The button calls OnToggleClicked and not ActionButtonClick, so the switch sends no
        // ElementActionMessage.
        return On(_toggleButton = Kit.Button("BoosterModeButton", new Button(OnToggleClicked), Look.Quiet, ButtonHeight, label));
    }

    protected override bool OnTrySetup(IFieldElement element)
    {
        ShowState();
        return element.InfoParameters.Type == ElementType.Generator;
    }

    /// <summary>It comes with the last quest of the second chapter. Switching it off is always possible.</summary>
    private void OnToggleClicked()
    {
        bool enabled = !UserSettingsData.MergeBoosterEnabled;
        bool isEarned = DiContainer.Get<IStoryQuestManager>()!.IsQuestCompleted(StoryQuestStruct.Map["main_02_20_01_03"]);
        if (!isEarned)
            Tell(MergeText.Of(MergeGameUIKeys.BoosterCompleteBeforeMessage));
        // Not earned and off, enabled is true and nothing changes. Not earned but on, enabled is
        // false and the switch goes on to turn it off, without an analytics event.
        if (enabled && !isEarned)
            return;
        if (isEarned)
            Analytics.LogEvent(enabled ? "generator_booster_on" : "generator_booster_off");
        // Stored before the message is fired, so whoever hears it and reads the setting finds the
        // new value.
        UserSettingsData.SetMergeBoosterEnabled(enabled);
        ShowState();
        DiContainer.Get<IMessageBus>()!.Fire<GeneratorBoosterEnabledChangedMessage>();
        // A lesson says it in its own words.
        if (!DiContainer.Get<ITutorialManager>()!.IsTutorialActive)
            Tell(enabled ? FormatBoosterMessage(MergeText.Of(MergeGameUIKeys.BoosterOn)) : MergeText.Of(MergeGameUIKeys.BoosterOff));
    }

    /// <summary>Makes a heading of the first line.</summary>
    private static string FormatBoosterMessage(string text)
    {
        // "Booster ON\nCosts more" becomes the first line with a red ON, an empty line, then
        // "Costs more". Only capital ON is matched, and only in the first line.
        string[] lines = text.Split('\n');
        return $"{lines[0].Replace("ON", "<color=red>ON</color>")}\n\n{string.Join('\n', lines[1..])}";
    }

    private static void Tell(string message) => DiContainer.Get<IWindowUtils>()!.OpenMessagePopupWindow(message).Forget();

    private void ShowState()
    {
        // Read from the user's settings each time, so the label is right after a click as well as
        // after a new selection.
        bool enabled = UserSettingsData.MergeBoosterEnabled;
        _state.Text = enabled ? "ON" : "OFF";
        _toggleButton.Get<ButtonLook>()!.Look = enabled ? Look.Calm : Look.Quiet;
    }
}

/// <summary>Buys an item out of its bubble while there is time.</summary>
public sealed class ElementBubbleInfo : ElementInfo
{
    private readonly Label _bubbleTimerLabel = new();
    private readonly TimeLeft _bubbleTime;
    private readonly PriceTag _price = new();

    /// <summary>
    /// Without a format of its own the countdown is written as "04:59".
    /// </summary>
    public ElementBubbleInfo() => _bubbleTime = new(_bubbleTimerLabel);

    public override ElementActionType ActionType => ElementActionType.BubbleUnlock;

    public override Node Build() => On(Kit.Row(
        Gap.M,
        Kit.Timer(_bubbleTimerLabel).Wide(),
        Kit.Disc("RemoveBubbleButton", new Button(RemoveBubbleButtonClick), Sign.Bin),
        ActionButton(MergeGameUIKeys.Unlockbubble, _price, Look.Calm)).Wide());

    protected override bool OnTrySetup(IFieldElement element)
    {
        // The currency comes from the unlock settings but the amount from Cost, the same pair that
        // InfoPanelService charges by.
        _price.Set(Settings.BubbleDropSettings.UnlockBubbleCostSettings.Currency, Settings.BubbleDropSettings.Cost);
        ShowTime(element);
        return element.InfoParameters.IsBubbled;
    }

    protected override void Update() => ShowTime(SelectedElement!);

    /// <summary>
    /// Fires its own message, because ActionButtonClick would send BubbleUnlock. Removing has no
    /// cost in InfoPanelService, so it happens without a question.
    /// </summary>
    private void RemoveBubbleButtonClick() =>
        DiContainer.Get<IMessageBus>()!.Fire(new ElementActionMessage { Element = SelectedElement!, ActionType = ElementActionType.RemoveBubble });

    /// <summary>
    /// BubbleTimer is the moment of the end in ticks. With 25,000,000 ticks left this gives 2.5
    /// seconds, shown as "00:02"; after the end the value is negative and TimeLeft writes "00:00".
    /// The difference is taken before the cast, as a float is too coarse for full tick counts.
    /// </summary>
    private void ShowTime(IFieldElement element) =>
        _bubbleTime.Show((float)(element.InfoParameters.BubbleTimer - Stage.Current.Clock.Now.Ticks) / TimeSpan.TicksPerSecond);
}
