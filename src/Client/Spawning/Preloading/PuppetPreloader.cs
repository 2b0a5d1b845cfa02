using Engine;
using KvPackSystem;

/// <param name="puppetInfos">Their numbers.</param>
public sealed class PuppetPreloader(HashSet<int> puppetInfos) : Preloader<int>(puppetInfos, PoolKey.PUPPET)
{
    protected override void Preload(int puppetID, Action cb)
    {
        if (PuppetDataManager.GetPuppetData(puppetID) is not { prefab: not "" } data)
        {
            cb();
            return;
        }
        ResourceManager.Instance.LoadCharacter(
            data.prefab,
            (SceneObject? template) =>
            {
                if (template != null)
                    Warm(template, 1, item => item.GetComponent<Puppet>()?.Setup(data, null, false, "", 0));
                cb();
            }
        );
    }
}
