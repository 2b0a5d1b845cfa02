using Engine;

/// <summary>Holds once for each event of one kind, such as a hit, that happens to the spawned monsters.</summary>
public abstract class MonsterEventCondition : RoomBehaviorCondition
{
    private bool triggered;
    private int triggeredTimes;

    /// <summary>The seconds since the last event. Only advances when the condition is evaluated.</summary>
    private float passedTime;

    public RoomCommandHandler?[] spawnerHandlers = [];

    /// <summary>In one run of the behaviour, one event more than this number counts; 0 for no limit.</summary>
    public int maxTriggerTimes;

    /// <summary>Seconds after each event in which further ones are ignored.</summary>
    protected abstract float Cooldown { get; }

    protected abstract bool IsReadyAtStart { get; }

    public override void Clear()
    {
        triggered = false;
        triggeredTimes = 0;
        passedTime = 0f;
    }

    public override bool Evaluate()
    {
        passedTime += Clock.FixedDelta;
        bool held = triggered;
        triggered = false;
        return held;
    }

    protected override void OnCreated()
    {
        _ = new CommandedSpawners(this, spawnerHandlers, Join);
        passedTime = IsReadyAtStart ? Cooldown : 0f;
    }

    /// <summary>
    /// Subscribes to a monster's events. The subscription survives the monster's return to its pool: ignore events of
    /// later lives.
    /// </summary>
    protected abstract void Listen(FightableCharacter monster);

    private void Join(MonsterSpawner spawner) =>
        spawner.aliveMonsters.ForEach(monster => Listen(monster.GetCharacter()));

    protected void OnTriggered()
    {
        if (triggered || passedTime < Cooldown || maxTriggerTimes != 0 && triggeredTimes > maxTriggerTimes)
            return;
        triggeredTimes++;
        triggered = true;
        passedTime = 0f;
    }
}
