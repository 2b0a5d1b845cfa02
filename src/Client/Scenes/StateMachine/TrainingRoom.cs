using Engine;
using Lockstep;

/// <summary>A quiet place to try moves. One player is here, and takes another weapon with a key of the battle.</summary>
public class TrainingRoom : SoloRoom
{
    private const BattleKeyType NextWeapon = BattleKeyType.PropSkill;

    public WeaponRack? rack;

    private FightableCharacter[] fighters = [];
    private bool wasAsked;

    public override IReadOnlyList<GameplayObject> Fighters => fighters;

    public override void OnFixedUpdate()
    {
        bool isAsked = Inputs.IsBattleKeyDown(NextWeapon);
        if (isAsked && !wasAsked)
            rack?.TakeNext();
        wasAsked = isAsked;
    }

    protected override void OnStart()
    {
        SoundManager.LoadSounds(World);
        fighters =
        [
            .. World.FindAll<FightableCharacter>().OrderBy(fighter => fighter.SceneObject.Name, StringComparer.Ordinal),
        ];
        LockstepManager.Room = this;
        rack?.TakeNext();
        GetComponent<LockstepManager>()!.OnStageStart();
    }
}
