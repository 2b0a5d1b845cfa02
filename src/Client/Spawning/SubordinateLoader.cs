using Engine;
using Lockstep.Math;

/// <summary>Spawns the characters that follow this one, one by one.</summary>
public class SubordinateLoader : Component, ISpawnListener
{
    /// <summary>A follower, and where it appears.</summary>
    [Data]
    public class SubordinateContext
    {
        public SceneObject? prefab;

        /// <summary>The kind of monster; 0 if the template alone defines it.</summary>
        public int monsterID;

        /// <summary>The follower's position, in its superior's local space.</summary>
        public Vector3 bornOffset;

        /// <summary>Degrees, relative to the superior's rotation.</summary>
        public Vector3 bornRotation;
    }

    private readonly List<Remembered<SceneObject>> subordinates = [];
    private Character? superior;

    public SubordinateContext?[] subordiantes = [];

    /// <summary>Seconds before each follower comes.</summary>
    public LFloat spawnInterval = 1;

    public void OnSpawned(SpawnPool pool) => Begin();

    public void OnDespawned(SpawnPool? pool)
    {
        foreach (Remembered<SceneObject> item in subordinates)
            World.Pools.Find(PoolKey.MONSTER)?.Despawn(item.OrNone());
        subordinates.Clear();
    }

    protected override void OnCreated() => superior = GetComponent<Character>();

    /// <summary>For a character out of a pool, OnSpawned has started this already.</summary>
    protected override void OnStart()
    {
        if (SceneObject.Life == 0)
            Begin();
    }

    private void Begin()
    {
        if (superior != null && Enabled)
            WaitFor(0, SceneObject.Life);
    }

    /// <summary>On the room's clock, so that they come in the same step on every client.</summary>
    private void WaitFor(int index, int life)
    {
        if (index == subordiantes.Length)
            return;
        TimeInfoManager.StartLTimer(
            spawnInterval.RawValue,
            0,
            () =>
            {
                if (IsDestroyed || SceneObject.Life != life)
                    return;
                if (subordiantes[index] is { prefab: { IsDestroyed: false } prefab } context)
                    Spawn(context, prefab);
                WaitFor(index + 1, life);
            }
        );
    }

    private void Spawn(SubordinateContext context, SceneObject prefab)
    {
        if (prefab.GetComponent<Character>() == null)
            return;
        var place = superior!.transform3D;
        LVector3 position =
            place.position + place.TransformDirection(context.bornOffset.ToLVector3() * place.globalScale);
        LQuaternion rotation = LQuaternion.Euler(place.eulerAngles + context.bornRotation.ToLVector3());
        SceneObject? item = World
            .Pools.Find(PoolKey.MONSTER)
            ?.Spawn(prefab, position.ToVector3(), rotation.ToQuaternion());
        if (item?.GetComponent<Character>() is not { } subordinate)
            return;
        subordinates.Add(item);
        // Beside a wall it comes to its superior's own place: characters that overlap can separate.
        if (!KvCharacterMoveAgent.HasRoom(position, place.position, subordinate.bodyLRadius))
            position = place.position;
        subordinate.networkID = RoomStatic.MakeNetworkID();
        item.Transform.SetParent(Transform.Parent);
        subordinate.transform3D.position = position;
        subordinate.transform3D.rotation = rotation;
        subordinate.moveAgent?.TeleportAnyway(position);
        superior.AddSubordinate(subordinate);
        if (subordinate is Monster monster && superior is Monster leader)
            Enlist(monster, leader, context.monsterID);
    }

    /// <summary>Gives the follower its leader's faction, level and AI strategy, and lets it take damage.</summary>
    private static void Enlist(Monster monster, Monster leader, int monsterID)
    {
        monster.faction = leader.faction;
        if (MonsterDataManager.GetMonsterData(monsterID, leader.level) is { } data)
            monster.InitLocally(data, leader.level, leader.strategyLevel);
        monster.CreateFactionEffect();
        monster.InitController();
    }
}
