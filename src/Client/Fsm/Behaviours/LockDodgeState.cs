using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// A dodge in the direction that the player steers, or backwards without one, facing the opponent. Its animations are
/// for forwards, backwards, left and right; its curve leads forwards.
/// </summary>
public class LockDodgeState : AttackStateEx
{
    private enum Side
    {
        Forwards,
        Backwards,
        Left,
        Right,
    }

    /// <summary>The direction of the dodge in the character's local space.</summary>
    private LVector3 way = LVector3.forward;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (player == null)
            return;
        DoFaceToTarget();
        way = FindWay(player);
        curAnimationIdx = CalcAnimIdx();
        ResetAiAnimState(machine, curAnimationIdx);
        SteerAnimator(player.InputManager.moveAxis);
    }

    protected override int CalcAnimIdx()
    {
        if (LMath.Abs(way.x) > LMath.Abs(way.z))
            return (int)(way.x < 0 ? Side.Left : Side.Right);
        return (int)(way.z < 0 ? Side.Backwards : Side.Forwards);
    }

    protected override LVector3 Lead(LVector3 curveWay) => LQuaternion.LookRotation(way) * curveWay;

    /// <summary>Passes the joystick's axes on to an animator that blends the clips itself.</summary>
    private void SteerAnimator(Vector2 axis)
    {
        foreach (AnimatorVariable variable in animatorValues)
        {
            if (variable.varType == AnimVarType.BlendY)
                variable.floatValue = axis == Vector2.Zero ? -1f : axis.y;
            else if (variable.varType == AnimVarType.BlendX)
                variable.floatValue = axis.x;
        }
    }

    /// <summary>The direction of the aim, else of the joystick, else backwards; in the player's local space.</summary>
    private static LVector3 FindWay(Player player)
    {
        InputManager inputs = player.InputManager;
        LVector3 wanted = inputs.CastDir;
        if (wanted == LVector3.zero && inputs.IsDirectionArrowDown())
            wanted = inputs.MoveDir;
        if (wanted == LVector3.zero)
            return LVector3.back;
        KvTransform place = player.transform3D;
        return new(LVector3.Dot(wanted, place.right), LFloat.zero, LVector3.Dot(wanted, place.forward));
    }
}
