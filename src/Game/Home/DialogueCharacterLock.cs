/*
 * Keeps a set of pictures in the locked or the open look for one character. The state is worked
 * out anew from CharacterLock when the character changes, when the component is enabled, when that
 * character is purchased and when story progress is loaded. Unlock opens the pictures without
 * asking CharacterLock, after the effect if there is one. Each way ends in LockImmediately or
 * UnlockImmediately, which set pictures and IsLocked together.
 */
using Solvira.Home.Character;
using Solvira.Story.Tables;
using Solvira.UI.Widgets;

namespace Solvira.Home.UI;

/// <summary>Shows on pictures whether the player may talk to a character, and says why not.</summary>
/// <param name="images">What looks different while the character is locked.</param>
/// <param name="unlockEffect">Plays when the lock opens before the player's eyes.</param>
public sealed class DialogueCharacterLock(ImageStruct[] images, Particles? unlockEffect = null) : Component
{
    private const float UnlockTime = 1;

    private readonly CharacterLock _lock = new();
    private IMessageBus? _messageBus;
    private string _charId = "";
    private bool _isUnlocking;

    /// <summary>
    /// What the pictures show, locked until first worked out. After Unlock it can differ from
    /// _lock, which the two properties below read directly.
    /// </summary>
    public bool IsLocked { get; private set; } = true;

    public bool IsLockedByStory => _lock.IsLockedByStory;

    public bool IsLockedByPurchase => _lock.IsLockedByPurchase;

    public void ChangeCharacterImmediately(string charId)
    {
        _charId = charId;
        SetLockStateWithStoryProgressImmediately();
    }

    /// <summary>Opens the lock with its effect.</summary>
    public void Unlock()
    {
        if (_isUnlocking)
            return;
        if (unlockEffect == null)
            UnlockImmediately();
        else
            Run(UnlockSlowly);
    }

    public void SetLockStateWithStoryProgressImmediately()
    {
        // An id that is not in the table leaves the pictures and IsLocked as they were.
        if (!CharacterStruct.Map.ContainsKey(_charId))
            return;
        _lock.UpdateLockState(_charId);
        if (_lock.IsLocked)
            LockImmediately();
        else
            UnlockImmediately();
    }

    public void LockImmediately()
    {
        Array.ForEach(images, static image => image.LockImmediately());
        IsLocked = true;
    }

    public void UnlockImmediately()
    {
        Array.ForEach(images, static image => image.UnlockImmediately());
        IsLocked = false;
    }

    protected override void Created()
    {
        // Kept in a field so that Destroyed removes the listeners from the same bus that got them.
        _messageBus = DiContainer.Get<IMessageBus>();
        _messageBus?.AddListener<PurchaseCharacterMessage>(OnPurchase);
        _messageBus?.AddListener<UserStoryProgressLoadedMessage>(OnStoryProgressLoaded);
    }

    protected override void OnEnabled()
    {
        // Hides an effect that was still showing when an unlocking was broken off.
        unlockEffect?.Node.Active = false;
        SetLockStateWithStoryProgressImmediately();
    }

    /// <summary>
    /// A run that is broken off never reaches the line that clears this flag, and Unlock would then
    /// return early from that time on.
    /// </summary>
    protected override void OnDisabled() => _isUnlocking = false;

    protected override void Destroyed()
    {
        _messageBus?.RemoveListener<PurchaseCharacterMessage>(OnPurchase);
        _messageBus?.RemoveListener<UserStoryProgressLoadedMessage>(OnStoryProgressLoaded);
    }

    private async Task UnlockSlowly(CancellationToken end)
    {
        _isUnlocking = true;
        unlockEffect!.Node.Active = true;
        unlockEffect.Play();
        // If this wait is cancelled, the pictures stay locked until the state is next worked out,
        // as in OnEnabled.
        await Wait.Seconds(UnlockTime, end);
        unlockEffect.Node.Active = false;
        UnlockImmediately();
        _isUnlocking = false;
    }

    private void OnPurchase(PurchaseCharacterMessage message)
    {
        if (message.CharacterId == _charId)
            SetLockStateWithStoryProgressImmediately();
    }

    /// <summary>
    /// Progress can open any character, so unlike a purchase it is not compared with the id.
    /// </summary>
    private void OnStoryProgressLoaded(UserStoryProgressLoadedMessage message) => SetLockStateWithStoryProgressImmediately();
}
