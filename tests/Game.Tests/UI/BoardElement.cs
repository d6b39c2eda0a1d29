using Solvira.UI.Effects;

namespace Solvira.Game.Tests.UI;

/// <summary>An element of the board that only remembers what was asked of it.</summary>
internal sealed class BoardElement(Node node) : IEffectTarget
{
    public Node RectTransform => node;

    public Canvas? Canvas => node.Get<Canvas>();

    public bool IsBusy { get; private set; }

    public int OrderChecks { get; private set; }

    public void SetBusy(bool isBusy) => IsBusy = isBusy;

    public void CheckIfInNpcOrder() => OrderChecks++;
}
