using Engine;
using Lockstep.Math;

/// <summary>Brings the monsters of one command, and counts their deaths.</summary>
public class MonsterSpawner : Component, IRoomCommandImplementer
{
    public LFloat defaultSpawnHeightOffset = 0.1f;

    /// <summary>Its monsters never show their names and bars.</summary>
    public bool noHeadInfo;

    public List<IMonster> aliveMonsters { get; } = [];
    public int deathCount { get; private set; }

    /// <summary>Monsters whose templates still load may come later.</summary>
    [NotData]
    public Action? onAllSpawned { get; set; }

    [NotData]
    public Action? onMonsterDead { get; set; }

    public void Execute(RoomCommandData cmdData, RoomCommandHandler handler) { }

    public void Stop() => KillAll();

    public bool IsFinished() => IsAllDead();

    void IRoomCommandImplementer.Destroy() => SceneObject.Destroy();

    public bool IsAllDead() => false;

    public bool IsSpawnCompleted() => false;

    public bool IsAllIgnoreAttackDetection() => false;

    /// <summary>A monster tells its spawner itself.</summary>
    public void OnMonsterDead(IMonster mon) { }

    public void KillAll() { }

    public void Spawn() { }

    public void Release() { }

    /// <summary>Monsters that split ask for it; no copy comes.</summary>
    public void Clone(IMonster monster, LVector3 position, LQuaternion rotation, string defaultState) { }
}
