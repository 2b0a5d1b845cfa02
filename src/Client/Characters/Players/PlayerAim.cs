using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Where a player turns to before and in its attacks.</summary>
public sealed class PlayerAim(Player player)
{
    public void LookAtTarget(PreAttackContext context) { }

    public bool TryLockTarget(PreAttackContext context) => false;

    public void OnFreeMove(LFloat moveSpeed, bool faceToMoveDir) { }

    /// <summary>Near enough to the move direction.</summary>
    public bool IsInLockingDegree(KvTransform target)
    {
        LVector3 way = target.position - player.transform3D.position;
        return way == LVector3.zero
            || LVector3.Dot(way.normalized, player.InputManager.MoveDir)
                >= MathHelper.CosDegree(player.lockingDegreeThreshold);
    }
}
