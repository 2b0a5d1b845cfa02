/*
 * Picks the closest opponent on entry, waits preTime, jumps once to a random distance from that
 * opponent and then waits postTime. PreAction drives all of this and returns false when the state
 * is over; teleportFinished tells the two waits apart. The opponent is chosen only in Init, so the
 * state gives up when it stops being valid.
 */
using Engine;
using Lockstep.Math;

/// <summary>Waits, appears somewhere around the nearest opponent, and waits again.</summary>
public class TeleportState : CharacterBaseState
{
    private Remembered<FightableCharacter> chosen;
    private bool teleportFinished;

    // Seconds before and after.
    public LFloat preTime;
    public LFloat postTime;

    public LFloat radiusToCenterMin = 1;
    public LFloat radiusToCenterMax = 2;

    public FightableCharacter? target
    {
        get => chosen.OrNone();
        private set => chosen = value;
    }

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        target = FindOpponent(float.MaxValue, CharacterFindMode.Closest);
        teleportFinished = false;
    }

    public override bool PreAction(Vantrels machine)
    {
        if (!base.PreAction(machine) || !Targeting.IsValid(target))
            return false;
        // Both waits are measured on the same clock: with 1 and 2 seconds, the jump comes at 1 and
        // the state ends at 3.
        if (teleportFinished)
            return stateTime < preTime + postTime;
        if (stateTime >= preTime)
            Teleport(target!);
        return true;
    }

    /// <summary>Jumps to a place near the opponent. Without room there the character stays where it is.</summary>
    private void Teleport(FightableCharacter opponent)
    {
        // Set before the search for room, so that a failed search uses up the jump too and isn't
        // repeated in the next step.
        teleportFinished = true;
        LFloat radius = SimulationRandom.Range(radiusToCenterMin, radiusToCenterMax);
        if (
            !KvCharacterMoveAgent.FindRoom(
                opponent.transform3D.position,
                radius,
                character!.bodyLRadius,
                out LVector3 place
            )
        )
            return;
        moveAgent?.TeleportSimple(place);
        moveAgent?.LookAt(opponent.transform3D);
    }
}
