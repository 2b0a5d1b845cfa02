/// <summary>Holds when the total value of the defeated monsters is high enough.</summary>
public class RbcBossValue : RoomBehaviorCondition
{
    public int bossValue;

    public override bool Evaluate() => RoomStatic.GetTotalBossValue() >= bossValue;
}
