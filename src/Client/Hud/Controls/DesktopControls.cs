using Engine;

/// <summary>
/// Keys and the mouse, on the way of the joysticks beside them: a tap on a skill's key casts it at whoever is nearest, a held
/// one aims at the mouse, and letting go with the mouse on the player takes it back.
/// </summary>
public class DesktopControls : Component
{
    /// <summary>So far from the player the mouse draws a full aim, for skills whose aim has no range of its own.</summary>
    private const float FullAim = 6f;

    private const string TakenBackText = "SKILL_TAKEN_BACK";

    /// <summary>A stick that stands still in its centre would cast nothing, however short the tap.</summary>
    private const float MinAim = 0.01f;

    public Key[] attackKeys = [Key.J, Key.Space];
    public Key[] skillKeys = [Key.K, Key.Digit1, Key.Mouse1];
    public Key[] secondSkillKeys = [Key.L, Key.Digit2];
    public Key[] thirdSkillKeys = [Key.I, Key.Digit3];

    private bool clicksScene;

    private static PlayerController? Controller => PlayerController.Instance;

    private bool IsListening => World.Input.Gate.IsOpen && !World.Ui.IsTyping && Controller is not { locked: true };

    protected override void OnFrame()
    {
        if (!IsListening)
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

    /// <summary>The mouse may rest on the player by chance, so he says why nothing happens.</summary>
    private static void LetGo(UIJoystickSkill skill)
    {
        if (skill is { IsLeaning: true, IsTakenBack: true })
            skill.ownerPlayer!.OpenDialogue3DWithText(TakenBackText);
        skill.Lean(null);
    }

    private Key[] FindKeys(UIJoystickSkill skill) =>
        skill.slot switch
        {
            0 => skillKeys,
            1 => secondSkillKeys,
            _ => thirdSkillKeys,
        };

    /// <summary>A pause takes the stick away. Keys that are still held get it back, so that the player runs on after it.</summary>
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

    /// <summary>The left button is held, and went down beside all panels.</summary>
    private bool IsSceneClicked()
    {
        if (World.Input.IsPressed(Key.Mouse0))
            clicksScene = World.Ui.HoveredObject == null;
        return clicksScene && World.Input.IsHeld(Key.Mouse0);
    }

    /// <summary>The way along the ground from the player to the mouse; where it looks while there is no mouse.</summary>
    private Vector2? FindAim(UIJoystickSkill skill)
    {
        if (!skill.ownerPlayer.IsAlive())
            return null;
        Transform player = skill.ownerPlayer.Transform;
        Vector3 way = FindPointed(player) is { } pointed ? pointed - player.Position : player.Forward * FullAim;
        Vector2 aim = new Vector2(way.x, way.z) / (skill.Range?.ToFloat() ?? FullAim);
        return aim.Magnitude switch
        {
            > 1f => aim.Normalized,
            < MinAim => new Vector2(player.Forward.x, player.Forward.z) * MinAim,
            _ => aim,
        };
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
