/*
 * Connects a creature's scene object with its simulated character, the camera and its tips. Init
 * supplies the IDs, which events are later compared with. A tap, through Execute, or a click on
 * the level-up tip leads to OnClickCreature, which announces the creature, sends the camera there,
 * shows the selection and stops the state machine; ON_CANCEL_CREATURE_CLICKED starts it again.
 * Other events make the creature cheer or switch the effect that Init loads.
 */
using System.Globalization;
using Engine;
using KvPackSystem;
using Lockstep.Math;

/// <summary>
/// A creature in the player's land. A tap moves the camera to it and stops the creature until the selection is
/// cancelled.
/// </summary>
public class ClickableCreature : UIClickableCollider
{
    private const float FlightTime = 0.4f;
    private const float FlightEnd = 25f;
    private const string CheerState = "Win";

    private readonly GameMainCamera.FreeMoveInfo freeMoveInfo = new();

    /// <summary>The offset from the creature to the point that the camera looks at.</summary>
    public Vector3 offest = new(0f, 0f, 2f);

    /// <summary>Turns the camera to face the creature.</summary>
    public bool enableRotate;

    private Character? character;
    private SceneObject? selectEffect;
    private SceneObject? levelUpEffect;

    [NotData]
    public int creatureID { get; private set; }

    [NotData]
    public int treeID { get; private set; }

    /// <summary>Binds the object to a creature and sets its position in the simulation.</summary>
    /// <param name="levelUpTipFxInLand">The effect for a creature that can level up; empty for none.</param>
    public void Init(int treeID, int creatureID, string levelUpTipFxInLand)
    {
        // The IDs must be set before Place, which registers the tips under them.
        this.treeID = treeID;
        this.creatureID = creatureID;
        character = GetComponent<Character>();
        if (character != null)
            Place(character);
        GetComponent<KvCharacterMoveAgent>()?.DoInit();
        if (!string.IsNullOrEmpty(levelUpTipFxInLand))
            ResourceManager.Instance.LoadEffect(levelUpTipFxInLand, HangLevelUpEffect);
    }

    /// <summary>
    /// Replaces the base behavior entirely: the calls set in data, onClick and
    /// ON_3D_COLLIDER_CLICKED don't run for a creature.
    /// </summary>
    public override void Execute() => OnClickCreature("");

    protected override void OnCreated()
    {
        character = GetComponent<Character>();
        selectEffect = SceneObject.FindDescendant("SelectEffect");
        selectEffect?.SetActive(false);
        this.Listen<string>(MessengerEvents.ON_CLICK_CREATURE_LEVELUP_UI, OnClickCreature);
        this.Listen<string>(MessengerEvents.ON_CANCEL_CREATURE_CLICKED, OnCancleClick);
        this.Listen<string>(MessengerEvents.ON_CREATURE_LEVEL_UP, OnCreatureLevelUp);
        this.Listen<string, bool>(MessengerEvents.ON_ENABLE_LEVELUPTIP, OnEnableLevelUpTip);
    }

    /// <param name="toCreatureID">Empty for this one.</param>
    private void OnClickCreature(string toCreatureID)
    {
        // The empty text is tested first, since IsMeant would log a warning for it.
        if (toCreatureID != "" && !IsMeant(toCreatureID))
            return;
        Messenger.Broadcast(MessengerEvents.ON_CREATURE_CLICKED, creatureID);
        FlyThere();
        selectEffect?.SetActive(true);
        if (character.OrNone()?.fsm is not { } machine)
            return;
        // Returns to the initial state while the machine is still on, so that the creature isn't
        // stopped in the middle of another state.
        machine.ChangeActiveState(machine.initialState, null);
        machine.SetActive(false);
    }

    private void OnCancleClick(string id)
    {
        if (!IsMeant(id))
            return;
        selectEffect?.SetActive(false);
        character.OrNone()?.fsm?.SetActive(true);
    }

    private void OnCreatureLevelUp(string id)
    {
        if (IsMeant(id))
            character.OrNone()?.fsm?.ChangeActiveStateByName(CheerState, null);
    }

    private void OnEnableLevelUpTip(string id, bool enable)
    {
        if (IsMeant(id))
            levelUpEffect.OrNone()?.SetActive(enable);
    }

    /// <summary>
    /// Each creature receives the events for all of them, so this picks out its own: "7" matches
    /// only creatureID 7. Text that is no number is logged and matches none.
    /// </summary>
    private bool IsMeant(string id)
    {
        if (int.TryParse(id, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number))
            return number == creatureID;
        Log.Warning($"{this}: [{id}] is no creature's number");
        return false;
    }

    private void FlyThere()
    {
        GameMainCamera camera = GameMainCamera.Instance;
        // The offset is along the world's axes and doesn't turn with the creature. For a creature
        // at (10, 0, 5) and the default offset, the target is (10, 0, 7) with enableRotate and
        // (10, 0, 3) without.
        freeMoveInfo.targetPos = enableRotate ? Transform.Position + offest : Transform.Position - offest;
        // The camera is turned toward the opposite of the creature's forward direction, so it
        // looks at its front. The identity leaves the camera's rotation as it is.
        freeMoveInfo.incrementRot = enableRotate ? camera.GetFromToRotation(-Transform.Forward) : Quaternion.Identity;
        freeMoveInfo.moveDuration = FlightTime;
        freeMoveInfo.toTargetFixDis = FlightEnd;
        camera.FreeMoveToTarget(freeMoveInfo, LookAtCamera);
    }

    private void LookAtCamera()
    {
        Vector3 center = GameMainCamera.Instance.GetSccreenCenter();
        // A zero center is taken as no result, and the creature then keeps its direction.
        if (character.IsAlive() && center != Vector3.Zero)
            character.transform3D.LookAt(center.ClearY().ToLVector3());
    }

    /// <summary>
    /// Copies the scene's position and rotation into the simulation's own number types, then hands
    /// the tips their pivots on the character.
    /// </summary>
    private void Place(Character character)
    {
        character.transform3D.position = Transform.Position.ToLVector3();
        character.transform3D.rotation = Transform.Rotation.ToLQuaternion();
        // Read back from the simulation, so that both positions hold the same converted value.
        character.initialPosition = character.transform3D.position;
        CreatureLandUI.Instance?.InitCreatureTipsUI(
            treeID,
            creatureID,
            character.GetFloatingPivot("CreatureLevelUpTipPivot"),
            character.GetFloatingPivot("CreatureHangUpTipPivot"),
            character.GetFloatingPivot("TutorialCreaturePivot")
        );
    }

    private void HangLevelUpEffect(SceneObject? template)
    {
        // This runs as a callback of the loading, by which time the creature may be destroyed or
        // the effect may be missing.
        if (IsDestroyed || !template.IsAlive())
            return;
        levelUpEffect = template.Copy(Transform);
        // Stays hidden until ON_ENABLE_LEVELUPTIP names this creature.
        levelUpEffect.SetActive(false);
        levelUpEffect.Transform.LocalPosition = Vector3.Zero;
        levelUpEffect.Transform.LocalRotation = Quaternion.Identity;
    }
}
