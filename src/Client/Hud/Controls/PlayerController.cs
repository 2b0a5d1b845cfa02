using Engine;
using Korvane;

/// <summary>
/// The local player's controls: joysticks, which register themselves, and the area that rotates the camera.
/// </summary>
public class PlayerController : Component
{
    public static PlayerController? Instance => Living<PlayerController>.Instance;

    public static PlayerController? current => Instance;

    private Player? initialized;

    /// <summary>The joysticks for skills, as many as the screen has.</summary>
    internal List<UIJoystickSkill> SkillJoysticks { get; } = [];

    /// <summary>The skill joystick that was used last; initially that of the first skill.</summary>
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

    /// <summary>The area that rotates the camera.</summary>
    public UIRotator? rotator { get; private set; }

    /// <summary>Whether the joysticks for moving and for skills are disabled.</summary>
    public bool locked { get; private set; }

    public void Lock(bool locked)
    {
        if (locked)
            Stop();
        this.locked = locked;
    }

    /// <summary>Releases the joysticks for moving and for skills, and the camera's area.</summary>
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

    /// <summary>Applies the joystick mode of the player's settings.</summary>
    public void SetJoystickMode()
    {
        var mode = (UIJoystick.Mode)GameSettings.joystickMode;
        curMoveJoystick?.SetMode(mode);
        foreach (UIJoystickSkill skill in SkillJoysticks)
            skill.SetMode(mode);
    }

    /// <summary>
    /// Assigns the player's skills to the joysticks. Scripts call it for controls created after the player.
    /// </summary>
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
        // These also work while the controls are hidden: the start of the battle shows them.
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
