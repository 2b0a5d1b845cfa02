/// <summary>Holds when the defeated monsters were worth enough.</summary>
public class RbcBossValue : RoomBehaviorCondition
{
    public int bossValue;

    public override bool Evaluate() => RoomStatic.GetTotalBossValue() >= bossValue;
}
