/*
 * Joins ten EventStoryType values to popup windows of their own, and offers members that name an
 * event outright. EventPopups.Open picks an opener by type, and the opener wraps the quest group
 * in that event's args record. The record names its presenter through IWindowArgs, and the
 * presenter hands its fixed event type to EventPopupPresenter, where the shared work is done.
 * Register pairs the same presenters with window names and one common view class. The two
 * interface parts keep no state; their members only pass a fixed type on to the row lookup or to
 * the general TryOpen methods.
 */
using Solvira.EventStoryStructs;
using Solvira.Home.Windows;
using Solvira.Home.Windows.Xmas2025EventPopup;
using Solvira.Home.Windows.C2601EventPopup;
using Solvira.Home.Windows.V2602EventPopup;
using Solvira.Home.Windows.T2603EventPopup;
using Solvira.Home.Windows.F2604EventPopup;
using Solvira.Home.Windows.O2605EventPopup;
using Solvira.Home.Windows.R2606EventPopup;
using Solvira.Home.Windows.U2607EventPopup;
using Solvira.Home.Windows.R2608EventPopup;
using Solvira.Home.Windows.H2610EventPopup;

// What other parts of the game ask of one certain event. A new event gets its lines here.

namespace Solvira.Core.Story
{
    /// <summary>Each event has a window of its own kind, so that the game knows which one has closed.</summary>
    internal static class EventPopups
    {
        /// <summary>
        /// Holds functions instead of finished args, because the quest group is known only when
        /// Open is called. Each one creates a different record type, and that type is what leads to
        /// the right presenter. Open reads this with the plain indexer, so a type without an entry,
        /// such as None, throws KeyNotFoundException. Entries are set by index: if a key were
        /// written twice, the later one would silently replace the earlier.
        /// </summary>
        private static readonly Dictionary<EventStoryType, Action<IWindowSystem, string>> Openers = new()
        {
            [EventStoryType.Xmas2025] = static (windows, group) => windows.OpenOnce(new Xmas2025EventPopupArgs(group)),
            [EventStoryType.Custom2601] = static (windows, group) => windows.OpenOnce(new C2601EventPopupArgs(group)),
            [EventStoryType.Valentine2602] = static (windows, group) => windows.OpenOnce(new V2602EventPopupArgs(group)),
            [EventStoryType.TeaParty2603] = static (windows, group) => windows.OpenOnce(new T2603EventPopupArgs(group)),
            [EventStoryType.FlowerDays2604] = static (windows, group) => windows.OpenOnce(new F2604EventPopupArgs(group)),
            [EventStoryType.OpenAirMoment2605] = static (windows, group) => windows.OpenOnce(new O2605EventPopupArgs(group)),
            [EventStoryType.RainyBlue2606] = static (windows, group) => windows.OpenOnce(new R2606EventPopupArgs(group)),
            [EventStoryType.UnexpectedSummerVacation2607] = static (windows, group) => windows.OpenOnce(new U2607EventPopupArgs(group)),
            [EventStoryType.RomanticUniform2608] = static (windows, group) => windows.OpenOnce(new R2608EventPopupArgs(group)),
            [EventStoryType.HappyHalloween2610] = static (windows, group) => windows.OpenOnce(new H2610EventPopupArgs(group)),
        };

        /// <summary>
        /// Gives each presenter type its own WindowName, while the view type stays EventPopupWindow
        /// throughout. The windows therefore share one layout, and what differs between events is
        /// filled in when the presenter calls SetEvent on its view.
        /// </summary>
        public static void Register()
        {
            WindowStorage.Register<Xmas2025EventPopupPresenter, EventPopupWindow>(WindowName.Xmas2025EventPopup, SortingLayers.Popup, true);
            WindowStorage.Register<C2601EventPopupPresenter, EventPopupWindow>(WindowName.C2601EventPopup, SortingLayers.Popup, true);
            WindowStorage.Register<V2602EventPopupPresenter, EventPopupWindow>(WindowName.V2602EventPopup, SortingLayers.Popup, true);
            WindowStorage.Register<T2603EventPopupPresenter, EventPopupWindow>(WindowName.T2603EventPopup, SortingLayers.Popup, true);
            WindowStorage.Register<F2604EventPopupPresenter, EventPopupWindow>(WindowName.F2604EventPopup, SortingLayers.Popup, true);
            WindowStorage.Register<O2605EventPopupPresenter, EventPopupWindow>(WindowName.O2605EventPopup, SortingLayers.Popup, true);
            WindowStorage.Register<R2606EventPopupPresenter, EventPopupWindow>(WindowName.R2606EventPopup, SortingLayers.Popup, true);
            WindowStorage.Register<U2607EventPopupPresenter, EventPopupWindow>(WindowName.U2607EventPopup, SortingLayers.Popup, true);
            WindowStorage.Register<R2608EventPopupPresenter, EventPopupWindow>(WindowName.R2608EventPopup, SortingLayers.Popup, true);
            // Presenter and name have to belong to the same event. The compiler does not check
            // this, since any presenter type can stand beside any WindowName value.
            WindowStorage.Register<H2610EventPopupPresenter, EventPopupWindow>(WindowName.H2610EventPopup, SortingLayers.Popup, true);
        }

        /// <param name="type">The event.</param>
        /// <param name="mainGroupId">The quests to show.</param>
        public static void Open(EventStoryType type, string mainGroupId) => Openers[type](DiContainer.Get<IWindowSystem>()!, mainGroupId);
    }

    public partial interface IEventStoryQuestService
    {
        /// <summary>
        /// A default interface member: a class that implements the interface need not write it, but
        /// callers reach it only through the interface type unless the class declares it too. The
        /// row is looked up again on each read. The exclamation mark only quiets the compiler; if
        /// Of returned null, reading SkinQuestType would throw.
        /// </summary>
        string QuestType_PurchaseSkin_Xmas2025 => EventStoryRow.Of(EventStoryType.Xmas2025)!.SkinQuestType;

        /// <summary>
        /// The short name in the member and the enum name differ from here on: C2601 goes with
        /// Custom2601, V2602 with Valentine2602. The digits are the same on both sides and are the
        /// surest way to match them.
        /// </summary>
        string QuestType_PurchaseSkin_C2601 => EventStoryRow.Of(EventStoryType.Custom2601)!.SkinQuestType;

        string QuestType_PurchaseSkin_V2602 => EventStoryRow.Of(EventStoryType.Valentine2602)!.SkinQuestType;

        string QuestType_PurchaseSkin_T2603 => EventStoryRow.Of(EventStoryType.TeaParty2603)!.SkinQuestType;

        string QuestType_PurchaseSkin_F2604 => EventStoryRow.Of(EventStoryType.FlowerDays2604)!.SkinQuestType;

        string QuestType_PurchaseSkin_O2605 => EventStoryRow.Of(EventStoryType.OpenAirMoment2605)!.SkinQuestType;

        /// <summary>
        /// R2606 is RainyBlue2606, while R2608 below is RomanticUniform2608. The letter alone does
        /// not tell these two apart, so compare the digits when editing either.
        /// </summary>
        string QuestType_PurchaseSkin_R2606 => EventStoryRow.Of(EventStoryType.RainyBlue2606)!.SkinQuestType;

        string QuestType_PurchaseSkin_U2607 => EventStoryRow.Of(EventStoryType.UnexpectedSummerVacation2607)!.SkinQuestType;

        string QuestType_PurchaseSkin_R2608 => EventStoryRow.Of(EventStoryType.RomanticUniform2608)!.SkinQuestType;

        /// <summary>
        /// The same SkinQuestType value is what EventPopupPresenter compares with QuestTypeId to
        /// find the quest that leads to the skin store.
        /// </summary>
        string QuestType_PurchaseSkin_H2610 => EventStoryRow.Of(EventStoryType.HappyHalloween2610)!.SkinQuestType;
    }

    public partial interface IEventStoryWindowUtils
    {
        /// <summary>
        /// The three members for an event differ only in the general method they forward to, which
        /// holds the conditions for opening. The bool comes back unchanged, so a caller learns from
        /// it just what the general method reports.
        /// </summary>
        bool TryOpenXmas2025EventPopup() => TryOpenEventPopup(EventStoryType.Xmas2025);

        bool TryOpenXmas2025EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.Xmas2025);

        bool TryOpenXmas2025EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.Xmas2025);

        /// <summary>
        /// Like the other members here, it has a default body. An implementer only has to supply
        /// the general methods, and a further event adds three forwarding lines without any change
        /// to the implementing class.
        /// </summary>
        bool TryOpenC2601EventPopup() => TryOpenEventPopup(EventStoryType.Custom2601);

        bool TryOpenC2601EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.Custom2601);

        bool TryOpenC2601EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.Custom2601);

        bool TryOpenV2602EventPopup() => TryOpenEventPopup(EventStoryType.Valentine2602);

        bool TryOpenV2602EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.Valentine2602);

        bool TryOpenV2602EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.Valentine2602);

        bool TryOpenT2603EventPopup() => TryOpenEventPopup(EventStoryType.TeaParty2603);

        bool TryOpenT2603EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.TeaParty2603);

        bool TryOpenT2603EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.TeaParty2603);

        bool TryOpenF2604EventPopup() => TryOpenEventPopup(EventStoryType.FlowerDays2604);

        bool TryOpenF2604EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.FlowerDays2604);

        bool TryOpenF2604EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.FlowerDays2604);

        bool TryOpenO2605EventPopup() => TryOpenEventPopup(EventStoryType.OpenAirMoment2605);

        bool TryOpenO2605EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.OpenAirMoment2605);

        bool TryOpenO2605EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.OpenAirMoment2605);

        bool TryOpenR2606EventPopup() => TryOpenEventPopup(EventStoryType.RainyBlue2606);

        bool TryOpenR2606EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.RainyBlue2606);

        bool TryOpenR2606EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.RainyBlue2606);

        /// <summary>
        /// The type passed on is the only thing that separates this group from its neighbours. A
        /// wrong value left after copying would still compile and would ask about another event.
        /// </summary>
        bool TryOpenU2607EventPopup() => TryOpenEventPopup(EventStoryType.UnexpectedSummerVacation2607);

        bool TryOpenU2607EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.UnexpectedSummerVacation2607);

        bool TryOpenU2607EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.UnexpectedSummerVacation2607);

        bool TryOpenR2608EventPopup() => TryOpenEventPopup(EventStoryType.RomanticUniform2608);

        bool TryOpenR2608EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.RomanticUniform2608);

        bool TryOpenR2608EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.RomanticUniform2608);

        bool TryOpenH2610EventPopup() => TryOpenEventPopup(EventStoryType.HappyHalloween2610);

        bool TryOpenH2610EventPopupWhenCompletableQuestExists() => TryOpenEventPopupWhenCompletableQuestExists(EventStoryType.HappyHalloween2610);

        bool TryOpenH2610EventPopupWhenLastCompletedStoryExists() => TryOpenEventPopupWhenLastCompletedStoryExists(EventStoryType.HappyHalloween2610);
    }
}

namespace Solvira.Home.Windows.Xmas2025EventPopup
{
    /// <summary>
    /// The group id is handed to the base record, whose property of the same name is reused, so the
    /// value is stored once. The type argument of IWindowArgs ties these args to the presenter
    /// below. Record equality also compares the runtime type: args of two events are unequal even
    /// when both carry the same group id.
    /// </summary>
    public sealed record Xmas2025EventPopupArgs(string EventStoryQuestMainGroupId) : EventPopupArgs(EventStoryQuestMainGroupId), IWindowArgs<Xmas2025EventPopupPresenter>;

    /// <summary>
    /// Takes no constructor arguments, because the class itself fixes the event; the quest group
    /// arrives later, through OnInitialize. The class adds no behaviour, but its distinct type lets
    /// a listener of CloseWindowMessage see from the Presenter which event's page was closed.
    /// </summary>
    public sealed class Xmas2025EventPopupPresenter() : EventPopupPresenter(EventStoryType.Xmas2025);
}

namespace Solvira.Home.Windows.C2601EventPopup
{
    public sealed record C2601EventPopupArgs(string EventStoryQuestMainGroupId) : EventPopupArgs(EventStoryQuestMainGroupId), IWindowArgs<C2601EventPopupPresenter>;

    public sealed class C2601EventPopupPresenter() : EventPopupPresenter(EventStoryType.Custom2601);
}

namespace Solvira.Home.Windows.V2602EventPopup
{
    public sealed record V2602EventPopupArgs(string EventStoryQuestMainGroupId) : EventPopupArgs(EventStoryQuestMainGroupId), IWindowArgs<V2602EventPopupPresenter>;

    public sealed class V2602EventPopupPresenter() : EventPopupPresenter(EventStoryType.Valentine2602);
}

namespace Solvira.Home.Windows.T2603EventPopup
{
    public sealed record T2603EventPopupArgs(string EventStoryQuestMainGroupId) : EventPopupArgs(EventStoryQuestMainGroupId), IWindowArgs<T2603EventPopupPresenter>;

    public sealed class T2603EventPopupPresenter() : EventPopupPresenter(EventStoryType.TeaParty2603);
}

namespace Solvira.Home.Windows.F2604EventPopup
{
    public sealed record F2604EventPopupArgs(string EventStoryQuestMainGroupId) : EventPopupArgs(EventStoryQuestMainGroupId), IWindowArgs<F2604EventPopupPresenter>;

    public sealed class F2604EventPopupPresenter() : EventPopupPresenter(EventStoryType.FlowerDays2604);
}

namespace Solvira.Home.Windows.O2605EventPopup
{
    public sealed record O2605EventPopupArgs(string EventStoryQuestMainGroupId) : EventPopupArgs(EventStoryQuestMainGroupId), IWindowArgs<O2605EventPopupPresenter>;

    public sealed class O2605EventPopupPresenter() : EventPopupPresenter(EventStoryType.OpenAirMoment2605);
}

namespace Solvira.Home.Windows.R2606EventPopup
{
    /// <summary>
    /// Shares its first letter with the args in the R2608 namespace; the type argument must name
    /// the presenter with the same digits.
    /// </summary>
    public sealed record R2606EventPopupArgs(string EventStoryQuestMainGroupId) : EventPopupArgs(EventStoryQuestMainGroupId), IWindowArgs<R2606EventPopupPresenter>;

    public sealed class R2606EventPopupPresenter() : EventPopupPresenter(EventStoryType.RainyBlue2606);
}

namespace Solvira.Home.Windows.U2607EventPopup
{
    public sealed record U2607EventPopupArgs(string EventStoryQuestMainGroupId) : EventPopupArgs(EventStoryQuestMainGroupId), IWindowArgs<U2607EventPopupPresenter>;

    public sealed class U2607EventPopupPresenter() : EventPopupPresenter(EventStoryType.UnexpectedSummerVacation2607);
}

namespace Solvira.Home.Windows.R2608EventPopup
{
    public sealed record R2608EventPopupArgs(string EventStoryQuestMainGroupId) : EventPopupArgs(EventStoryQuestMainGroupId), IWindowArgs<R2608EventPopupPresenter>;

    public sealed class R2608EventPopupPresenter() : EventPopupPresenter(EventStoryType.RomanticUniform2608);
}

namespace Solvira.Home.Windows.H2610EventPopup
{
    public sealed record H2610EventPopupArgs(string EventStoryQuestMainGroupId) : EventPopupArgs(EventStoryQuestMainGroupId), IWindowArgs<H2610EventPopupPresenter>;

    /// <summary>
    /// The value given here must match the key in Openers. For example, Openers[HappyHalloween2610]
    /// creates H2610EventPopupArgs, which names this presenter, which passes HappyHalloween2610 to
    /// the base. With a different value, the page would show one event's title and picture above
    /// another's quests.
    /// </summary>
    public sealed class H2610EventPopupPresenter() : EventPopupPresenter(EventStoryType.HappyHalloween2610);
}
