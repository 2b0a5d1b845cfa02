/*
 * Creates one spawn pool per key as a room object, then hands the attack box pool to
 * AttackBoxPool.
 */
using Engine;

// Pools for the characters and objects that appear repeatedly in a battle.
public partial class Room
{
    private static readonly string[] poolKeys =
    [
        PoolKey.MONSTER,
        PoolKey.PUPPET,
        PoolKey.FX,
        PoolKey.REWARD,
        PoolKey.GUARDIANPET,
        PoolKey.EFFECTPREFAB,
        PoolKey.FOOD,
        PoolKey.CREATURE,
        PoolKey.PROJECTILE,
        PoolKey.AttackBox,
    ];

    public void InitPools()
    {
        foreach (string key in poolKeys)
            AddPool(key);
        // Must follow the loop: the lookup relies on the pool being there and doesn't check for
        // null.
        AttackBoxPool.Instance.Init(World.Pools.Find(PoolKey.AttackBox)!);
    }

    public SpawnPool AddPool(string key) => AddRoomObject(PoolKey.MakePoolName(key)).AddComponent<SpawnPool>();
}
