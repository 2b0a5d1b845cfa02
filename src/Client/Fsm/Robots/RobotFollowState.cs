/*
 * Picks a target on Init and walks to it in DoAction. GetMoveTarget takes the food or friend that
 * a trigger left in RobotAI, takes the locked opponent, or searches for grass itself. PreAction
 * refuses without an active target, and the end of the state clears the food and friend in
 * RobotAI.
 */
using System.Text;
using Engine;
using Lockstep.Collision;

/// <summary>A robot walks to its food, friend, opponent or the nearest grass.</summary>
public class RobotFollowState : WalkingState
{
    public enum TargetType
    {
        Food,

        /// <summary>The nearest grass to hide in.</summary>
        Grass,
        Opponent,
        Friend,
    }

    private RobotAI? robotAI;
    /// <summary>
    /// Stays set after the state ends, since a search for grass that finds nothing falls back on
    /// it.
    /// </summary>
    private Remembered<KvTransform> chosen;

    public TargetType targetType;

    private KvTransform? moveTarget => chosen.OrNone();

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        robotAI ??= machine.Need<RobotAI>(this);
        // Depends on targetType, so a subclass that sets it, such as RobotFollowRuneState, must do
        // so before it calls this Init.
        if (robotAI != null)
            chosen = GetMoveTarget(param);
    }

    public override bool PreAction(Vantrels machine) =>
        base.PreAction(machine)
        && robotAI is { IsDestroyed: false, Enabled: true }
        && moveTarget is { Enabled: true, SceneObject.ActiveInHierarchy: true };

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        // The position is read anew on each call, so the walk follows a target that moves.
        if (moveTarget is { } followed)
            WalkTo(followed.position);
    }

    public override void StateEnded(Vantrels machine)
    {
        // Releases the food for other robots, whatever the targetType is.
        robotAI?.OnRobotFollowStateEnd();
        base.StateEnded(machine);
    }

    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        // Otherwise a search for grass after the next spawn could fall back on this target.
        chosen = null;
    }

    public override void Dump(JsonObject j)
    {
        base.Dump(j);
        if (moveTarget == null)
            return;
        j["targetType"] = $"{targetType}";
        j["moveTarget.x"] = moveTarget.position._x;
        j["moveTarget.z"] = moveTarget.position._z;
    }

    public override void DumpBuffer(StringBuilder sb)
    {
        base.DumpBuffer(sb);
        if (moveTarget != null)
            sb.Append($"ty:{targetType} tpos:{moveTarget.position._x},{moveTarget.position._z} ");
    }

    /// <summary>The target to walk to. If no other grass is found, the previous target stays.</summary>
    protected virtual KvTransform? GetMoveTarget(InitParam? param) =>
        targetType switch
        {
            TargetType.Food => robotAI!.CurFoodTarget.OrNone()?.transform3D,
            TargetType.Grass => RobotAIUtils.FindGrass(player)?.GetComponent<KvTransform>() ?? moveTarget,
            TargetType.Opponent => fightableCharacter?.lockedOpponent.OrNone()?.transform3D,
            TargetType.Friend => robotAI!.CurFriendTarget.OrNone()?.transform3D,
            _ => null,
        };
}
