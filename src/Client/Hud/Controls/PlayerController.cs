using Engine;
using Korvane;

/// <summary>The controls of the player on this machine: three joysticks, which tell it that they are there, and the camera's.</summary>
public class PlayerController : Component
{
    public static PlayerController? Instance => Living<PlayerController>.Instance;

    public static PlayerController? current => Instance;

    private Player? initialized;

    /// <summary>One for each skill that the screen has room for.</summary>
    internal List<UIJoystickSkill> SkillJoysticks { get; } = [];

    /// <summary>The stick that was held last; the first skill's to begin with.</summary>
    [NotData]
    public UIJoystickSkill? curSkillJoystick
    {
        get => field.OrNone();
        set;
    }

    [NotData]
    public UIJoystickMove? curMoveJoystick
    {
        get => field.OrNone();
        set;
    }

    [NotData]
    public UIJoystickAttack? curAttackJoystick
    {
        get => field.OrNone();
        set;
    }

    /// <summary>The area that turns the camera.</summary>
    public UIRotator? rotator { get; private set; }

    /// <summary>The sticks for moving and for skills have no effect.</summary>
    public bool locked { get; private set; }

    public void Lock(bool locked)
    {
        if (locked)
            Stop();
        this.locked = locked;
    }

    /// <summary>Lets go of the stick and of all held buttons.</summary>
    public void Stop()
    {
        curMoveJoystick?.Stop();
        foreach (UIJoystickSkill skill in SkillJoysticks)
            skill.Stop();
        rotator.OrNone()?.Stop();
    }

    public void OnRatate(Vector2 delta)
    {
        if (!locked)
            GameMainCamera.Instance.DoManRot(delta);
    }

    /// <summary>Gives the sticks the mode that the player has set.</summary>
    public void SetJoystickMode()
    {
        var mode = (UIJoystick.Mode)GameSettings.joystickMode;
        curMoveJoystick?.SetMode(mode);
        foreach (UIJoystickSkill skill in SkillJoysticks)
            skill.SetMode(mode);
    }

    /// <summary>Hands the player's skills to the sticks. For controls that are made after their player the scripts call it.</summary>
    public void OnSelfPlayerInitialize(Player? player, bool isInTutorial)
    {
        if (!player.IsAlive())
            return;
        ForgetPlayer();
        initialized = player;
        player.onDead += OnPlayerDead;
        foreach (UIJoystickSkill skill in SkillJoysticks)
        {
            bool wasShown = skill.SceneObject.ActiveSelf;
            skill.ResetPlayerSkill(player);
            if (isInTutorial)
                skill.SceneObject.SetActive(wasShown);
        }
        curAttackJoystick?.ResetPlayerSkill(player);
    }

    public void OnSelfPlayerCastSkill(int skillID)
    {
        foreach (UIJoystickSkill skill in SkillJoysticks)
            skill.skillCDData.OnSelfPlayerCastSkill(skillID);
        curAttackJoystick?.OnCastSkill(skillID);
    }

    protected override void OnCreated()
    {
        Living<PlayerController>.Instance = this;
        rotator = SceneObject.GetComponentInChildren<UIRotator>();
        rotator?.onRotate = OnRatate;
        // Also heard while the controls are hidden: the battle's start shows them.
        this.Listen<int>(MessengerEvents.ON_PLAYER_RELIVE, OnPlayerRelive);
        this.Listen(MessengerEvents.LOADING_COMPLETED, OnLoadingCompleted);
        this.Listen(MessengerEvents.ON_BATTLE_START, OnBattleStart);
        this.Listen(MessengerEvents.ON_APPLY_JOYSTICK_MODE, SetJoystickMode);
    }

    protected override void OnStart() => SetJoystickMode();

    protected override void OnDestroyed() => ForgetPlayer();

    private void OnPlayerDead(FightableCharacter? attacker, FightableCharacter self)
    {
        if (self is not Player { isSelf: true } player || !RoomStatic.IsSelfPlayer(player))
            return;
        foreach (UIJoystickSkill skill in SkillJoysticks)
        {
            skill.ResetJoystick();
            skill.SceneObject.SetActive(false);
        }
        curAttackJoystick?.SceneObject.SetActive(false);
    }

    private void OnPlayerRelive(int playerID)
    {
        if (!RoomStatic.IsSelfPlayer(playerID))
            return;
        foreach (UIJoystickSkill skill in SkillJoysticks)
            skill.SceneObject.SetActive(skill.skillCDData.IsSkillVaild());
        curAttackJoystick?.SceneObject.SetActive(true);
    }

    private void OnLoadingCompleted()
    {
        SceneObject.SetActive(false);
        GameManager.Instance?.EnableUIEvent(false);
    }

    private void OnBattleStart()
    {
        SceneObject.SetActive(true);
        foreach (UIJoystickSkill skill in SkillJoysticks)
            skill.ResetJoystick();
        GameManager.Instance?.EnableUIEvent(true);
    }

    private void ForgetPlayer() => initialized.OrNone()?.onDead -= OnPlayerDead;
}
