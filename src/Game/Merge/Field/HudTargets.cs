using Tavrel.Game.Enums;

namespace Tavrel.Game.Enums
{
    /// <summary>The places on the board's screen to which things can fly.</summary>
    public enum HudPanelType
    {
        None = 0,
        UserProgress = 1,
        SoftCurrency = 2,
        HardCurrency = 3,
        Energy = 4,
        ElementStock = 5,
    }
}

namespace Tavrel.Game.Helpers
{
    /// <summary>Knows where those places are.</summary>
    public static class HudTargets
    {
        private static readonly Dictionary<HudPanelType, Node> Targets = [];

        public static void AddTarget(HudPanelType hudPanelType, Node transform) => Targets[hudPanelType] = transform;

        /// <summary>The node of a place, or null when there is none at the moment.</summary>
        public static Node? GetTarget(HudPanelType hudPanelType) =>
            Targets.GetValueOrDefault(hudPanelType) is { IsAlive: true } target ? target : null;
    }
}
