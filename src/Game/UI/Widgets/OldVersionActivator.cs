using Solvira.Core.UserData;

namespace Solvira.UI.Widgets;

/// <summary>Shows its node only in a game that is older than the newest one.</summary>
public sealed class OldVersionActivator : Component
{
    protected override void OnEnabled()
    {
        if (DiContainer.Get<UserSettingsData>()?.IsOldVersion != true)
            Node.Active = false;
    }
}
