using Engine;
using KvPackSystem;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Spawns the monsters of one command, and counts their deaths.</summary>
public class MonsterSpawner : Component, IRoomCommandImplementer
{
    private readonly List<MonsterSpawnInfo> monsterInfos = [];
    private readonly SpawnPoints points = new("monter spawner point", "root monter spawner point");
    private Transform? spawnRoot;
    private int spawnedCount;

    public LFloat defaultSpawnHeightOffset = 0.1f;

    /// <summary>Whether to hide the names and bars of these monsters.</summary>
    public bool noHeadInfo;

    public List<IMonster> aliveMonsters { get; } = [];
    public int deathCount { get; private set; }

    /// <summary>Called when all monsters are there.</summary>
    [NotData]
    public Action? onAllSpawned { get; set; }

    [NotData]
    public Action? onMonsterDead { get; set; }

    public void Execute(RoomCommandData cmdData, RoomCommandHandler handler)
    {
        if (cmdData.commandType != RoomCommandType.SpawnMonster)
            return;
        Release();
        spawnRoot = handler.Transform;
        monsterInfos.AddRange(cmdData.monsterData.monsterInfos.Where(info => IsKnown(info, handler)));
        monsterInfos.ForEach(info => ReportUnknownLoot(info, handler));
        Spawn();
    }

    public void Stop() => KillAll();

    public bool IsFinished() => IsAllDead();

    void IRoomCommandImplementer.Destroy() => SceneObject.Destroy();

    public bool IsAllDead() => deathCount >= monsterInfos.Count && aliveMonsters.Count == 0;

    public bool IsSpawnCompleted() => spawnedCount == monsterInfos.Count;

    /// <summary>Whether all monsters have been spawned, and none that is alive can be found by attacks.</summary>
    public bool IsAllIgnoreAttackDetection() =>
        IsSpawnCompleted()
        && aliveMonsters.TrueForAll(static monster =>
            monster.GetCharacter().ContainsStatus(CharacterStatusMask.IgnoreAttackDetection)
        );

    /// <summary>Called by a monster itself when it is gone, even if it has escaped.</summary>
    public void OnMonsterDead(IMonster mon)
    {
        if (!aliveMonsters.Remove(mon))
            return;
        deathCount++;
        Guard.Tell(onMonsterDead);
    }

    public void KillAll()
    {
        foreach (IMonster monster in aliveMonsters.ToArray())
            monster.GetCharacter().Kill(ignoreDeadState: false);
    }

    /// <summary>Brings the monsters of the last command once more.</summary>
    public void Spawn()
    {
        deathCount = spawnedCount = 0;
        foreach (MonsterSpawnInfo info in monsterInfos.ToArray())
            Spawn(info);
        Guard.Tell(onAllSpawned);
    }

    /// <summary>Removes the living monsters, and forgets the command.</summary>
    public void Release()
    {
        IMonster[] left = [.. aliveMonsters];
        aliveMonsters.Clear(); // They don't count as defeated.
        monsterInfos.Clear();
        foreach (IMonster monster in left)
            monster.Release();
    }

    /// <summary>Splits a second monster off one, with the HP that are left. Both have to be defeated.</summary>
    /// <param name="defaultState">The new monster's initial state; if there is no such state, its template's.</param>
    public void Clone(IMonster monster, LVector3 position, LQuaternion rotation, string defaultState)
    {
        if (monster is Monster { spawnInfo: { } info } && Load(info) is { } template)
            SpawnCopy(template, info.SplitOff(monster), position, rotation, defaultState);
    }

    protected override void OnDestroyed() => Release();

    /// <summary>Unknown monsters are left out: otherwise the stage could never end.</summary>
    private static bool IsKnown(MonsterSpawnInfo info, RoomCommandHandler handler)
    {
        if (info.IsValid && MonsterDataManager.GetMonsterData(info.monsterID, info.level) != null)
            return true;
        Log.Error(
            $"Cannot find the config for monster [{info.monsterID}] - level [{info.level}], asked for by [{handler.handlerID}]"
        );
        return false;
    }

    /// <summary>Reported here, since a monster's death no longer tells which command it came from.</summary>
    private static void ReportUnknownLoot(MonsterSpawnInfo info, RoomCommandHandler handler)
    {
        foreach (RewardItemInfo item in info.rewardData.rewardItemInfos)
        {
            if (RewardManager.GetRewardData(item.rewardID) == null)
                Log.Error(
                    $"No reward config match with rewardID: [{item.rewardID}], asked for by [{handler.handlerID}]"
                );
        }
        foreach (FoodSpawnInfo food in info.foodSpawnInfos)
        {
            if (food.IsValid && FoodDataManager.GetFoodData(food.foodID) == null)
                Log.Error($"Cannot find the config for food [{food.foodID}]], asked for by [{handler.handlerID}]");
        }
    }

    private void Spawn(MonsterSpawnInfo info)
    {
        // A missing one may be missing on this client only, so it still counts as part of the command.
        if (Load(info) is { } template && !SpawnTemplate(template, info))
            monsterInfos.Remove(info);
    }

    private static SceneObject? Load(MonsterSpawnInfo info)
    {
        string? prefab = MonsterDataManager.GetMonsterPrefab(info.monsterID);
        SceneObject? template = SimulationLoading.Load(prefab, ResourceType.Character);
        if (template == null)
            Log.Error($"Failed to load [{prefab}] for monster [{info.monsterID}]");
        return template;
    }

    /// <summary>False if it can't be spawned on any client.</summary>
    private bool SpawnTemplate(SceneObject template, MonsterSpawnInfo info)
    {
        if (points.Take(spawnRoot.OrNone() ?? Transform, info.randomPos) is not { } point)
            return false;
        LVector3 position = point.position + LVector3.up * defaultSpawnHeightOffset;
        if (Bring(template, info, position, point.rotation) == null)
            return false;
        spawnedCount++;
        Messenger.Broadcast(MessengerEvents.ON_MONSTER_SPAWNED_WITH_FACTION, info.faction);
        return true;
    }

    private void SpawnCopy(
        SceneObject template,
        MonsterSpawnInfo info,
        LVector3 position,
        LQuaternion rotation,
        string defaultState
    )
    {
        if (Bring(template, info, position, rotation)?.GetCharacter().fsm is not { } machine)
            return;
        machine.initialState = machine.GetStateByName(defaultState) ?? machine.initialState;
        Messenger.Broadcast(MessengerEvents.ON_MONSTER_SPAWNED_WITH_FACTION, info.faction);
    }

    /// <summary>Null if the template is no monster.</summary>
    private IMonster? Bring(SceneObject template, MonsterSpawnInfo info, LVector3 position, LQuaternion rotation)
    {
        SpawnPool? pool = World.Pools.Find(PoolKey.MONSTER);
        SceneObject? item = pool?.Spawn(template, position.ToVector3(), rotation.ToQuaternion());
        if (item == null || FindMonster(item) is not { } monster)
        {
            pool?.Despawn(item);
            Log.Error($"[{template.Name}] makes no monster");
            return null;
        }
        aliveMonsters.Add(monster);
        item.Tag = template.Tag;
        Place(monster.GetCharacter(), position, rotation);
        monster.Init(this, info, info.bonusInfo);
        if (item.GetComponent<KvColliderProxy>() is { } body)
            KvPhysicsManager.instance.AddCollider(body);
        // A boss's film would show them inside him.
        foreach (Player player in RoomStatic.GetRealPlayers())
            player.moveAgent?.MakeWay();
        return monster;
    }

    /// <summary>The object's monster component, added if it has a player's body; null if there is none.</summary>
    internal static IMonster? FindMonster(SceneObject item) =>
        item.GetComponent<Player>() != null ? item.GetOrAddComponent<MonsterPlayer>() : item.GetComponent<Monster>();

    private static void Place(FightableCharacter character, LVector3 position, LQuaternion rotation)
    {
        character.transform3D.position = position;
        character.transform3D.rotation = rotation;
        character.initialPosition = position;
        character.Transform.SetPose(position.ToVector3(), rotation.ToQuaternion());
    }
}
