/*
 * Chooses the closest opponent once, in Init, and turns towards that one in each DoAction, while
 * the parry rests on two status fields set on creation.
 */
using Engine;

/// <summary>Parries blows, and turns to the nearest opponent.</summary>
public class BlockState : CharacterBaseState
{
    private Remembered<FightableCharacter> target;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        target = FindOpponent(float.MaxValue, CharacterFindMode.Closest);
    }

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        // Checked each time because the opponent may disappear or become invalid meanwhile; no
        // other is sought until the next Init.
        if (target.OrNone() is { } opponent && Targeting.IsValid(opponent))
            moveAgent?.RotateTowards(opponent.transform3D, rotationSpeed);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        invincibleStatus = InvincibleStatusMask.ShieldParry;
        overrideInvincibleStatus = true;
    }
}
