using Engine;
using Lockstep.Math;

/// <summary>Holds when monsters have come to this place.</summary>
public class RbcMonsterReach : RoomBehaviorCondition
{
    public enum CheckType
    {
        /// <summary>As many as have appeared.</summary>
        AllSpawned,

        /// <summary>As many as live.</summary>
        AllAlive,
        Any,
    }

    private readonly List<IMonster> monsters = [];
    private CommandedSpawners monsterSpawners = null!;
    private Action<IMonster> join = null!;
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
        monsterSpawners.TakeNewMonsters(join);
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

    protected override void OnCreated()
    {
        join = Join;
        monsterSpawners = new(this, spawnerHandlers);
    }

    private void Join(IMonster monster)
    {
        monsters.Add(monster);
        totalMonstersCount++;
    }

    private void CountReached()
    {
        Vector3 place = SimulatedPlace.Of(Transform).Position;
        for (int i = 0; i < monsters.Count; )
        {
            Vector3 way = monsters[i].GetCharacter().transform3D.position.ToVector3() - place;
            if (way.SqrMagnitude > activeRadius * activeRadius)
            {
                i++;
                continue;
            }
            monsters.RemoveAt(i);
            totalReachedCount++;
        }
    }
}
