/*
 * Starts the timer with a pause scaled by the monster's own factors; a machine without a Monster
 * gets the base timer unchanged.
 */
using Lockstep;
using Lockstep.Math;
using Vantrel;

/// <summary>Ends a monster's pause between two attacks.</summary>
public class AttackIdleTimerTrigger : TimerTrigger
{
    private Monster? monster;

    public override void Init(Vantrels machine)
    {
        monster ??= machine.GetComponent<Monster>();
        if (monster == null)
        {
            base.Init(machine);
            return;
        }
        LFloat rest = GetDuration();
        // A factor of 0 or less leaves the pause as it is, instead of cutting it to nothing.
        if (monster.attackIdleTimeFactor > 0f)
            rest *= monster.attackIdleTimeFactor;
        // Multiplies on top of the factor above: 2 with 0.5 and 0.5 gives 0.5.
        if (monster.ContainsStatus(CharacterStatusMask.Furious))
            rest *= monster.furyInfo.timeFactor;
        ResetTimer(LockstepManager.Time, rest);
    }
}
