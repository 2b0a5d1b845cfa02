using Engine;
using Lockstep.Math;

/// <summary>Brings the characters that follow another one, one by one.</summary>
public class SubordinateLoader : Component, ISpawnListener
{
    [Data]
    public class SubordinateContext
    {
        public SceneObject? prefab;

        /// <summary>What kind of monster it is; 0 for one whose template says all about it.</summary>
        public int monsterID;

        /// <summary>Where a follower stands, as its superior sees it.</summary>
        public Vector3 bornOffset;

        /// <summary>Degrees that are added to the superior's.</summary>
        public Vector3 bornRotation;
    }

    // Each with its life: one that has gone home meanwhile may follow somebody else by now.
    private readonly List<(SceneObject Item, int Life)> subordinates = [];
    private Character? superior;

    public SubordinateContext?[] subordiantes = [];

    /// <summary>Seconds before each follower comes.</summary>
    public LFloat spawnInterval = 1;

    public void OnSpawned(SpawnPool pool) => Begin();

    public void OnDespawned(SpawnPool pool)
    {
        foreach ((SceneObject item, int life) in subordinates)
        {
            if (item.IsAlive() && item.Life == life)
                World.Pools.Find(PoolKey.MONSTER)?.Despawn(item);
        }
        subordinates.Clear();
    }

    protected override void OnCreated() => superior = GetComponent<Character>();

    /// <summary>What comes out of a pool has begun already.</summary>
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
        subordinates.Add((item, item.Life));
        subordinate.networkID = RoomStatic.MakeNetworkID();
        item.Transform.SetParent(Transform.Parent);
        subordinate.transform3D.position = position;
        subordinate.transform3D.rotation = rotation;
        subordinate.moveAgent?.TeleportAnyway(position);
        superior.AddSubordinate(subordinate);
        if (subordinate is Monster monster && superior is Monster leader)
            Enlist(monster, leader, context.monsterID);
    }

    /// <summary>It fights on the leader's side, as well as the leader, and can be hit.</summary>
    private static void Enlist(Monster monster, Monster leader, int monsterID)
    {
        monster.faction = leader.faction;
        if (MonsterDataManager.GetMonsterData(monsterID, leader.level) is { } data)
            monster.InitLocally(data, leader.level, leader.strategyLevel);
        monster.CreateFactionEffect();
        monster.InitController();
    }
}
