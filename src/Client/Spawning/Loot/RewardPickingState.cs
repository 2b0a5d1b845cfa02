/*
 * PreAction searches for a target, and the base clock runs only while there is none. Once found,
 * the target is kept while it exists, and each step moves the reward closer until it is near
 * enough to be picked, which ends the state. Finding a target turns gravity and the collider off,
 * and StateEnded turns both on again.
 */
using Engine;
using Lockstep.Math;

/// <summary>
/// The reward looks for the player, then flies there, accelerating. If it finds none, the state ends after its
/// duration; a trigger should then lead to it again.
/// </summary>
public class RewardPickingState : RewardBaseState
{
    private static readonly LFloat Nearest = 0.8f;
    private static readonly LFloat Farthest = 1.2f;

    private Vector3 heightOffset;
    private float sqrPickingThreshold;
    private Remembered<Transform> pickingTarget;
    private float moveTime;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        heightOffset = Vector3.Up * PictureChance.Range(Nearest, Farthest).ToFloat();
        // Squared here to be compared with a squared distance: 0.8 to 1.2 becomes 0.64 to 1.44.
        sqrPickingThreshold = LMath.Sqr(PictureChance.Range(Nearest, Farthest)).ToFloat();
        pickingTarget = null;
        moveTime = 0f;
    }

    public override bool PreAction(Vantrels machine)
    {
        if (DetectPickingTarget() is not { } target)
            return base.PreAction(machine);
        moveTime += Clock.FixedDelta;
        Move(target);
        // Height is ignored, since the reward aims at a point above the target's position.
        if ((target.Position - reward!.Transform.Position).ClearY().SqrMagnitude >= sqrPickingThreshold)
            return true;
        reward.OnPicked();
        return false;
    }

    public override void StateEnded(Vantrels machine)
    {
        base.StateEnded(machine);
        reward?.EnableCollider(true);
        reward?.moveAgent?.EnableGravity(true);
    }

    private Transform? DetectPickingTarget()
    {
        if (pickingTarget.OrNone() is { } chosen)
            return chosen;
        if (reward?.GetPickingTarget()?.Transform is not { } found)
            return null;
        pickingTarget = found;
        reward!.moveAgent?.EnableGravity(false);
        reward.EnableCollider(false);
        return found;
    }

    private void Move(Transform target)
    {
        GameGlobalSettings.RewardOptions options = GameGlobalSettings.RewardOptions.Current;
        Vector3 direction = (target.Position + heightOffset - reward!.Transform.Position).Normalized;
        // With a flySpeed of 5 and a flyAceleration of 10, the speed is 10 after half a second.
        float speed = (options.flySpeed + options.flyAceleration * (LFloat)moveTime).ToFloat();
        reward.moveAgent?.Move(direction * speed * Clock.FixedDelta);
    }
}
