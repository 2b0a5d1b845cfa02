using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>
/// The joystick for a skill. A quick flick casts the skill without aiming. Holding the joystick aims first; releasing
/// it at the centre then cancels the skill.
/// </summary>
public partial class UIJoystickSkill : UIJoystick
{
    public SkillCD skillCDData = new();

    /// <summary>The index of the player's skill.</summary>
    public int slot;

    /// <summary>Releasing the joystick nearer to the centre than this cancels the skill.</summary>
    public LFloat cancleSkillDis = 0.1f;

    /// <summary>Seconds until a flick becomes an aim.</summary>
    public LFloat doSkillInterval = 0.2f;

    private float timer;
    private float pressTime;
    private LFloat deflection;
    private bool isStartShowSkill;

    /// <summary>Whether the key is held down by the joystick as a plain button.</summary>
    private bool isButtonHeld;
    private Remembered<Player> owner;

    public Player? ownerPlayer => owner.OrNone();

    public static bool enableChooseSkillDir =>
        GameGlobalSettings.Instance?.playerControllerSetting.enableChooseSkillDir != false;

    /// <summary>The thumb's current offset, from 0 to 1.</summary>
    internal LFloat Drawn => ShownAxis.Magnitude;

    /// <summary>Whether releasing the joystick now would cancel the skill.</summary>
    internal bool IsTakenBack => IsStarted && isStartShowSkill && IsHeldAtCentre;

    /// <summary>Not zero, so that a tap in the centre casts the skill, and a return to it cancels the skill.</summary>
    protected override Vector2 Centre => new(0f, 0.01f);

    private bool HasSkill => ownerPlayer.IsAlive() && skillCDData.IsSkillVaild();

    private bool MayAim => enableChooseSkillDir && HasSkill && PlayerController.Instance is not { locked: true };

    /// <summary>Whether the joystick has been held too long for a flick.</summary>
    private bool IsAiming => (LFloat)timer > doSkillInterval;

    /// <summary>
    /// Whether that was already so in the frame before. A slow frame lasts longer than a flick, and the release may have
    /// come right at its start.
    /// </summary>
    private bool WasAiming => (LFloat)(World.Clock.Time - World.Clock.Delta - pressTime) > doSkillInterval;

    /// <summary>Whether it is held at the centre, not just tapped there: releasing it then cancels the skill.</summary>
    private bool IsHeldAtCentre => IsAiming && WasAiming && deflection < cancleSkillDis;

    protected override void Init()
    {
        base.Init();
        onMoveStart = OnSkillStart;
        onMove = UpdateSkillJoystick;
        onMoveEnd = OnEnd;
        timer = 0f;
        skillCDData.Init(SceneObject);
        if (PlayerController.Instance is not { } controls)
            return;
        controls.SkillJoysticks.Add(this);
        if (slot == 0)
            controls.curSkillJoystick = this;
    }

    public void ResetPlayerSkill(Player? player)
    {
        if (!player.IsAlive())
            return;
        owner = player;
        UpdateSkillData();
        SceneObject.SetActive(skillCDData.IsSkillVaild());
    }

    /// <summary>Resets the joystick without casting the skill.</summary>
    public void ResetJoystick()
    {
        Forget();
        skillCDData.ResetSkillCdTime(-1f);
        EndShape();
        SceneObject.SetActive(skillCDData.IsSkillVaild());
    }

    public override void OnPress(bool pressed)
    {
        if (isButtonHeld && !pressed)
        {
            HoldButton(false); // Even if the skill rests or is gone by now, or the controls are locked.
            return;
        }
        if (!HasSkill)
            return;
        if (skillCDData.cdTime > LFloat.zero)
        {
            if (isValid)
                Stop();
        }
        else if (enableChooseSkillDir)
        {
            base.OnPress(pressed);
        }
        else if (pressed && PlayerController.Instance is not { locked: true })
        {
            HoldButton(true);
        }
    }

    public override void OnDrag(Vector2 delta)
    {
        if (HasSkill && enableChooseSkillDir)
            base.OnDrag(delta);
    }

    private void HoldButton(bool isHeld)
    {
        isButtonHeld = isHeld;
        if (ownerPlayer?.InputManager is { } inputs)
            inputs.OnSkillKey(slot, inputs.GetBattleKeyState(isHeld));
    }

    private void OnSkillStart()
    {
        if (!MayAim || skillCDData.cdTime > LFloat.zero)
            return;
        timer = 0f;
        pressTime = World.Clock.Time;
        isStartShowSkill = true;
        TakeShape();
        ownerPlayer!.InputManager.OnSkillKey(slot, BattleKeyState.KeyDown);
    }

    private void UpdateSkillJoystick(Vector2 axis)
    {
        if (!MayAim || !isStartShowSkill)
            return;
        timer += Elapsed;
        if (IsAiming)
            deflection = axis.Magnitude;
        showsAim = IsAiming && deflection >= cancleSkillDis;
        if (!showsAim && HasShape)
            DrawMeshManager.Instance.EndDraw();
    }

    private void OnEnd(Vector2 axis)
    {
        EndShape();
        if (!MayAim || !isStartShowSkill)
            return;
        bool isAimed = IsAiming;
        bool isTakenBack = IsHeldAtCentre;
        timer = 0f;
        InputManager inputs = ownerPlayer!.InputManager;
        if (isTakenBack)
        {
            inputs.OnSkillKey(slot, BattleKeyState.KeyNone);
            return;
        }
        // Uses the joystick's direction, regardless of the camera's.
        inputs.SkillAxis = isAimed && deflection > cancleSkillDis ? axis.ToLVector2().ToLVector3() : LVector3.zero;
        inputs.OnSkillKey(slot, BattleKeyState.KeyUp);
        isStartShowSkill = false;
    }

    protected override void OnFrame()
    {
        if (isValid)
            skillCDData.UpdateSkillCD();
    }

    /// <summary>Cancels the skill if the joystick is hidden while held, as it is when the player loses the skill.</summary>
    protected override void OnDisabled()
    {
        if (IsStarted || isButtonHeld)
        {
            isButtonHeld = false;
            Forget();
            EndShape();
            ownerPlayer?.InputManager.OnSkillKey(slot, BattleKeyState.KeyNone);
        }
        base.OnDisabled();
    }

    protected override void OnDestroyed()
    {
        PlayerController.Instance?.SkillJoysticks.Remove(this);
        DrawMeshManager.Instance.ClearDrawMeshs();
    }
}
