using Engine;
using Lockstep.Math;

/// <summary>Holds when monsters have reached this place.</summary>
public class RbcMonsterReach : RoomBehaviorCondition
{
    public enum CheckType
    {
        /// <summary>Holds when all monsters that have appeared were here.</summary>
        AllSpawned,

        /// <summary>Holds when as many monsters were here as are alive.</summary>
        AllAlive,
        Any,
    }

    /// <summary>Monsters that haven't been here.</summary>
    private readonly List<Remembered<FightableCharacter>> monsters = [];
    private CommandedSpawners monsterSpawners = null!;
    private int totalMonstersCount;
    private int totalReachedCount;

    public CheckType checkType;
    public RoomCommandHandler?[] spawnerHandlers = [];
    public float activeRadius;

    public override void Clear()
    {
        monsters.Clear();
        totalMonstersCount = totalReachedCount = 0;
    }

    public override bool Evaluate()
    {
        if (monsters.Count == 0)
            return false;
        CountReached();
        return checkType switch
        {
            CheckType.AllSpawned => totalReachedCount >= totalMonstersCount,
            CheckType.AllAlive => monsterSpawners.AliveCount is > 0 and var alive && totalReachedCount >= alive,
            _ => totalReachedCount > 0,
        };
    }

    protected override void OnCreated() => monsterSpawners = new(this, spawnerHandlers, Join);

    private void Join(MonsterSpawner spawner)
    {
        foreach (IMonster monster in spawner.aliveMonsters)
            monsters.Add(monster.GetCharacter());
        totalMonstersCount += spawner.aliveMonsters.Count;
    }

    private void CountReached()
    {
        Vector3 place = SimulatedPlace.Of(Transform).Position;
        for (int i = 0; i < monsters.Count; )
        {
            if (monsters[i].OrNone() is not { } monster || !IsHere(monster, place))
            {
                i++;
                continue;
            }
            monsters.RemoveAt(i);
            totalReachedCount++;
        }
    }

    private bool IsHere(FightableCharacter monster, Vector3 place) =>
        (monster.transform3D.position.ToVector3() - place).SqrMagnitude <= activeRadius * activeRadius;
}
