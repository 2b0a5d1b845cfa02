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

    /// <summary>Monsters that haven't been here, with their lives: a reused one has a new life.</summary>
    private readonly List<(FightableCharacter Monster, int Life)> monsters = [];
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
        FightableCharacter character = monster.GetCharacter();
        monsters.Add((character, character.SceneObject.Life));
        totalMonstersCount++;
    }

    private void CountReached()
    {
        Vector3 place = SimulatedPlace.Of(Transform).Position;
        for (int i = 0; i < monsters.Count; )
        {
            (FightableCharacter monster, int life) = monsters[i];
            Vector3 way = monster.transform3D.position.ToVector3() - place;
            if (monster.SceneObject.Life != life || way.SqrMagnitude > activeRadius * activeRadius)
            {
                i++;
                continue;
            }
            monsters.RemoveAt(i);
            totalReachedCount++;
        }
    }
}
