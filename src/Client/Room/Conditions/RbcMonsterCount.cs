/// <summary>Compares the number of living monsters.</summary>
public class RbcMonsterCount : RoomBehaviorCondition
{
    private CommandedSpawners spawners = null!;

    /// <summary>The number of living monsters is the left operand.</summary>
    public CompareType compareType;
    public RoomCommandHandler?[] spawnerHandlers = [];
    public int monsterCount;

    public override bool Evaluate() => Compare(spawners.AliveCount, compareType, monsterCount);

    protected override void OnCreated() => spawners = new(this, spawnerHandlers);
}
