/// <summary>Holds when enough of the monsters have died.</summary>
public class RbcMonsterDeath : RoomBehaviorCondition
{
    public enum CheckMode
    {
        DeathCount,
        AllDead,
    }

    private CommandedSpawners spawners = null!;
    private int currentDeathCount;

    public CheckMode checkMode;
    public int deathCount;
    public RoomCommandHandler?[] spawnerHandlers = [];

    public override void Clear()
    {
        spawners.Clear();
        currentDeathCount = 0;
    }

    public override bool Evaluate() =>
        checkMode == CheckMode.DeathCount ? currentDeathCount >= deathCount : spawners.IsAllDead;

    protected override void OnCreated() =>
        spawners = new(this, spawnerHandlers, spawner => spawner.onMonsterDead += () => currentDeathCount++);
}
