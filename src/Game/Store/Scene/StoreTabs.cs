using Solvira.UI;

namespace Solvira.Store;

/// <summary>What a tab of the store shows.</summary>
public abstract class StoreTabPageElement : StoreElement;

/// <summary>The page with everything that can be bought. Its sections fill themselves.</summary>
public sealed class StoreItemTabPage : StoreTabPageElement;

/// <summary>A tab, which shows its page while it is on.</summary>
public abstract class StoreTabElement : StoreElement
{
    private readonly Toggle _toggle;

    protected StoreTabElement(StoreTabPageElement page)
    {
        Page = page;
        _toggle = new(isOn =>
        {
            if (isOn)
                OnTabButtonClicked();
        });
    }

    public event Action<StoreTabElement>? OnTabClicked;

    public StoreTabPageElement Page { get; }

    public bool IsOn { get; private set; }

    public Node Build(ToggleGroup group, Words words)
    {
        _toggle.Group = group;
        Node tab = Kit.Tab(GetType().Name, _toggle, words);
        tab.Add(this);
        return tab;
    }

    public override void OnStoreDataLoaded() => Page.OnStoreDataLoaded();

    public void OnTabButtonClicked() => OnTabClicked?.Invoke(this);

    public void SetIsOn(bool value, bool forceChange = false)
    {
        if (value == IsOn && !forceChange)
            return;
        IsOn = value;
        OnTabValueChanged(value);
    }

    protected virtual void OnTabValueChanged(bool value)
    {
        Page.SetActive(value);
        _toggle.SetWithoutNotify(value);
    }
}

/// <summary>Leads to what can be bought.</summary>
public sealed class StoreItemTab(StoreItemTabPage page) : StoreTabElement(page);

/// <summary>Leads to the people whom not everybody has met yet.</summary>
public sealed class StoreCharacterTab(StoreCharacterTabPage page) : StoreTabElement(page);

/// <summary>Switches between the tabs and tells all of them when the store's data is there.</summary>
public sealed class StoreTabGroup(params StoreTabElement[] tabs) : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    public event Action<StoreTabElement>? OnTabChanged;

    public StoreTabElement? CurrentTab { get; private set; }

    /// <param name="index">The tab to open; with none of that number, all are closed.</param>
    /// <param name="forceChange">Whether tabs that are closed are closed again.</param>
    public void InitializeTabs(int index, bool forceChange)
    {
        foreach (StoreTabElement tab in tabs)
            tab.SetIsOn(false, forceChange);
        ActivateTab(index, forceChange);
    }

    public void ActivateTab(int index, bool forceChange)
    {
        if (index >= 0 && index < tabs.Length)
            SwitchTab(tabs[index], forceChange);
    }

    public void ActivateFirstTab() => ActivateTab(0, false);

    public void SwitchTab(StoreTabElement? newTab, bool forceChange)
    {
        if (newTab == null || newTab.IsOn || (newTab == CurrentTab && !forceChange))
            return;
        CurrentTab?.SetIsOn(false, forceChange);
        CurrentTab = newTab;
        newTab.SetIsOn(true);
        OnTabChanged?.Invoke(newTab);
    }

    protected override void Created()
    {
        foreach (StoreTabElement tab in tabs)
            tab.OnTabClicked += OnTabClicked;
        _heard.Add<StoreDataLoaded>(_ => Array.ForEach(tabs, static tab => tab.OnStoreDataLoaded()));
    }

    protected override void Destroyed() => _heard.Clear();

    private void OnTabClicked(StoreTabElement tab) => SwitchTab(tab, false);
}
