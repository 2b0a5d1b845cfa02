using Engine;

/// <summary>The spawners created by commands, for conditions about their monsters.</summary>
internal sealed class CommandedSpawners
{
    private readonly RoomCommandHandler?[] handlers;

    /// <param name="onAdded">Called for each spawner, when its monsters have just appeared.</param>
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

    /// <summary>The number of answered commands, including those without monsters.</summary>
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

    /// <summary>Whether every command has spawned monsters and all of them are dead.</summary>
    public bool IsAllDead => All.Count >= handlers.Length && All.TrueForAll(static spawner => spawner.IsAllDead());

    /// <summary>Whether every command was answered and all its monsters have appeared.</summary>
    public bool IsAllSpawned =>
        Answers >= handlers.Length
        && All.TrueForAll(static spawner => !spawner.IsAlive() || spawner.IsSpawnCompleted());

    public void Clear()
    {
        All.Clear();
        Answers = 0;
    }
}
