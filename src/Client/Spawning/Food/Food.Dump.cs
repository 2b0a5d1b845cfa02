/*
 * Writes a food's state as JSON or text. While dumpObjs is on, GetInTriggerPlayer passes each
 * player it examines to Record, and StateDump.Describe later prints the results through
 * DumpBuffer. Begin calls ForgetRecords, since pooled food would otherwise show values of its
 * previous life.
 */
using System.Text;
using Lockstep.Math;

// State that clients compare to find where their simulations differ. The search is recorded only for that.
public partial class Food
{
    private readonly List<LFloat> lastBonuses = [];
    private LFloat lastReach;
    private LFloat lastSqrDistance;

    private bool isPlayerDetected => flight.HasTarget || capture.IsTaken;

    public override void Dump(JsonObject s)
    {
        LVector3 position = transform3D.position;
        s["id"] = GetNetWorkID();
        s["pos.x"] = position.x;
        s["pos.y"] = position.y;
        s["pos.z"] = position.z;
    }

    public override void DumpBuffer(StringBuilder sb)
    {
        sb.Append($"id:{GetNetWorkID()} ");
        base.DumpBuffer(sb);
        string state = $"dRadius:{detectionRadius._val} isPlayerDetected:{isPlayerDetected} ";
        sb.Append($"{state}{state}minddd: {lastSqrDistance._val}resRadi:{lastReach._val} ");
        foreach (LFloat bonus in lastBonuses)
            sb.Append($"resRadiRes:{bonus._val} ");
        // The next dump lists only later searches, whereas lastReach and lastSqrDistance stay
        // until overwritten.
        lastBonuses.Clear();
        if (flight.Target is { } target)
            sb.Append($"pick:{target.SceneObject.Name} ");
    }

    private void Record(Player player, LFloat reach, LFloat sqrDistance)
    {
        // Overwritten per player, so the last one examined remains, not the nearest.
        lastSqrDistance = sqrDistance;
        lastReach = reach;
        lastBonuses.Add(player.GetAdjustedFoodPickRadius(LFloat.zero));
    }

    private void ForgetRecords()
    {
        lastSqrDistance = lastReach = LFloat.zero;
        lastBonuses.Clear();
    }
}
