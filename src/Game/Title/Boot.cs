namespace Solvira.Title;

/// <summary>
/// The way from the title to the home screen, step by step. A step that fails, or takes longer than its patience, tells
/// the player what happened, and one tap repeats it.
/// </summary>
internal sealed partial class Boot(TitleCanvas title) : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private AuthSignInEvent? _signedIn;
    private bool _networkFailed;
    private bool _characterStatusLoaded;
    private bool _storyProgressLoaded;
    private Step? _step;
    private double _done;
    private double _shown;

    /// <summary>Where the progress of the game itself begins: behind that of its painters, if they had to come.</summary>
    private double _begin;

    private Step[] Road =>
    [
        new(null, 0, 600, PaintTitle),
        new(null, 0, 40, StartUp),
        new(null, 0, null, TellLosses),
        new(null, 0, null, ChooseAccount),
        new(HomeUIKeys.BootUserData, .1, 40, SignIn),
        new(null, .1, null, Admit),
        new(HomeUIKeys.BootUserData, .15, 40, LoadCharacterStatus),
        new(HomeUIKeys.BootCatalog, .2, 40, DownloadSizeChecker.UpdateCatalog),
        new(HomeUIKeys.BootSizes, .6, null, ComputeDownloadSize),
        new(null, .6, null, ConfirmDownload),
        new(HomeUIKeys.BootDownload, .9, null, Download),
        new(HomeUIKeys.BootUserData, .95, 40, LoadStoryProgress),
        new(HomeUIKeys.BootFonts, 1, 40, SetFonts),
        new(HomeUIKeys.BootFonts, 1, 40, LoadHomeScene),
    ];

    protected override void Created()
    {
        Analytics.LogEvent("title_canvas_awake");
        _heard.Add<AuthSignInEvent>(message => _signedIn = message);
        _heard.Add<AuthFailedEvent>(message => title.Tell(message.Message).Forget());
        _heard.Add<NetworkFailureEvent>(_ => _networkFailed = true);
        _heard.Add<CharacterStatusLoaded>(_ => _characterStatusLoaded = true);
        _heard.Add<UserStoryProgressLoadedMessage>(_ => _storyProgressLoaded = true);
    }

    protected override void Started()
    {
        Analytics.LogEvent("title_canvas_start");
        Go().Forget();
    }

    protected override void Destroyed() => _heard.Clear();

    /// <summary>What the player reads when the present step failed.</summary>
    private string Explain(Exception error) => error switch
    {
        UnauthorizedAccessException or IOException { Message: BundleProvider.CannotWrite } => HomeUIKeys.BootDiskFull,
        _ when TitleArt.Paint != null => HomeUIKeys.BootNotPainted,
        HttpRequestException { StatusCode: null } or IOException or OperationCanceledException or TimeoutException => HomeUIKeys.ServerNetworkError,
        // The server could not make what nobody asked for before.
        HttpRequestException when _step!.Label == HomeUIKeys.BootSizes => HomeUIKeys.BootNotPainted,
        _ => HomeUIKeys.BootFailed,
    };

    private async Task Go()
    {
        foreach (Step step in Road)
        {
            _done = _step?.Until ?? 0;
            _step = step;
            while (!await Succeeds(step))
            {
            }
        }
    }

    private async Task<bool> Succeeds(Step step)
    {
        Log.Info($"[Boot] {step.Name}");
        Report(0);
        try
        {
            await (step.Patience is { } seconds ? Within(seconds, step.Take()) : step.Take());
            return true;
        }
        catch (Exception error) when (IsAlive)
        {
            Log.Warning($"[Boot] {step.Name} failed: {error.Message}");
            await title.Tell(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, Explain(error)), HomeUIKeys.TryAgain);
            return false;
        }
    }

    private async Task Within(double seconds, Task work)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(Lifetime);
        Task first = await Task.WhenAny(work, Wait.RealSeconds(seconds, patience.Token));
        Lifetime.ThrowIfCancellationRequested();
        if (first != work)
            throw new TimeoutException($"No answer within {seconds} s.");
        await patience.CancelAsync();
        await work;
    }

    /// <summary>Shows how far the present step is, from 0 to 1.</summary>
    private void Report(double fraction)
    {
        if (_step is not { Label: { } label })
            return;
        double done = _done + (_step.Until - _done) * fraction;
        // A step that is repeated begins anew, but for the player nothing is lost.
        _shown = Math.Max(_shown, _begin + (1 - _begin) * done);
        title.ShowProgress(_shown, label);
    }

    /// <param name="Label">What the player reads meanwhile. Steps without one need the player, or nothing but a moment.</param>
    /// <param name="Until">How much of the whole way is done after this step.</param>
    /// <param name="Patience">Seconds after which the step has failed; null where the player or the work itself sets the pace.</param>
    private sealed record Step(string? Label, double Until, double? Patience, Func<Task> Take)
    {
        public string Name => Take.Method.Name;
    }
}
