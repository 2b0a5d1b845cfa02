using Engine;

/// <summary>
/// An on-screen joystick. Dragging moves its thumb; callbacks get the thumb's offset from the centre.
/// </summary>
public class UIJoystick : Component
{
    /// <summary>The joystick's position while it is held.</summary>
    public enum Mode
    {
        /// <summary>The joystick stays at its own position.</summary>
        Fixed,

        /// <summary>The joystick moves to where the touch began.</summary>
        Pinned,

        /// <summary>The joystick moves to where the touch began, and follows a finger that goes too far.</summary>
        Follow,
    }

    public delegate void MoveStartDelegate();

    /// <param name="axis">x to the right, y up; at most 1 long.</param>
    public delegate void MoveDelegate(Vector2 axis);

    /// <param name="axis">The last one that wasn't zero.</param>
    public delegate void MoveEndDelegate(Vector2 axis);

    public Mode mode;

    /// <summary>The joystick's base, the parent of the thumb.</summary>
    public Transform? joystick;
    public Transform? thumb;

    /// <summary>The base's normal position; without one, the base stays where it was used last.</summary>
    public Transform? fixedCenter;

    // In units of the world, in which UI cameras see a height of 2.
    public float joystickRadius = 0.1f;
    public float baseFollowSpeed = 1f;

    /// <summary>The distance to the finger above which the base moves faster.</summary>
    public float baseFollowDistance = 0.2f;

    private Tweener? joyTweener;
    private Plane plane;
    private Camera? cam;
    private bool isStarted;
    private bool isTouching;
    private Vector3 touchPos;
    private Vector2 axis;
    private Vector2? lean;

    [NotData]
    public MoveStartDelegate? onMoveStart { get; set; }

    [NotData]
    public MoveDelegate? onMove { get; set; }

    [NotData]
    public MoveEndDelegate? onMoveEnd { get; set; }

    /// <summary>Whether the joystick is set up completely. Otherwise it doesn't work.</summary>
    public bool isValid { get; private set; }

    /// <summary>Whether the joystick is held.</summary>
    internal bool IsStarted => isStarted;

    /// <summary>Whether the joystick is held by keys or the mouse, not by a finger.</summary>
    internal bool IsLeaning => lean != null;

    /// <summary>Seconds since the last call of <see cref="onMove"/>; 0 when the thumb leaves the centre.</summary>
    protected float Elapsed { get; private set; }

    /// <summary>The offset that a touch of the exact centre counts as; zero counts as released.</summary>
    protected virtual Vector2 Centre => Vector2.Zero;

    private Camera? Eye => cam = cam.OrNone() ?? World.Ui.FindUiCamera(SceneObject.Layer)?.Camera;

    protected virtual void Init() => SetMode(mode);

    public void SetMode(Mode mode)
    {
        this.mode = mode;
        if (!isValid)
            return;
        joystick!.SceneObject.SetActive(true);
        ShowRelease();
    }

    /// <summary>
    /// Moves the joystick by keys or the mouse, with the same callbacks as for a finger; null releases it. Has no
    /// effect while a finger holds it.
    /// </summary>
    public void Lean(Vector2? axis)
    {
        if (axis == null)
        {
            if (lean != null)
                OnPress(false);
            lean = null;
            return;
        }
        if (lean == null)
        {
            if (isStarted || !IsRunning)
                return;
            lean = Vector2.Zero;
            OnPress(true);
        }
        lean = axis;
        OnDrag(Vector2.Zero);
    }

    public virtual void OnPress(bool pressed)
    {
        if (!isValid)
            return;
        if (!pressed)
        {
            Stop();
            return;
        }
        if (!FindTouch(out Vector3 point))
            return;
        touchPos = point;
        isStarted = true;
        axis = Vector2.Zero;
        thumb!.LocalPosition = Vector3.Zero;
        isTouching = mode == Mode.Fixed || Centre != Vector2.Zero;
        if (mode != Mode.Fixed)
        {
            joystick!.SceneObject.SetActive(true);
            joystick.Position = point;
        }
        joyTweener?.ResetToBeginning();
        joyTweener?.Enabled = false;
        LeaveCentre();
    }

    /// <param name="delta">In pixels. Ignored, since the finger's position is used instead.</param>
    public virtual void OnDrag(Vector2 delta)
    {
        if (!isStarted)
            return;
        isTouching = FindTouch(out touchPos);
        LeaveCentre();
    }

    /// <summary>Releases the joystick and calls <see cref="onMoveEnd"/>.</summary>
    public void Stop()
    {
        if (isStarted)
            Rest();
        if (axis == Vector2.Zero)
            return;
        Vector2 last = axis;
        axis = Vector2.Zero;
        TellEnd(last);
    }

    /// <summary>The thumb's current offset, updated in each frame; callbacks are only called in each step.</summary>
    protected Vector2 ShownAxis => isStarted && isTouching ? FindOffset() / joystickRadius : Vector2.Zero;

    /// <summary>Releases the joystick without calling <see cref="onMoveEnd"/>.</summary>
    protected void Forget()
    {
        isTouching = false;
        axis = Vector2.Zero;
        if (isValid)
            Rest();
    }

    /// <summary>Shows the skill's icon. A skill without one keeps the joystick's icon.</summary>
    protected void ShowIcon(SkillInitiativeData skill)
    {
        if (SkillDataManager.GetSkillBasicData(skill.skillID)?.icon is { Length: > 0 } icon)
            SceneObject.FindDescendant("Icon")?.GetComponent<Sprite>()?.SpriteName = icon;
    }

    protected override void OnCreated()
    {
        isValid = joystick.IsAlive() && thumb.IsAlive() && joystickRadius > 0f;
        if (!isValid)
        {
            Log.Warning($"{this} needs a joystick, a thumb and a radius above 0");
            return;
        }
        plane = new(Vector3.Back, Transform.Position);
        joyTweener = joystick!.GetComponent<Tweener>();
        Init();
    }

    protected override void OnPhysicsStep()
    {
        if (!isValid)
            return;
        if (mode == Mode.Fixed && fixedCenter.IsAlive())
            joystick!.Position = fixedCenter.Position;
        Refresh(Clock.FixedDelta);
    }

    protected override void OnLateFrame()
    {
        if (isStarted && isTouching)
            ShowThumb(FindOffset());
    }

    /// <summary>Releases the joystick, since a hidden one gets no event when the finger is lifted.</summary>
    protected override void OnDisabled()
    {
        Stop();
        lean = null;
    }

    private void Rest()
    {
        isStarted = false;
        thumb!.LocalPosition = Vector3.Zero;
        ShowRelease();
        if (fixedCenter.IsAlive())
            joystick!.Position = fixedCenter.Position;
    }

    private void ShowRelease()
    {
        joyTweener?.ResetToBeginning();
        joyTweener?.PlayForward();
    }

    /// <summary>Reports the first movement at once, since a short tap may end before the next step.</summary>
    private void LeaveCentre()
    {
        if (axis == Vector2.Zero)
            Refresh(0f);
    }

    private void Refresh(float seconds)
    {
        if (!isStarted || !isTouching)
            return;
        Vector3 offset = FindOffset();
        if (mode == Mode.Follow)
            Follow(touchPos - offset, seconds);
        ShowThumb(offset);
        Vector2 previous = axis;
        axis = offset / joystickRadius;
        if (axis == Vector2.Zero)
            axis = Centre;
        Elapsed = seconds;
        Tell(previous);
    }

    /// <summary>The offset from the centre to the finger, limited to the joystick's radius.</summary>
    private Vector3 FindOffset()
    {
        Vector3 offset = touchPos - joystick!.Position;
        return offset.Magnitude > joystickRadius ? offset.Normalized * joystickRadius : offset;
    }

    private void ShowThumb(Vector3 offset) => thumb!.LocalPosition = thumb.WorldToLocal.TransformVector(offset);

    private void Tell(Vector2 previous)
    {
        if (axis == Vector2.Zero)
        {
            if (previous != Vector2.Zero)
                TellEnd(previous);
            return;
        }
        if (previous == Vector2.Zero)
            Guard.Tell(onMoveStart, 0, static (tell, _) => tell());
        Guard.Tell(onMove, axis, static (tell, axis) => tell(axis));
    }

    private void TellEnd(Vector2 last) => Guard.Tell(onMoveEnd, last, static (tell, last) => tell(last));

    private void Follow(Vector3 target, float seconds)
    {
        if (baseFollowSpeed <= 0f || baseFollowDistance <= 0f)
            return;
        Vector3 way = target - joystick!.Position;
        float step = baseFollowSpeed * seconds;
        joystick.Position =
            way.Magnitude > step
                ? joystick.Position + way.Normalized * (step * MathF.Max(1f, way.Magnitude / baseFollowDistance))
                : target;
    }

    private bool FindTouch(out Vector3 point)
    {
        point = Vector3.Zero;
        if (lean is { } held)
        {
            point = joystick!.Position + (Vector3)held * joystickRadius;
            return true;
        }
        if (Eye is not { } eye)
            return false;
        Ray ray = eye.ScreenRay(World.Ui.TouchPosition);
        if (!plane.Raycast(ray, out float distance))
            return false;
        point = ray.Origin + ray.Direction * distance;
        return true;
    }
}
