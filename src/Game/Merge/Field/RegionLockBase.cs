using Solvira.UI.Audio;
using Solvira.UI.Popups;
using Tavrel.Core.Saves;

namespace Tavrel.Game.Field.RegionLocks;

/// <summary>Covers a closed part of the board until it is opened for good. A tap opens it, or says what that takes.</summary>
public abstract class RegionLockBase : Component
{
    private readonly List<GridPoint> _lockedRegionCells = [];
    private bool _isUnlocking;

    public int RegionId { get; private set; }

    protected IMessageBus MessageBus { get; } = DiContainer.Get<IMessageBus>()!;

    protected IWindowSystem WindowSystem { get; } = DiContainer.Get<IWindowSystem>()!;

    public virtual void Initialize(RegionData data) => RegionId = data.RegionId;

    public void AddLockedCell(GridPoint point) => _lockedRegionCells.Add(point);

    public virtual void OnRegionLockClicked()
    {
        if (CanUnlockRegion())
            UnlockRegion().Forget();
        else
            WindowSystem.Open(new MessagePopupArgs { Message = GetUnlockRequirementMessage() }).Forget();
    }

    public virtual bool CanUnlockRegion() => true;

    public virtual string GetUnlockRequirementMessage() => MergeText.Of(MergeGameUIKeys.UnlockRequirementMessage);

    /// <summary>Opens the part, once.</summary>
    public async Task UnlockRegion()
    {
        if (_isUnlocking)
            return;
        _isUnlocking = true;
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        DiContainerGame.Get<FieldLogicModel>()!.UnlockRegion(RegionId);
        // The part is open whatever becomes of the save, which the next one makes up for.
        Node.Destroy();
        MessageBus.Fire(new RegionUnlockMessage { LockedCells = _lockedRegionCells });
        foreach (GridPoint cell in _lockedRegionCells)
            MessageBus.Fire(new CheckEnableGeneratorMessage { GeneratorPoint = cell, IsEnable = true });
        await DiContainerGame.Get<IGameSaveService>()!.SaveNow(GameSaveType.Field);
    }
}
