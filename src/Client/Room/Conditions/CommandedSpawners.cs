using Engine;

/// <summary>The spawners that commands got, for conditions that ask about their monsters.</summary>
internal sealed class CommandedSpawners
{
    private readonly RoomCommandHandler?[] handlers;
    private int asked;

    /// <param name="onAdded">Hears of each spawner, once it has begun its work.</param>
    public CommandedSpawners(
        RoomBehaviorCondition owner,
        RoomCommandHandler?[] handlers,
        Action<MonsterSpawner>? onAdded = null
    )
    {
        this.handlers = handlers;
        foreach (RoomCommandHandler? handler in handlers)
        {
            if (handler == null)
                Log.Warning($"[Command] null handler of {owner.GetType().Name}: {owner.SceneObject.Name}");
            else
                handler.onImplementerCreated += Add;
        }

        void Add(IRoomCommandImplementer? implementer)
        {
            Answers++;
            if (implementer is not MonsterSpawner spawner)
                return;
            All.Add(spawner);
            onAdded?.Invoke(spawner);
        }
    }

    public List<MonsterSpawner> All { get; } = [];

    /// <summary>Answers to the commands, also those that brought no monsters.</summary>
    public int Answers { get; private set; }

    public int AliveCount
    {
        get
        {
            int count = 0;
            foreach (MonsterSpawner spawner in All)
                count += spawner.aliveMonsters.Count;
            return count;
        }
    }

    /// <summary>Every command has brought its monsters, and none is left.</summary>
    public bool IsAllDead => All.Count >= handlers.Length && All.TrueForAll(static spawner => spawner.IsAllDead());

    /// <summary>Every command was answered, and all the monsters are there.</summary>
    public bool IsAllSpawned =>
        Answers >= handlers.Length
        && All.TrueForAll(static spawner => !spawner.IsAlive() || spawner.IsSpawnCompleted());

    /// <summary>Gives each monster once, as soon as all of its group are there.</summary>
    public void TakeNewMonsters(Action<IMonster> take)
    {
        while (asked < All.Count && (!All[asked].IsAlive() || All[asked].IsSpawnCompleted()))
            All[asked++].aliveMonsters.ForEach(take);
    }

    public void Clear()
    {
        All.Clear();
        Answers = asked = 0;
    }
}
