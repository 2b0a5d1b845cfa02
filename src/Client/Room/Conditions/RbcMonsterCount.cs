/// <summary>Compares how many of the monsters live.</summary>
public class RbcMonsterCount : RoomBehaviorCondition
{
    private CommandedSpawners spawners = null!;

    /// <summary>The number of the living stands on the left.</summary>
    public CompareType compareType;
    public RoomCommandHandler?[] spawnerHandlers = [];
    public int monsterCount;

    public override bool Evaluate() => Compare(spawners.AliveCount, compareType, monsterCount);

    protected override void OnCreated() => spawners = new(this, spawnerHandlers);
}
