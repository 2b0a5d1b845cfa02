/*
 * Compares the animation's progress with a list of strikes and lets each land when its frame comes
 * up. Hit then turns every other fighter in reach towards the attacker, forces it into the hit
 * state and pauses both sides.
 */
using Lockstep;
using Lockstep.Math;

/// <summary>A move that hits all characters in reach, at certain frames.</summary>
public class StrikeState : CharacterBaseState
{
    private const string HitState = "Hit";

    public struct Strike
    {
        public int frame;
        public LFloat reach;

        /// <summary>How many simulated steps both figures pause.</summary>
        public int pause;
    }

    public Strike[] strikes = [];

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        foreach (Strike strike in strikes)
        {
            if (IsFrameJustMatched(strike.frame))
                Hit(strike);
        }
    }

    private void Hit(Strike strike)
    {
        LVector3 place = character!.transform3D.position;
        foreach (FightableCharacter victim in RoomStatic.GetFightableCharacters())
        {
            LVector3 way = victim.transform3D.position - place;
            // The direction doesn't matter, so those behind are hit too. A distance equal to the
            // reach still counts.
            if (victim == character || way.magnitude > strike.reach)
                continue;
            victim.moveAgent?.LookTo(-way);
            victim.fsm?.ChangeActiveStateByName(HitState, null);
            victim.PuaseFrame(strike.pause);
            // Inside the loop, so a strike that meets nobody doesn't pause the attacker.
            fightableCharacter?.PuaseFrame(strike.pause);
        }
    }
}
