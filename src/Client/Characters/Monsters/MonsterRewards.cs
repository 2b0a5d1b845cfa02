using Engine;

/// <summary>Drops a monster's rewards when it dies, once in each life.</summary>
public sealed class MonsterRewards
{
    private bool rewardRequested;

    /// <param name="info">Null for a monster without a spawn record, which drops nothing.</param>
    public void Drop(MonsterSpawnInfo? info, Vector3 position)
    {
        if (rewardRequested)
            return;
        rewardRequested = true;
        if (info != null)
            Room.current?.DropRoomRewards(info.rewardData, position);
    }

    public void Reset() => rewardRequested = false;
}
