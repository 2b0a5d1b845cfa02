using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// A leap to wherever the player steers, and backwards without that, with the opponent kept in view. Its animations lead
/// forwards, backwards, to the left and to the right; its curve leads forwards.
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

    /// <summary>Which way to dodge, as the character sees it.</summary>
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

    /// <summary>An animator that blends its clips hears of the joystick itself.</summary>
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

    /// <summary>An aimed dodge leads where it was aimed, whatever way the player runs.</summary>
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
