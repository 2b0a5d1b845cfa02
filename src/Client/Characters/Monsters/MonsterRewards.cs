using Engine;

/// <summary>What a monster leaves behind for its death, once in each life.</summary>
public sealed class MonsterRewards
{
    private bool rewardRequested;

    /// <param name="info">Null for a monster that nobody announced, which has nothing.</param>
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
