/*
 * Registers itself as the simulation's room and starts the stage, then changes the weapon in
 * OnFixedUpdate when the key goes down.
 */
using Engine;
using Lockstep;

/// <summary>A quiet place to try moves. One player is here, and takes another weapon with a key of the battle.</summary>
public class TrainingRoom : Component, ISimulatedRoom
{
    private const string SoundBank = "Game";
    private const BattleKeyType NextWeapon = BattleKeyType.PropSkill;

    public WeaponRack? rack;

    /// <summary>
    /// The key's state in the previous update, so that holding it counts once: down, down, up, down
    /// gives two changes.
    /// </summary>
    private bool wasAsked;

    public int SelfPlayerID => 1;
    public IReadOnlyList<GameplayObject> Fighters { get; private set; } = [];
    public InputManager Inputs { get; } = new();

    public int GetRealPlayerCount() => 1;

    public InputManager GetInputManager(int playerID) => Inputs;

    public void OnFixedUpdate()
    {
        bool isAsked = Inputs.IsBattleKeyDown(NextWeapon);
        if (isAsked && !wasAsked)
            rack?.TakeNext();
        wasAsked = isAsked;
    }

    protected override void OnStart()
    {
        if (!World.Audio.HasBank(SoundBank) && World.Assets.Find<TextAsset>(SoundBank) is { } sounds)
            World.Audio.LoadBank(SoundBank, sounds.Bytes);
        // Ordinal sorting by name keeps the order independent of the search and the culture,
        // provided that names differ.
        Fighters =
        [
            .. World.FindAll<FightableCharacter>().OrderBy(fighter => fighter.SceneObject.Name, StringComparer.Ordinal),
        ];
        LockstepManager.Room = this;
        rack?.TakeNext();
        // Needs a LockstepManager among this object's components; without one the call throws.
        GetComponent<LockstepManager>()!.OnStageStart();
    }
}
