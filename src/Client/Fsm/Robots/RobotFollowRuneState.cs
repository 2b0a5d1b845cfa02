/// <summary>A robot goes to the food or rune that it has found.</summary>
public class RobotFollowRuneState : RobotFollowState
{
    public override void Init(Vantrels machine, InitParam? param)
    {
        targetType = TargetType.Food;
        base.Init(machine, param);
    }
}
