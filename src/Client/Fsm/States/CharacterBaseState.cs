using Engine;
using Lockstep.Math;

/// <summary>
/// The base of what characters do. Its timeline goes by the frames of the animation: windows of invincibility, commands,
/// actions, marks, and a way along a curve.
/// </summary>
public partial class CharacterBaseState : CooldownBaseState
{
    /// <summary>The only weapon slot that states use.</summary>
    protected const int WeaponSlot = 0;

    /// <summary>The authored speed, before anything adds to it.</summary>
    [NotData]
    public LFloat originMoveSpeed;

    /// <summary>Found on the first entry.</summary>
    [NotData]
    public Character? character { get; protected set; }

    /// <summary>The character, if it can fight.</summary>
    [NotData]
    public FightableCharacter? fightableCharacter { get; protected set; }

    /// <summary>The character, if it is a player's.</summary>
    [NotData]
    public Player? player { get; protected set; }

    public KvCharacterMoveAgent? moveAgent => character?.moveAgent;
    public KvCharacterMoveAgent? moveAgentKv => moveAgent;
    public StatusController? statusController => character?.statusController;

    // Whether a turn or a move in this state should be sent. It never is: clients exchange inputs, not positions.
    public virtual bool syncOnDirChange => false;
    public virtual bool syncOnPosChange => false;

    protected override bool logOnMissAnim => !character.IsAlive();

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (!character.IsAlive())
            character = machine.Need<Character>(this);
        if (character == null)
            return;
        curveMgr = curveMgr.OrNone() ?? machine.GetComponent<AnimCurveManager>();
        player = character as Player;
        fightableCharacter = character as FightableCharacter;

        OpenAndCloseWindows();
        if (disableShadow)
            character.EnableShadow(false);
        ChangeBaseFXs(changeBaseFXStatus.modeOnStart);
        movementSpeed = GetRealTimeSpeed();
        character.movementSpeed = movementSpeed;
        character.rotationSpeed = rotationSpeed;
        lastCurveDir = LVector3.zero;
        SpeakOnEntry(character);
        ReplaceColliders(character);
        if (faceAnimation.enabled)
            character.faceController.OrNone()?.Play(faceAnimation.animationIndex, playDefaultOnAnimEnd: false);
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && character.IsAlive();

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        ChangeResilience();
        OpenAndCloseWindows();
        MoveByCurve();
        Speak();
        SendCommands();
        RunGlobalActions();
    }

    public override void BeforeSwitchState(BaseState newState)
    {
        if (
            enableGlobalAction
            && newState != this
            && startGlobalAction.lifecycle == StartGlobalAction.Lifecycle.StopOnSwitchToNewState
        )
            character?.UnregisterStateGlobalAction(startGlobalAction.actionName);
    }

    public override void StateEnded(Vantrels machine)
    {
        if (character != null)
        {
            if (faceAnimation is { enabled: true, playDefaultAnimOnEnd: true })
                character.faceController.OrNone()?.Play();
            RestoreColliders(character);
            ChangeBaseFXs(changeBaseFXStatus.modeOnEnd);
            if (disableShadow)
                character.EnableShadow(true);
            CloseWindows();
            if (lookToCurveDirOnEnd && lastCurveDir != LVector3.zero)
                moveAgent?.LookTo(character.transform3D.TransformDirection(lastCurveDir));
        }
        base.StateEnded(machine);
    }

    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        lastCurveDir = LVector3.zero;
        characterColliderObjs.Clear();
    }

    /// <summary>The state's speed, with everything that makes the character faster or slower.</summary>
    public virtual LFloat GetRealTimeSpeed() =>
        fightableCharacter?.GetAdjustedMoveSpeed(originMoveSpeed) ?? originMoveSpeed;

    /// <summary>Finds an opponent by distances in floats.</summary>
    protected FightableCharacter? FindOpponent(
        float radius,
        CharacterFindMode mode,
        Predicate<FightableCharacter>? filter = null
    ) => FactionManager.Instance.FindOpponent(fightableCharacter, filter, radius, mode);

    /// <param name="radius">Null for any distance.</param>
    protected FightableCharacter? FindLOpponent(
        LFloat? radius,
        CharacterFindMode mode,
        Predicate<FightableCharacter>? filter = null
    ) => FactionManager.Instance.FindLOpponent(fightableCharacter, filter, radius, mode);

    protected override void OnCreated()
    {
        base.OnCreated();
        originMoveSpeed = movementSpeed;
    }
}
