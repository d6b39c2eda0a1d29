using Solvira.Net;
using Solvira.UI;
using Solvira.UI.Popups;

namespace Solvira.Store;

/// <summary>
/// A button that is paid with an advert, or with a ticket. While the next advert is not allowed yet, it counts the time
/// down; where there are no adverts, its label is the price: one ticket.
/// </summary>
/// <param name="offer">What it brings.</param>
/// <param name="words">What it says while an advert pays for it; nothing for one that shows only its sign.</param>
public sealed class AdButton(AdvertOffer offer, string words) : Component
{
    private readonly Label _text = new();
    private Countdown? _cooltime;

    public AdButton(AdvertOffer offer) : this(offer, Text(StoreUIKeys.WatchAd))
    {
    }

    /// <summary>Says whether the reward can be had at all now, and tells the player if not.</summary>
    public Func<bool>? CanEarn { get; init; }

    /// <summary>A text of the board with which it asks before an advert.</summary>
    public string? Question { get; init; }

    private static IRewardedAdService Ads => DiContainer.Get<IRewardedAdService>()!;

    private static IWindowSystem WindowSystem => DiContainer.Get<IWindowSystem>()!;

    public Node Build(Look look = Look.Main, float height = 120, string name = "WatchAdButton") =>
        On(Kit.Button(name, Button(), look, height, Kit.Symbol(AdvertOffer.PriceSign), Kit.Text(_text, height < 110 ? Theme.SmallButton : Theme.Button)));

    /// <summary>A small one with its sign above its words.</summary>
    public Node BuildSmall(float height)
    {
        Node label = Kit.Column(0, Kit.Symbol(AdvertOffer.PriceSign), Kit.Text(_text, Theme.Tiny, align: TextAlign.Center));
        return On(Kit.Button("WatchAdButton", Button(), Look.Calm, height, label));
    }

    protected override void Started()
    {
        _cooltime = new(seconds => Show(TimeExtensions.FormatTime(seconds)), ShowReady);
        ShowReady();
        if (!Ads.HasAdverts)
            return;
        Ads.LoadRewardedAd();
        FetchCooltime().Forget();
    }

    protected override void Destroyed() => _cooltime?.Cancel();

    private Button Button() => new(() => Click().Forget());

    private Node On(Node button)
    {
        button.Add(this);
        return button;
    }

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, key);

    private static void Tell(string key) => WindowSystem.OpenOnce(new MessagePopupArgs { Message = Text(key) });

    private void ShowReady() => Show(Ads.HasAdverts ? words : AdvertOffer.Price);

    private void Show(string text)
    {
        _text.Text = text;
        _text.Node.Active = text != "";
    }

    /// <summary>True when an advert may be watched now, or nobody knows.</summary>
    private async Task<bool> FetchCooltime()
    {
        try
        {
            int cooltime = (int)MathF.Ceiling((await DiContainer.Get<IApiRepository>()!.GetRewardedAdCooltime())?.wait_time ?? 0);
            if (IsAlive && cooltime > 0)
                _cooltime!.Start(cooltime);
            return cooltime <= 0;
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Rewarded ad cooltime fetch failed. " + error.Message);
            return true;
        }
    }

    private async Task Click()
    {
        if (_cooltime is { IsRunning: true })
        {
            Tell(StoreUIKeys.RewardedAdCooltimeWait);
        }
        else if (CanEarn?.Invoke() == false)
        {
            // The player knows why.
        }
        else if (!Ads.HasAdverts)
        {
            offer.Ask();
        }
        else
        {
            bool mayWatch = true;
            await LoadingManager.ShowSubLoading(async () => mayWatch = await FetchCooltime());
            if (!IsAlive)
                return;
            if (!mayWatch)
                Tell(StoreUIKeys.RewardedAdCooltimeWait);
            else if (Question == null)
                offer.Ask();
            else
                WindowSystem.OpenOnce(new ConfirmPopupArgs { DataTable = LOCALIZATION_DATA_TABLE.MergeGameUI, StringKey = Question, OnConfirm = offer.Ask });
        }
    }
}
