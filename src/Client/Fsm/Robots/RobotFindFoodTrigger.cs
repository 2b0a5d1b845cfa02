/// <summary>Finds food for a robot to go for.</summary>
public class RobotFindFoodTrigger : DistanceToTargetTrigger
{
    private RobotAI? robotAI;

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        targetType = TargetType.Food;
        robotAI ??= machine.GetComponent<RobotAI>();
    }

    protected override void TrySetCharacterTarget()
    {
        // The setter marks the food as taken, so that RobotAIUtils.FindFood skips it for other
        // robots, and releases the food chosen before.
        if (compareTarget is Food food)
            robotAI?.CurFoodTarget = food;
        base.TrySetCharacterTarget();
    }
}
