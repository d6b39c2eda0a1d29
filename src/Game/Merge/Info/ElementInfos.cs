using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.Utils;
using Solvira.UI;
using Solvira.UI.Popups;
using Tavrel.Game.Helpers;
using Tavrel.Game.Services;
using Tavrel.Game.Windows.ElementInfo;

namespace Tavrel.Game.UI.Info;

/// <summary>What the item is.</summary>
public sealed class ElementCommonInfo : ElementInfo
{
    private const float DescriptionHeight = 52;

    private readonly Label _nameLabel = new();
    private readonly Label _descriptionLabel = new();

    public override ElementActionType ActionType => ElementActionType.Common;

    internal Node Build()
    {
        Node description = Kit.Text(_descriptionLabel, Theme.Small with { Size = 27 }, Theme.Quiet);
        // What takes two lines is written smaller.
        description.Add(new LayoutElement { MaxHeight = DescriptionHeight });
        return On(Kit.Row(Gap.S, Kit.Disc("ItemInfoButton", new Button(OpenInfo), Sign.Info, size: 76), Kit.Column(0, Kit.Text(_nameLabel, Theme.Name with { Size = 32 }), description).Wide()).Wide());
    }

    protected override bool OnTrySetup(IFieldElement element)
    {
        ElementConfig config = element.ConfigParameters.ElementConfig;
        // Whoever looks at an item knows it.
        DiContainerGame.Get<IEvolutionsService>()?.UpdateProgress(config);
        _nameLabel.Text = $"Lv.{Math.Max(1, element.ConfigParameters.Level)} {config.GetName()}";
        _descriptionLabel.Text = config.GetDescription();
        return !element.InfoParameters.IsBubbled;
    }

    private void OpenInfo() => WindowSystem.OpenWindow<ElementInfoPresenter>(false, true, new ElementInfoArgs(SelectedElement!.ConfigParameters.ElementConfig)).Forget();
}

/// <summary>Sells the item, and asks first where that would hurt.</summary>
public sealed class ElementSellInfo : ElementInfo
{
    private const int ConfirmSellLevelThreshold = 6;
    private const int MinGeneratorLevelRequiredToSellGenerators = 4;

    private static readonly MergeItemCategory[] AlwaysConfirmOnSellCategories = [MergeItemCategory.MagicHammer, MergeItemCategory.CreditCard];

    private readonly PriceTag _price = new();

    public override ElementActionType ActionType => ElementActionType.Sell;

    internal Node Build() => On(ActionButton(MergeGameUIKeys.Sell, _price, Look.Quiet));

    protected override bool OnTrySetup(IFieldElement element)
    {
        CurrencySettings price = Settings.SellCostSettings;
        _price.Set(price.Currency, price.Amount);
        return price.Amount > 0
            && element.InfoParameters is { IsBlocked: false, IsBubbled: false }
            && !(element.ConfigParameters.ElementConfig.IsGenerator && Level(element) >= HighestLevel(element))
            // A new player could sell what the first quests ask for.
            && DiContainer.Get<IStoryQuestManager>()!.IsQuestMainGroupCompleted(StoryQuestMainGroupStruct.Map["tutorial_01"]);
    }

    protected override void OnActionButtonClick(IFieldElement element)
    {
        ElementConfig config = element.ConfigParameters.ElementConfig;
        if (config.IsGenerator && HighestLevel(element) < MinGeneratorLevelRequiredToSellGenerators)
        {
            string message = MergeText.Of(MergeGameUIKeys.CanNotSellGeneratorMinLevel, MinGeneratorLevelRequiredToSellGenerators);
            WindowSystem.OpenWindow<MessagePopupPresenter>(false, true, new MessagePopupArgs { Message = message }).Forget();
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
            SendActionMessage();
        }
    }

    private static int Level(IFieldElement element) => element.ConfigParameters.Level;

    /// <summary>The best generator of the item's category that the player can use.</summary>
    private int HighestLevel(IFieldElement element) => FieldLogicModel.AllGenerators
        .Where(other => other.ConfigParameters.ElementConfig.CommonSettings.MergeItemCategory == Settings.MergeItemCategory)
        .Where(other => FieldLogicModel.CellComponents.GetValueOrDefault(other.InfoParameters.LogicPosition) is not { IsInLockedRegion: true })
        .Select(Level).DefaultIfEmpty(Level(element)).Max();

    private void Ask(string question) =>
        WindowSystem.OpenWindow<ConfirmPopupPresenter>(false, true, new ConfirmPopupArgs { DirectMessage = question, OnConfirm = SendActionMessage }).Forget();
}

/// <summary>Brings back what was just sold.</summary>
public sealed class ElementUndoSellInfo : ElementInfo
{
    private readonly PriceTag _price = new();

    public override ElementActionType ActionType => ElementActionType.UndoSell;

    internal Node Build() => On(ActionButton(MergeGameUIKeys.UndoAction, _price, Look.Quiet));

    protected override bool OnTrySetup(IFieldElement element)
    {
        _price.Set(Settings.SellCostSettings.Currency, Settings.SellCostSettings.Amount);
        return FieldLogicModel.FieldElements.GetValueOrDefault(element.InfoParameters.LogicPosition) != element;
    }
}

/// <summary>Frees an item that is locked in place.</summary>
public sealed class ElementUnlockInfo : ElementInfo
{
    private readonly PriceTag _price = new();

    public override ElementActionType ActionType => ElementActionType.Unlock;

    internal Node Build() => On(ActionButton(MergeGameUIKeys.Unlock, _price, Look.Calm));

    protected override bool OnTrySetup(IFieldElement element)
    {
        _price.Set(Settings.UnlockCostSettings.Currency, Settings.UnlockCostSettings.Amount);
        return Settings.UnlockCostSettings.Amount > 0 && element.InfoParameters.IsBlocked;
    }
}

/// <summary>Fills an empty generator at once.</summary>
public sealed class ElementSpeedUpChargingInfo : ElementInfo
{
    private readonly PriceTag _price = new();

    public override ElementActionType ActionType => ElementActionType.SkipCharging;

    internal Node Build() => On(ActionButton(MergeGameUIKeys.SkipCharging, _price, Look.Calm));

    protected override bool OnTrySetup(IFieldElement element)
    {
        ShowPrice(element);
        return FieldLogicModel.FieldElements.GetValueOrDefault(element.InfoParameters.LogicPosition) == element && element.CanCharge();
    }

    protected override void Update()
    {
        if (SelectedElement.CanCharge())
            ShowPrice(SelectedElement!);
        else
            Clear();
    }

    private void ShowPrice(IFieldElement generator) =>
        _price.Set(generator.ConfigParameters.ElementConfig.GeneratorSettings.SkipChargeCostSettings.Currency, generator.SkipChargeDiamondAmount());
}

/// <summary>Buys an item out of its bubble while there is time.</summary>
public sealed class ElementBubbleInfo : ElementInfo
{
    private readonly Label _bubbleTimerLabel = new();
    private readonly PriceTag _price = new();

    public override ElementActionType ActionType => ElementActionType.BubbleUnlock;

    internal Node Build() => On(Kit.Row(
        Gap.M,
        Kit.Timer(_bubbleTimerLabel).Wide(),
        Kit.Disc("RemoveBubbleButton", new Button(RemoveBubbleButtonClick), Sign.Bin),
        ActionButton(MergeGameUIKeys.Unlockbubble, _price, Look.Calm)).Wide());

    protected override bool OnTrySetup(IFieldElement element)
    {
        _price.Set(Settings.BubbleDropSettings.UnlockBubbleCostSettings.Currency, Settings.BubbleDropSettings.Cost);
        ShowTime(element);
        return element.InfoParameters.IsBubbled;
    }

    protected override void Update() => ShowTime(SelectedElement!);

    private void RemoveBubbleButtonClick() =>
        DiContainer.Get<IMessageBus>()!.Fire(new ElementActionMessage { Element = SelectedElement!, ActionType = ElementActionType.RemoveBubble });

    private void ShowTime(IFieldElement element)
    {
        long seconds = Math.Max(0, (element.InfoParameters.BubbleTimer - Stage.Current.Clock.Now.Ticks) / TimeSpan.TicksPerSecond);
        _bubbleTimerLabel.Text = $"{seconds / 60:00}:{seconds % 60:00}";
    }
}
