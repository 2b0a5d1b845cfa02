using Engine;
using Lockstep.Math;

/// <summary>A flight along a curve, which is scaled to reach the target.</summary>
public class ProjectileCurveState : ProjectileState
{
    public enum CurveTarget
    {
        None,
        AttackTarget,
        AttackTargetInitPos,
    }

    /// <summary>The id of the curve in the projectile's <see cref="AnimCurveManager"/>.</summary>
    public string curveID = "";
    public CurveTarget curveTarget;

    /// <summary>The factor on the curve's length if there is no target to reach.</summary>
    public LFloat lengthScale = LFloat.one;
    public LFloat heightScale = LFloat.one;

    /// <summary>The curve's height is scaled like its length.</summary>
    public bool autoHeightScale;

    /// <summary>The duration is calculated from the curve's length and the state's speed.</summary>
    public bool calculateDurationBySpeed;

    /// <summary>The curve ends at the height of the target.</summary>
    public bool autoOffset = true;

    /// <summary>The offset from the target at which the curve ends, unless <see cref="autoOffset"/> is set.</summary>
    public LVector3 offset;

    // The range of a random distance from the target, at which the curve ends.
    public LFloat offsetRadiusMin;
    public LFloat offsetRadiusMax;

    public AnimCurveManager? curveMgr { get; private set; }
    public LVector3 curveScale { get; private set; } = LVector3.one;

    /// <summary>The whole offset, which is added in parts over the flight.</summary>
    public LVector3 offsetToTarget { get; private set; }

    /// <summary>The target that is used: none if the one that was set is missing.</summary>
    public CurveTarget actualTarget { get; private set; }

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (projController == null)
            return;
        curveMgr = curveMgr.OrNone() ?? machine.Need<AnimCurveManager>(this);
        if (curveMgr == null)
            return;
        actualTarget = curveTarget switch
        {
            CurveTarget.AttackTarget when !Targeting.IsValid(Target) => CurveTarget.None,
            CurveTarget.AttackTargetInitPos when projController.targetInitPos == Targeting.Nowhere => CurveTarget.None,
            _ => curveTarget,
        };
        LVector3 way = FindGoal() - Place.position;
        offsetToTarget = autoOffset ? LVector3.up * way.y : offset;
        LFloat aside = SimulationRandom.Range(offsetRadiusMin, offsetRadiusMax);
        if (aside != LFloat.zero)
            offsetToTarget += MathHelper.LRandomForward() * aside;
        Stretch(way.ClearY());
        if (calculateDurationBySpeed && speed > LFloat.zero)
            duration = curveScale.z / speed;
    }

    public override bool PreAction(Vantrels machine) =>
        base.PreAction(machine) && (actualTarget != CurveTarget.AttackTarget || Targeting.IsValid(Target));

    /// <summary>The first tick adds nothing of the offset, so that the projectile ends a little short of it.</summary>
    protected override void Move(Vantrels machine)
    {
        if (!curveMgr.IsAlive())
            return;
        LFloat time = stateTime / duration;
        LFloat prevTime = prevStateTime / duration;
        if (prevTime >= LFloat.zero)
            Place.position += offsetToTarget * (time - prevTime);
        if (curveMgr.GetDeltaMoveByNormalizedTime(curveID, prevTime, time, out LVector3 step))
            Place.position += Place.rotation * (step * curveScale);
    }

    private LVector3 FindGoal() =>
        actualTarget switch
        {
            CurveTarget.AttackTarget => Target!.transform3D.position,
            CurveTarget.AttackTargetInitPos => projController!.targetInitPos,
            _ => Owner.transform3D.position,
        };

    private void Stretch(LVector3 way)
    {
        if (actualTarget == CurveTarget.None)
        {
            curveScale = new(lengthScale, heightScale, lengthScale);
            return;
        }
        LFloat length = way.magnitude;
        if (way != LVector3.zero)
            Place.LookRotation(way);
        curveScale = new(length, autoHeightScale ? length : heightScale, length);
    }
}
