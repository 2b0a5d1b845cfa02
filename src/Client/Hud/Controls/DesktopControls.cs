using Engine;

/// <summary>
/// Keyboard and mouse input, passed on through the joysticks. A tap on a skill's key casts the skill at the nearest
/// target; a held key aims at the mouse; releasing it with the mouse on the player cancels the skill.
/// </summary>
public class DesktopControls : Component
{
    /// <summary>The mouse's distance from the player for a full aim, if the skill has no range of its own.</summary>
    private const float FullAim = 6f;

    private const string TakenBackText = "SKILL_TAKEN_BACK";

    public Key[] attackKeys = [Key.J, Key.Space];
    public Key[] skillKeys = [Key.K, Key.Digit1, Key.Mouse1];
    public Key[] secondSkillKeys = [Key.L, Key.Digit2];
    public Key[] thirdSkillKeys = [Key.I, Key.Digit3];

    private bool clicksScene;

    private static PlayerController? Controller => PlayerController.Instance;

    protected override void OnFrame()
    {
        if (Controller is { locked: true } || !World.Ui.LeavesKeysTo(SceneObject))
        {
            LetGo();
            return;
        }
        if (Controller?.curMoveJoystick is { } move)
            Run(move, MoveWish.ReadKeys(World.Input));
        Controller?.curAttackJoystick?.Lean(IsHeld(attackKeys) || IsSceneClicked() ? Vector2.Zero : null);
        foreach (UIJoystickSkill skill in Controller?.SkillJoysticks ?? [])
        {
            if (IsHeld(FindKeys(skill)))
                skill.Lean(FindAim(skill));
            else
                LetGo(skill);
        }
    }

    protected override void OnDisabled() => LetGo();

    private static void LetGo()
    {
        Controller?.curMoveJoystick?.Lean(null);
        Controller?.curAttackJoystick?.Lean(null);
        foreach (UIJoystickSkill skill in Controller?.SkillJoysticks ?? [])
            skill.Lean(null);
    }

    /// <summary>
    /// Tells the player if this cancels the skill, since the mouse may be on the character by accident.
    /// </summary>
    private static void LetGo(UIJoystickSkill skill)
    {
        if (skill is { IsLeaning: true, IsTakenBack: true })
            skill.ownerPlayer?.OpenDialogue3DWithText(TakenBackText);
        skill.Lean(null);
    }

    private Key[] FindKeys(UIJoystickSkill skill) =>
        skill.slot switch
        {
            0 => skillKeys,
            1 => secondSkillKeys,
            _ => thirdSkillKeys,
        };

    /// <summary>Moves the joystick. A pause releases it, so it is pressed again for keys that are still held.</summary>
    private static void Run(UIJoystickMove stick, Vector2 way)
    {
        if (!stick.IsStarted)
            stick.Lean(null);
        stick.Lean(way == Vector2.Zero ? null : way.Normalized);
    }

    private bool IsHeld(Key[] keys)
    {
        foreach (Key key in keys)
        {
            if (World.Input.IsHeld(key))
                return true;
        }
        return false;
    }

    /// <summary>Whether the left button is held and was pressed outside all panels.</summary>
    private bool IsSceneClicked()
    {
        if (World.Input.IsPressed(Key.Mouse0))
            clicksScene = World.Ui.HoveredObject == null;
        return clicksScene && World.Input.IsHeld(Key.Mouse0);
    }

    /// <summary>
    /// The direction from the player to the mouse on the ground, or the player's own without a mouse.
    /// </summary>
    private Vector2? FindAim(UIJoystickSkill skill)
    {
        if (!skill.ownerPlayer.IsAlive())
            return null;
        Transform player = skill.ownerPlayer.Transform;
        Vector3 way = FindPointed(player) is { } pointed ? pointed - player.Position : player.Forward * FullAim;
        Vector2 aim = new Vector2(way.x, way.z) / (skill.Range?.ToFloat() ?? FullAim);
        return aim.Magnitude > 1f ? aim.Normalized : aim;
    }

    private Vector3? FindPointed(Transform player)
    {
        Vector2 mouse = World.Input.MousePosition;
        Camera? camera = GameMainCamera.Instance.camera ?? World.Ui.FindCamera(player.SceneObject.Layer);
        if (camera == null || mouse.Equals(Vector2.Zero))
            return null;
        Ray ray = camera.ScreenRay(mouse);
        return new Plane(Vector3.Up, player.Position).Raycast(ray, out float distance)
            ? ray.Origin + ray.Direction * distance
            : null;
    }
}
