using Engine;

/// <summary>Holds once each time that something happens to one of the monsters that commands brought.</summary>
public abstract class MonsterEventCondition : RoomBehaviorCondition
{
    private CommandedSpawners spawners = null!;
    private Action<IMonster> join = null!;
    private bool triggered;
    private int triggeredTimes;

    /// <summary>Counts only while somebody asks.</summary>
    private float passedTime;

    public RoomCommandHandler?[] spawnerHandlers = [];

    /// <summary>One more than so many count in a run of the behaviour; 0 for any number.</summary>
    public int maxTriggerTimes;

    /// <summary>Seconds after each time in which nothing counts.</summary>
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
        spawners.TakeNewMonsters(join);
        passedTime += Clock.FixedDelta;
        bool held = triggered;
        triggered = false;
        return held;
    }

    protected override void OnCreated()
    {
        join = monster => Follow(monster.GetCharacter());
        spawners = new(this, spawnerHandlers);
        passedTime = IsReadyAtStart ? Cooldown : 0f;
    }

    /// <summary>
    /// Listens to a monster. Its callbacks outlive it in the pool: what happens after <paramref name="life"/> is another
    /// one's.
    /// </summary>
    protected abstract void Listen(FightableCharacter monster, int life);

    protected void OnTriggered()
    {
        if (triggered || passedTime < Cooldown || maxTriggerTimes != 0 && triggeredTimes > maxTriggerTimes)
            return;
        triggeredTimes++;
        triggered = true;
        passedTime = 0f;
    }

    private void Follow(FightableCharacter monster) => Listen(monster, monster.SceneObject.Life);
}
