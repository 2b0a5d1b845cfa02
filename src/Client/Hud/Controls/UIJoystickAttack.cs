/*
 * Turns presses into the Attack key of the player's InputManager and runs the cooldown shown for
 * that player's attack. ResetPlayerSkill has to supply a living player first, because OnPress
 * ignores input without one. OnCastSkill then restarts the cooldown and OnFrame advances it.
 */
using Engine;
using Lockstep;

/// <summary>The attack button. It looks like a joystick, but only reacts to being pressed and released.</summary>
public class UIJoystickAttack : UIJoystick
{
    public SkillCD skillCDData = new();

    private Remembered<Player> owner;
    private bool isPressed;

    public SkillInitiativeData runSkillData { get; } = new();

    private Player? ownerPlayer => owner.OrNone();

    protected override void Init()
    {
        base.Init();
        // Cleared after base.Init, so no stick callback that it may have set remains.
        onMoveStart = null;
        onMove = null;
        onMoveEnd = null;
        skillCDData.Init(SceneObject);
        PlayerController.Instance?.curAttackJoystick = this;
    }

    public void ResetPlayerSkill(Player? player)
    {
        if (!player.IsAlive())
            return;
        owner = player;
        SkillDataManager.GetAttackSkillData(1, player, skillCDData.skillData);
        SkillDataManager.GetRunAttackSkillData(1, player, runSkillData);
        ShowIcon(skillCDData.skillData);
    }

    public override void OnPress(bool pressed)
    {
        if (!isValid || !ownerPlayer.IsAlive())
            return;
        base.OnPress(pressed);
        isPressed = pressed;
        InputManager inputs = ownerPlayer.InputManager;
        inputs.OnBattleKey(BattleKeyType.Attack, inputs.GetBattleKeyState(pressed));
    }

    public override void OnDrag(Vector2 delta) { }

    /// <summary>
    /// Normal and run attack share one cooldown, so either ID restarts it. The run skill's ID
    /// counts only while its data is valid.
    /// </summary>
    public void OnCastSkill(int skillID)
    {
        if (skillID == skillCDData.skillData.skillID || runSkillData.IsValid() && skillID == runSkillData.skillID)
            skillCDData.ResetSkillCdTime();
    }

    protected override void OnFrame()
    {
        if (isValid)
            skillCDData.UpdateSkillCD();
    }

    protected override void OnDisabled()
    {
        // Hiding the button in mid-press would otherwise leave the Attack key without its release.
        if (isPressed)
            OnPress(false);
        base.OnDisabled();
    }
}
