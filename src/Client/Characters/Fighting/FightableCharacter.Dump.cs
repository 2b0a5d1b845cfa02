/*
 * Writes the fighter's state in two forms, as JSON through Dump and as one line of text through
 * DumpBuffer, each after the base class has added its own part. Writing is not free of side
 * effects: both set lockOppTimes back to zero, and DumpBuffer also empties attackerName. The push
 * values stay until they are overwritten or ForgetLastFight clears them.
 */
using System.Text;
using Engine;
using Lockstep.Math;

// The values that clients compare to find where their simulations diverged.
public partial class FightableCharacter
{
    // The last push.

    [NotData]
    public string attackerName { get; set; } = "";

    [NotData]
    public LVector3 flinchDirection { get; set; }

    [NotData]
    public LFloat attackFlinch { get; set; }

    [NotData]
    public LVector3 flinchMoveTo { get; set; }

    [NotData]
    public LFloat flinch { get; set; }

    public override void Dump(JsonObject s)
    {
        base.Dump(s);
        s["curHP"] = curHP;
        s["maxHP"] = maxHP;
        s["attack"] = attack;
        s["defence"] = defence;
        s["lockOppTimes"] = lockOppTimes;
        // The count covers the time since the last dump of either form, so a second dump right
        // after this one shows 0.
        lockOppTimes = 0;
    }

    public override void DumpBuffer(StringBuilder sb)
    {
        sb.Append($"id:{networkID} ");
        base.DumpBuffer(sb);
        sb.Append($"curHP:{curHP} maxHP:{maxHP} attack:{attack} defence:{defence} ");
        // With a base radius of zero, only what is added to the radius shows.
        sb.Append($"foodRadius:{GetAdjustedFoodPickRadius(LFloat.zero)} ");
        sb.Append($"atkerName: {attackerName} ");
        attackerName = "";
        // Without a push the details are left out, which keeps the text short.
        if (flinch != LFloat.zero)
            DumpFlinch(sb);
        sb.Append($"locks:{lockOppTimes} lcok:{NameOfLockedOpponent()} ");
        lockOppTimes = 0;
        moveAgent?.DumpBuffer(sb);
        statusController?.DumpBuffer(sb);
    }

    private void DumpFlinch(StringBuilder sb)
    {
        // Writes the raw fields of the fixed-point numbers, so that no formatting can hide a small
        // difference.
        sb.Append($"flinch: {flinch._val} atkFlinch: {attackFlinch._val} ");
        sb.Append($"fMoveTo:({flinchMoveTo._x},{flinchMoveTo._y},{flinchMoveTo._z}) ");
        sb.Append($"fDir:({flinchDirection._x},{flinchDirection._y},{flinchDirection._z}) ");
    }

    /// <summary>The name without the suffix that the engine gives to copies.</summary>
    private string NameOfLockedOpponent() =>
        lockedOpponent.IsAlive()
            ? $"{lockedOpponent.SceneObject.Name.Split('(')[0]}{lockedOpponent.networkID}"
            : "false";

    /// <summary>Clears the values of the previous life.</summary>
    private void ForgetLastFight()
    {
        // Otherwise the first dump of the new life would still report the old push and locks.
        attackerName = "";
        flinchDirection = flinchMoveTo = LVector3.zero;
        attackFlinch = flinch = LFloat.zero;
        lockOppTimes = 0;
        lockedOpponent = null;
    }
}
