using Engine;
using Lockstep;

/// <summary>A room for trying out moves. A battle key changes the player's weapon.</summary>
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
