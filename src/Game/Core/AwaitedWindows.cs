using Solvira.UI.Popups;

namespace Solvira.Home.Windows;

// The home screen opens each of these when it is due or asked for. They are still to be built: as long as nobody has
// registered a window, the popup queue passes it over, and a button says that it is still to come.

/// <summary>Stands for a window that never opens.</summary>
public abstract class AwaitedPresenter : WindowPresenter<MessagePopupWindow, MessagePopupModel>;

public sealed class ExhibitionPopupPresenter : AwaitedPresenter;

public sealed class SNSEventPopupPresenter : AwaitedPresenter;

public sealed class TwitterEventPopupPresenter : AwaitedPresenter;

public sealed record ExhibitionPopupArgs(string EventUrl) : IWindowArgs<ExhibitionPopupPresenter>;

public sealed record SNSEventPopupArgs(string GiftId, DateTime EndDate) : IWindowArgs<SNSEventPopupPresenter>;

public sealed record TwitterEventPopupArgs : IWindowArgs<TwitterEventPopupPresenter>;
