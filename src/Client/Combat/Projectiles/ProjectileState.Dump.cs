/*
 * Writes the flight's values on top of the base state's, once as JSON fields and once as text,
 * using raw numbers so that rounding can't hide a difference.
 */
using System.Text;
using Lockstep;
using Lockstep.Math;

// The values that clients compare to find where their simulations diverged.
public partial class ProjectileState
{
    /// <summary>
    /// One tick's step straight ahead at the current speed, whatever the move mode; an attached
    /// projectile doesn't really move by it.
    /// </summary>
    private LVector3 moveLen => Place.forward * finalSpeed * LockstepManager.DeltaTime;

    public override void Dump(JsonObject j)
    {
        base.Dump(j);
        if (projController == null)
            return;
        LVector3 step = moveLen;
        j["finalSpeed"] = finalSpeed.RawValue;
        (j["moveLenX"], j["moveLenY"], j["moveLenZ"]) = (step._x, step._y, step._z);
    }

    public override void DumpBuffer(StringBuilder sb)
    {
        base.DumpBuffer(sb);
        if (projController == null)
            return;
        Add(sb, "porjectpos", initOldPos);
        Add(sb, "tarInitPos", projController.targetInitPos);
        // Left out without a valid target, so clients that disagree on its validity differ here
        // too.
        if (Targeting.IsValid(Target))
            Add(sb, "tarPos", Target!.transform3D.position);
        Add(sb, "actualOffset", actualOffset);
        Add(sb, "initDir", initDir);
        Add(sb, "forward", Place.forward);
        Add(sb, "moveLen", moveLen);
        sb.Append($"finalSpeed:{finalSpeed.RawValue} stateTime:{stateTime.RawValue} ");
    }

    private static void Add(StringBuilder sb, string title, LVector3 value) =>
        sb.Append($"{title}:({value._x},{value._y},{value._z}) ");
}
