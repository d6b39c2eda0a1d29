using Solvira.Net;
using Solvira.UI;
using Solvira.UI.Popups;

namespace Solvira.Store;

/// <summary>
/// A button that is paid with an advert, or with a ticket in its place. While the next advert is not allowed yet, it counts
/// the time down.
/// </summary>
/// <param name="reward">What the advert is watched for, as statistics call it.</param>
/// <param name="earned">Gives the reward.</param>
/// <param name="question">For a button without words: the text of the board with which it asks first.</param>
public sealed class AdButton(string reward, Func<Task> earned, string? question = null) : Component
{
    private readonly Label _text = new();
    private readonly IRewardedAdService _ads = DiContainer.Get<IRewardedAdService>()!;
    private readonly IApiRepository _apiRepository = DiContainer.Get<IApiRepository>()!;
    private readonly IWindowSystem _windowSystem = DiContainer.Get<IWindowSystem>()!;
    private CancellationTokenSource? _countdown;
    private int _remainingCooltime;

    /// <summary>Lets the server give the reward after an advert, where it can.</summary>
    public Func<RewardedAdClaim>? Claim { get; init; }

    /// <summary>Says whether the reward can be had at all now, and tells the player if not.</summary>
    public Func<bool>? CanEarn { get; init; }

    public Node Build(Look look = Look.Main) =>
        On(Kit.Button("WatchAdButton", Button(), look, 120, Kit.Symbol(Sign.Advert), Kit.Text(_text, Theme.Button)));

    /// <summary>A small one that shows only its sign.</summary>
    public Node BuildSmall(float height)
    {
        Node label = Kit.Column(0, Kit.Symbol(Sign.Advert), Kit.Text(_text, Theme.Tiny, align: TextAlign.Center));
        return On(Kit.Button("WatchAdButton", Button(), Look.Calm, height, label));
    }

    protected override void Started()
    {
        ShowReady();
        _ads.LoadRewardedAd();
        FetchCooltime().Forget();
    }

    protected override void Destroyed() => _countdown?.Cancel();

    private Button Button() => new(() => Click().Forget());

    private Node On(Node button)
    {
        button.Add(this);
        return button;
    }

    private static string Text(string key) => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.StoreUI, key);

    private void ShowReady() => Show(question == null ? Text(StoreUIKeys.WatchAd) : "");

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
            int cooltime = (int)MathF.Ceiling((await _apiRepository.GetRewardedAdCooltime())?.wait_time ?? 0);
            if (IsAlive && cooltime > 0)
                CountDown(cooltime).Forget();
            return cooltime <= 0;
        }
        catch (HttpRequestException error)
        {
            Log.Warning("Rewarded ad cooltime fetch failed. " + error.Message);
            return true;
        }
    }

    private async Task CountDown(int seconds)
    {
        _countdown?.Cancel();
        _countdown = new();
        CancellationToken ended = _countdown.Token;
        for (_remainingCooltime = seconds; _remainingCooltime > 0; _remainingCooltime--)
        {
            Show(TimeExtensions.FormatTime(_remainingCooltime));
            await Wait.RealSeconds(1, ended);
        }

        ShowReady();
    }

    private async Task Click()
    {
        if (_remainingCooltime > 0)
        {
            Tell(StoreUIKeys.RewardedAdCooltimeWait);
        }
        else if (!_ads.IsRewardedAdLoaded())
        {
            _ads.LoadRewardedAd();
            Tell(StoreUIKeys.RewardedAdNotLoaded);
        }
        else if (CanEarn?.Invoke() != false)
        {
            bool mayWatch = true;
            await LoadingManager.ShowSubLoading(async () => mayWatch = await FetchCooltime());
            if (!IsAlive)
                return;
            if (!mayWatch)
                Tell(StoreUIKeys.RewardedAdCooltimeWait);
            else if (question == null)
                Offer();
            else
                _windowSystem.OpenOnce(new ConfirmPopupArgs { DataTable = LOCALIZATION_DATA_TABLE.MergeGameUI, StringKey = question, OnConfirm = Offer });
        }
    }

    private void Offer() => _windowSystem.OpenOnce(new AdSkipConfirmPopupArgs(OnUseTicket: () => Skip().Forget(), OnWatchAd: () => _ads.ShowRewardedAd(reward, earned, claim: Claim?.Invoke())));

    private Task Skip() => LoadingManager.ShowSubLoading(() => _ads.SkipRewardedAd(reward, earned));

    private void Tell(string key) => _windowSystem.OpenOnce(new MessagePopupArgs { Message = Text(key) });
}
