/*
 * Each DoAction turns towards the closest opponent and, while the gap between the bodies exceeds
 * the reach, takes one simulated step. Go tries the straight way first and falls back on
 * sidesteps, using TryGo to learn whether the figure moved. The side and the detour counter carry
 * over between steps.
 */
using Lockstep;
using Lockstep.Math;

/// <summary>Runs straight at the nearest opponent, and around what stands in the way.</summary>
public class HuntState : CharacterBaseState
{
    // Degrees, and simulated steps.
    private const int Aside = 70;
    private const int LongestDetour = 12;

    private int side = 1;
    private int detour;

    /// <summary>So near, counted between the bodies, it stops.</summary>
    public LFloat reach = 1;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        detour = 0;
    }

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        if (moveAgent == null || FindLOpponent(null, CharacterFindMode.Closest) is not { } opponent)
            return;
        LVector3 way = (opponent.transform3D.position - character!.transform3D.position).ClearY();
        moveAgent.RotateTowards(way, rotationSpeed);
        if (way.magnitude > reach + opponent.bodyLRadius + character.bodyLRadius)
            Go(way.normalized * (GetRealTimeSpeed() * LockstepManager.DeltaTime));
    }

    /// <summary>
    /// A blocked straight step sets detour to 12 and sidesteps at once; the next calls count down
    /// to 0 and still sidestep, so 13 go aside before straight is tried again. A sidestep that
    /// fails too flips the side for the next call.
    /// </summary>
    private void Go(LVector3 step)
    {
        if (detour == 0 && TryGo(step))
            return;
        detour = detour == 0 ? LongestDetour : detour - 1;
        if (!TryGo(step.RotateByUp(side * Aside)))
            side = -side;
    }

    /// <summary>
    /// Moves and compares positions, so sliding a little along an obstacle counts as success.
    /// </summary>
    private bool TryGo(LVector3 step)
    {
        LVector3 before = character!.transform3D.position;
        moveAgent!.Move(step);
        return character.transform3D.position != before;
    }
}
