using KvPackSystem;

/// <summary>Preloads puppets. Rooms don't use it: they create puppets when these are summoned.</summary>
/// <param name="puppetInfos">The ids of the puppets.</param>
public sealed class PuppetPreloader(HashSet<int> puppetInfos) : Preloader<int>(puppetInfos, PoolKey.PUPPET)
{
    protected override void Preload(int puppetID, Action cb)
    {
        PuppetData? data = PuppetDataManager.GetPuppetData(puppetID);
        Load(
            data?.prefab,
            ResourceType.Character,
            template =>
            {
                if (template != null)
                    Warm(template, 1, item => item.GetComponent<Puppet>()?.Setup(data, null, false, "", 0));
            },
            cb
        );
    }
}
