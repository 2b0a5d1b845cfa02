using Engine;
using KvPackSystem;
using RewardPreloadInfo = GameGlobalSettings.RewardOptions.RewardPreloadInfo;

/// <summary>Preloads what the scene's settings name.</summary>
public sealed class RewardPreloader()
    : Preloader<RewardPreloadInfo>(GameGlobalSettings.Instance?.rewardOptions.preloadInfos ?? [], PoolKey.REWARD)
{
    protected override void Preload(RewardPreloadInfo info, Action cb)
    {
        if (info.preloadCount < 1 || info.prefabName == "")
        {
            cb();
            return;
        }
        ResourceManager.Instance.LoadResourceGameObject(
            info.prefabName,
            ResourceType.Reward,
            template =>
            {
                if (template != null)
                    Warm(template, info.preloadCount);
                cb();
            }
        );
    }
}
