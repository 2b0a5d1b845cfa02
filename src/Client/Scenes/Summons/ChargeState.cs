/*
 * Runs one step of the chase per DoAction: it looks up the closest opponent anew, turns towards
 * it, then switches to the attack state within reach or walks on. Without an opponent it asks for
 * the idle state.
 */
using Lockstep;
using Lockstep.Math;

/// <summary>Goes to the nearest opponent and attacks it.</summary>
public class ChargeState : CharacterBaseState
{
    public string attackStateName = "Attack01";

    /// <summary>From here on it attacks.</summary>
    public LFloat reach = 1.7f;

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        FightableCharacter hunter = fightableCharacter!;
        FightableCharacter? prey = FactionManager.Instance.FindLOpponent(hunter, null, CharacterFindMode.Closest);
        if (prey == null)
        {
            hunter.ChangeToIdleState(force: false);
            return;
        }
        // Height counts here, though walking ignores it: 1 across and 1.5 up is about 1.8, beyond
        // a reach of 1.7.
        LVector3 way = prey.transform3D.position - hunter.transform3D.position;
        moveAgent!.RotateTowards(way, rotationSpeed);
        if (way.magnitude <= reach)
            hunter.ChangeStateByName(attackStateName);
        else
            Walk(hunter, way.ClearYAndNormalize());
    }

    /// <summary>Past whoever stands in the way.</summary>
    private void Walk(FightableCharacter hunter, LVector3 direction)
    {
        LVector3 step = direction * (hunter.GetAdjustedMoveSpeed(movementSpeed) * LockstepManager.DeltaTime);
        // Kept to compare after the move: if nothing changed, the same step is tried turned by 90
        // degrees.
        LVector3 place = hunter.transform3D.position;
        moveAgent!.Move(step);
        if (hunter.transform3D.position == place)
            moveAgent.Move(step.RotateByUp(90));
    }
}
