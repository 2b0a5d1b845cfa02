/// <summary>Finds a friend for a robot to go to.</summary>
public class RobotFindFriendTrigger : DistanceToTargetTrigger
{
    private RobotAI? robotAI;

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        targetType = TargetType.Friend;
        robotAI ??= machine.GetComponent<RobotAI>();
    }

    protected override void TrySetCharacterTarget()
    {
        // Only a FightableCharacter is kept. RobotFollowState reads it on Init when its targetType
        // is Friend, and clears it when that state ends.
        if (compareTarget is FightableCharacter friend)
            robotAI?.CurFriendTarget = friend;
        base.TrySetCharacterTarget();
    }
}
