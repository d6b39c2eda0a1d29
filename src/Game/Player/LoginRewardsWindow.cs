/*
 * Shows the week's login rewards as a card of days and pays out the one that is due. The presenter
 * turns the service's running reward number into a count of stamped days and hands it to SetDays,
 * which builds one LoginRewardItemComponent for each reward and stamps it, opens it to taps or
 * leaves it as built. A tap comes back through the claim callback to the presenter's Claim, which
 * stamps the day, claims on the service and then refreshes what the player owns. Stamp draws the
 * mark that a claimed day bears.
 */
using Solvira.Core.Rewards.Common;
using Solvira.Core.Rewards.LoginRewards;
using Solvira.Core.UserData;
using Solvira.Store;
using Solvira.UI;
using Solvira.UI.Audio;
using Solvira.UI.Effects;
using Solvira.UI.Widgets;

namespace Solvira.Home.Windows;

/// <summary>Shows which of the week's rewards the player has had, and pays today's.</summary>
public sealed class LoginRewardsPresenter : WindowPresenter<LoginRewardsWindow, WindowModel>
{
    private static ILoginRewardsService Rewards => DiContainer.Get<ILoginRewardsService>()!;

    protected override void OnInitialize(IWindowArgs? args)
    {
        IReadOnlyList<RewardItemConfig> rewards = Rewards.LoginRewardsConfig.LoginRewardItems;
        bool isAvailable = Rewards.IsLoginRewardAvailable;
        // The reward number runs on from week to week, so the remainder is how many days of this
        // week are stamped: with 7 rewards, 9 gives 2 and 7 gives 0. The list must not be empty,
        // as the remainder would then divide by zero.
        int collected = Rewards.LastRewardNo % rewards.Count;
        // A week that was filled today stays to be looked at.
        if (collected == 0 && !isAvailable)
            collected = rewards.Count;
        // The reward is looked up when a day is tapped, not here. That matters when collected
        // equals the count and the index would be out of range: isAvailable is false then, so no
        // day takes taps.
        View.SetDays(rewards, collected, isAvailable, day => Claim(day, rewards[collected]).Forget());
    }

    protected override void OnDestroyWindow() => MessageBus.Fire<LoginRewardsWindowClosedMessage>();

    private async Task Claim(LoginRewardItemComponent day, RewardItemConfig reward)
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.Send);
        // Comes before the first await because it also turns the button off, so a second tap can't
        // start another claim while the request runs.
        day.SetClaimed();
        try
        {
            // The resources are fetched after the claim has gone through, so that they can include
            // the reward. An HttpRequestException from either call ends the method with a warning;
            // other exceptions aren't caught here.
            await Rewards.ClaimLoginRewards();
            await DiContainer.Get<IUserResourceService>()!.FetchUserResources();
        }
        catch (HttpRequestException error)
        {
            Log.Warning("The login reward is still to come. " + error.Message);
            return;
        }

        // The window may have been closed while the requests ran. Only the effect needs it, since
        // it starts from the day's icon; the lists of characters and clothes are refreshed either
        // way.
        if (IsValid)
            DiContainer.Get<IEffectsFactory>()!.CreateEffect<RewardEffect>(
                day.IconImage, new RewardEffectParameters { RewardType = reward.RewardType, Amount = reward.Amount, Element = reward.ElementConfig }, null);
        // Some visits bring clothes, or somebody new.
        await DiContainer.Get<IPurchaseCharacterService>()!.GetPurchasedCharacterList();
        await DiContainer.Get<IPurchaseCharacterSkinService>()!.RefreshPurchasedSkinList();
    }
}

/// <summary>A stamp card from behind the counter: one stamp a day, and the last day is as wide as two.</summary>
public sealed class LoginRewardsWindow : WindowBase, ITemplate
{
    private const int Columns = 4;
    private const float Cell = 204;
    private const float Height = 306;
    private const float Gutter = 20;

    private static readonly SKColor Print = SKColor.Parse("#b8503a");

    /// <summary>
    /// Holds two rows of four: 4 * (204 + 20) - 20 = 876 wide and 2 * 306 + 20 = 632 high. With 62
    /// on the left, the same 62 of the card's 1000 remains on the right.
    /// </summary>
    private readonly Node _days = new("Days", Place.TopLeft(62, 222, Columns * (Cell + Gutter) - Gutter, 2 * Height + Gutter));

    public static Node Build()
    {
        var window = new LoginRewardsWindow { CloseButton = new Button() };
        return Kit.Popup(window, new("Card", Place.Middle(1000, 912))
        {
            new Panel { Color = SKColor.Parse("#ebd2a2"), Radius = 44, Texture = Theme.Paper, Shadow = Surfaces.Shade(.38f, 16, 26) },
            new Node("Frame", Place.Fill(20, 20, 20, 20)) { new Panel { Color = SKColors.Transparent, Radius = 30, StrokeColor = Print.Strong(.8f), StrokeWidth = 4, TakesTouches = false } },
            Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.CalendarTitle), Theme.Title with { Size = 60 }, Print).At(Place.TopRow(54, 76, 64, 150)),
            Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.CalendarHint)).At(Place.TopRow(134, 60, 64, 64)),
            window._days,
            Kit.Close(window.CloseButton).At(Place.TopRight(24, 28, 96, 96)),
        });
    }

    /// <param name="rewards">One for each day.</param>
    /// <param name="collected">How many of them are stamped.</param>
    /// <param name="isAvailable">Whether the next one can be had now.</param>
    /// <param name="claim">Gets the day that the player taps.</param>
    public void SetDays(IReadOnlyList<RewardItemConfig> rewards, int collected, bool isAvailable, Action<LoginRewardItemComponent> claim)
    {
        for (int i = 0; i < rewards.Count; i++)
        {
            // With seven rewards the last index, 6, gives row 1 and column 2. It starts at 2 * 224
            // = 448 and is 2 * 204 + 20 = 428 wide, so it ends at 876, flush with the row above. A
            // last day in the fourth column would stick out.
            bool isLast = i == rewards.Count - 1;
            (int row, int column) = Math.DivRem(i, Columns);
            Node day = LoginRewardItemComponent.Build(i, rewards[i]);
            _days.Add(day.At(Place.TopLeft(column * (Cell + Gutter), row * (Height + Gutter), isLast ? 2 * Cell + Gutter : Cell, Height)));
            LoginRewardItemComponent item = day.Get<LoginRewardItemComponent>()!;
            if (i < collected)
                item.SetClaimed();
            else if (i == collected && isAvailable)
                item.SetClaimable(() => claim(item));
        }
    }
}

/// <summary>A day of the calendar.</summary>
public sealed class LoginRewardItemComponent : Component
{
    private static readonly SKColor Ink = SKColor.Parse("#a04a52");
    private static readonly SKColor Used = SKColor.Parse("#f4e6c8");

    private readonly Panel _card = Surfaces.Card(24);
    private readonly Label _dayText = new();
    private readonly Label _amountText = new();
    /// <summary>
    /// Off until SetClaimable is called, so a day that is still to come ignores taps.
    /// </summary>
    private readonly Button _button = new() { Interactable = false, AlphaWhenOff = 1 };
    private readonly StandingMark _standing = new() { Radius = 24 };
    private readonly Node _checkmark = new("Checkmark", Place.Middle(168, 168)) { new Stamp(Ink) { TakesTouches = false } };

    /// <summary>From where the reward flies.</summary>
    public Node IconImage { get; } = new("Icon", Place.Middle(150, 150));

    internal static Node Build(int dayIndex, RewardItemConfig reward)
    {
        var day = new LoginRewardItemComponent();
        day._dayText.Text = $"{dayIndex + 1}";
        day._amountText.Text = $"{reward.Amount:N0}";
        day._checkmark.Active = false;
        day._checkmark.Rotation = dayIndex % 2 == 0 ? 7 : -5;
        day.IconImage.Add(RewardSlot.Thing(reward));
        return new($"Day{dayIndex + 1}")
        {
            day,
            day._button,
            day._card,
            Kit.Text(day._dayText, Theme.Label, align: TextAlign.Center).At(Place.TopRow(12, 40)),
            day.IconImage,
            day._checkmark,
            Kit.Text(day._amountText, Theme.Name, align: TextAlign.Center).At(Place.BottomRow(14, 50)),
            day._standing,
        };
    }

    /// <summary>
    /// Works on a day fresh from Build and on one that was claimable, because it takes back the
    /// button and the standing that SetClaimable set. The icon is hidden since the checkmark sits
    /// in the same place.
    /// </summary>
    public void SetClaimed()
    {
        Look(Used, Theme.Quiet);
        _card.Shadow = null;
        _button.Interactable = IconImage.Active = false;
        _checkmark.Active = true;
        _standing.Standing = Standing.Normal;
    }

    public void SetClaimable(Action claim)
    {
        Look(Theme.Main, Theme.OnDark);
        // Assigned rather than added, so a second call replaces the first action and one tap runs
        // one claim.
        _button.Clicked = claim;
        _button.Interactable = true;
        _standing.Standing = Standing.Claimable;
    }

    private void Look(SKColor ground, SKColor ink)
    {
        _card.Color = ground;
        _dayText.Color = _amountText.Color = ink;
    }
}

/// <summary>The print of a rubber stamp: a steaming cup in two rings, not quite even.</summary>
internal sealed class Stamp : Artwork
{
    public Stamp(SKColor color) => Color = color;

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        canvas.Translate(size.X / 2, size.Y / 2);
        // From here on 160 units make the width, with zero in the middle. The outer ring reaches
        // 74 + 7 / 2 = 77.5, just inside the edge at 80. Only the width sets the scale, so the
        // node should be square, as the checkmark is with 168 by 168.
        canvas.Scale(size.X / 160);
        using var paint = new SKPaint { IsAntialias = true, Color = Color, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        Ring(74, 7);
        Ring(60, 3);
        // One paint serves all the shapes, so their order counts: Ring leaves its own width
        // behind, and the style must stay Stroke until the steam is drawn. The last curve of that
        // path is the cup's handle.
        paint.StrokeWidth = 5;
        using SKPath steam = SKPath.ParseSvgPathData("M-14 -26 c-7 -7 7 -11 0 -19 M4 -26 c-7 -7 7 -11 0 -19 M30 -2 c16 -6 18 20 -2 20")!;
        canvas.DrawPath(steam, paint);
        paint.Style = SKPaintStyle.Fill;
        using SKPath cup = SKPath.ParseSvgPathData("M-34 -16 L30 -16 L26 28 C25 33 22 34 17 34 L-21 34 C-26 34 -29 33 -30 28 Z")!;
        canvas.DrawPath(cup, paint);

        void Ring(float radius, float width)
        {
            paint.StrokeWidth = width;
            canvas.DrawCircle(0, 0, radius, paint);
        }
    }
}
