/*
 * Warms the reward pool with the number of copies that the settings give for each prefab; without
 * settings there are no entries.
 */
using KvPackSystem;
using RewardPreloadInfo = GameGlobalSettings.RewardOptions.RewardPreloadInfo;

/// <summary>Preloads the rewards that the scene's settings name.</summary>
public sealed class RewardPreloader()
    : Preloader<RewardPreloadInfo>(GameGlobalSettings.Instance?.rewardOptions.preloadInfos ?? [], PoolKey.REWARD)
{
    /// <summary>
    /// A preloadCount of 0 or less turns the name into null, so Load only calls cb.
    /// </summary>
    protected override void Preload(RewardPreloadInfo info, Action cb) =>
        Load(
            info.preloadCount > 0 ? info.prefabName : null,
            ResourceType.Reward,
            template =>
            {
                if (template != null)
                    Warm(template, info.preloadCount);
            },
            cb
        );
}
