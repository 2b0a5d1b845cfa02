using KvPackSystem;

/// <summary>Makes puppets ready for a battle. Rooms don't ask for it: theirs are made when they are called.</summary>
/// <param name="puppetInfos">Their numbers.</param>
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
