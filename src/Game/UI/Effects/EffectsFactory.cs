/*
 * Creates effects of a requested type, sets them up and passes them to the effects manager, which
 * starts them at once. It also keeps a table of reward icon prefabs, filled by a loading pass over
 * the reward types. Initialize begins that pass as soon as addressable content is ready, and a
 * lookup that finds nothing begins it again, so an icon that failed gets another try.
 */
using Solvira.Core.Rewards.Common;

namespace Solvira.UI.Effects;

/// <summary>Makes effects and hands them to the manager. Whoever asks learns of the end by the callback.</summary>
public interface IEffectsFactory
{
    void CreateEffect<T>(IEffectTarget target, IEffectParameters? effectParameters, Action? finishedCallback)
        where T : IEffect, IEffectWithPresenter, new();

    void CreateEffect<T>(Node target, IEffectParameters? effectParameters, Action? finishedCallback) where T : IEffect, new();

    /// <summary>What flies for a kind of reward, or null as long as it is not loaded.</summary>
    Func<Node>? GetRewardIconPrefab(RewardType rewardType);
}

/// <inheritdoc cref="IEffectsFactory"/>
public sealed class EffectsFactory : IEffectsFactory, IInitializable
{
    private readonly Dictionary<RewardType, Func<Node>> _rewardIconPrefabs = [];
    /// <summary>
    /// True while a pass runs, so that a second request returns instead of loading the same icons
    /// twice.
    /// </summary>
    private bool _isPooling;

    [Introduce]
    private IEffectsManager EffectsManager { get; set; } = null!;

    public void Initialize()
    {
        RewardIcons.Define();
        if (AddressablesUtil.IsInitialized)
            LoadRewardIcons().Forget();
        else
            AddressablesUtil.OnInitialized += OnContentReady;
    }

    public void CreateEffect<T>(IEffectTarget target, IEffectParameters? effectParameters, Action? finishedCallback)
        where T : IEffect, IEffectWithPresenter, new()
    {
        var effect = new T();
        // Setup has to come before AddEffect, because the manager calls Start inside AddEffect.
        effect.Setup(target, effectParameters, finishedCallback);
        EffectsManager.AddEffect(effect);
    }

    public void CreateEffect<T>(Node target, IEffectParameters? effectParameters, Action? finishedCallback) where T : IEffect, new()
    {
        var effect = new T();
        effect.Setup(target, effectParameters, finishedCallback);
        EffectsManager.AddEffect(effect);
    }

    /// <summary>
    /// Answers from the table and doesn't wait: on a miss it may start a pass and returns null, so
    /// the caller has to ask again later. ElementReward gets no entry, as the pass leaves it out.
    /// </summary>
    public Func<Node>? GetRewardIconPrefab(RewardType rewardType)
    {
        if (_rewardIconPrefabs.TryGetValue(rewardType, out Func<Node>? prefab))
            return prefab;
        if (AddressablesUtil.IsInitialized)
            LoadRewardIcons().Forget();
        return null;
    }

    private void OnContentReady()
    {
        AddressablesUtil.OnInitialized -= OnContentReady;
        LoadRewardIcons().Forget();
    }

    private async Task LoadRewardIcons()
    {
        if (_isPooling)
            return;
        _isPooling = true;
        try
        {
            // The icon of a merge item comes with the item.
            foreach (RewardType type in Enum.GetValues<RewardType>().Where(type => type != RewardType.ElementReward && !_rewardIconPrefabs.ContainsKey(type)))
            {
                if (await Load("MergeGame/" + type) is { } prefab)
                    _rewardIconPrefabs[type] = prefab;
            }
        }
        finally
        {
            // Cleared even if the pass throws; otherwise no later request could load anything.
            _isPooling = false;
        }
    }

    /// <summary>
    /// Turns a failure into null, so one missing icon neither ends the pass nor enters the table.
    /// </summary>
    private static async Task<Func<Node>?> Load(string path)
    {
        try
        {
            return await PrefabUtils.LoadAddressablePrefab(path);
        }
        catch (Exception error)
        {
            Log.Error("Failed to load prefab at path: " + path, error);
            return null;
        }
    }
}
