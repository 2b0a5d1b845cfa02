using Engine;
using Lockstep;

/// <summary>A quiet place to try moves. One player is here, and takes another weapon with a key of the battle.</summary>
public class TrainingRoom : SoloRoom
{
    private const BattleKeyType NextWeapon = BattleKeyType.PropSkill;

    public WeaponRack? rack;

    private bool wasAsked;

    public override void OnFixedUpdate()
    {
        bool isAsked = Inputs.IsBattleKeyDown(NextWeapon);
        if (isAsked && !wasAsked)
            rack?.TakeNext();
        wasAsked = isAsked;
    }

    protected override void OnStart()
    {
        SonantBankLoader.LoadBanks();
        rack?.TakeNext();
        Stage.Begin(this);
    }
}
