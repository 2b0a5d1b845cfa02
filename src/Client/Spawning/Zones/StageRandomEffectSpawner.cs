/*
 * Places effect zones one by one for a room command. Init takes the counts and the player from the
 * command, then each call of SpawnImpl fills one zone at the next spawn point. The effects come
 * from a repository that is built when first needed and shared by the command's zones.
 */
using Engine;

/// <summary>Handles a command for effect zones.</summary>
public class StageRandomEffectSpawner : StageRandomEventSpawner
{
    private StatusEffectRepository? effectsPool;
    private int effectGenerateCount;
    private int playerID;

    public override void Init(RoomCommandData cmdData, RoomCommandHandler handler)
    {
        // Another type of command leaves the counts and the root as they were.
        if (cmdData.commandType != RoomCommandType.SpawnRandomEffect)
            return;
        base.Init(cmdData, handler);
        spawnRoot = handler.Transform;
        spawnCount = cmdData.randomEffectData.objGenerateCount;
        effectGenerateCount = cmdData.randomEffectData.effectGenerateCount;
        playerID = cmdData.randomEffectData.playerID;
        // The next command may name another player, for whom the repository must be built anew.
        effectsPool = null;
    }

    /// <summary>Places one zone, with some of the effects that stages offer to the command's player.</summary>
    public void SpawnImpl(SceneObject template)
    {
        Transform point = GetAvaiableSpawnPoint();
        SceneObject? item = World
            .Pools.Find(PoolKey.EFFECTPREFAB)
            ?.Spawn(template, point.Position + Vector3.Up * defaultSpawnHeightOffset, point.Rotation);
        if (item == null || FindEffects() is not { } pool)
            return;
        item.GetOrAddComponent<StageRandomEffectObject>()
            .Init(this, RandomEventType.Effect, pool.GetRandomEffects(effectGenerateCount));
        // IsSpawnCompleted compares this with spawnCount, so it rises only after a zone has its
        // effects.
        spawnedCount++;
    }

    private StatusEffectRepository? FindEffects()
    {
        if (effectsPool == null && RoomStatic.GetPlayer(playerID) is { } player)
            effectsPool = StatusEffects.Instance?.BuildRepository(
                player.SceneObject,
                (int)StatusEffectRepositoryFlag.Puppet
            );
        return effectsPool;
    }
}
