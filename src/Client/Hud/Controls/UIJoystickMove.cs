using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>Moves the local player in the joystick's direction, relative to the camera.</summary>
public class UIJoystickMove : UIJoystick
{
    /// <summary>
    /// Whether the key for moving is pressed. While the controls are locked, that waits for the unlock.
    /// </summary>
    private bool isTold;

    private static bool IsLocked => PlayerController.Instance is { locked: true };

    protected override void Init()
    {
        base.Init();
        PlayerController.Instance?.curMoveJoystick = this;
        onMoveStart = OnMoveStart;
        onMove = OnMove;
        onMoveEnd = OnMoveEnd;
    }

    public void OnMoveStart()
    {
        isTold = !IsLocked;
        if (isTold)
            RoomStatic.GetSelfPlayer()?.InputManager.OnBattleKey(BattleKeyType.Move, BattleKeyState.KeyDown);
    }

    public void OnMove(Vector2 axis)
    {
        if (IsLocked || axis == Vector2.Zero || RoomStatic.GetSelfPlayer() is not { } player)
            return;
        // Locking all characters releases the player's keys, so the key is pressed again if the joystick is still held.
        if (!isTold || !player.locked && !player.InputManager.IsDirectionArrowDown())
            OnMoveStart();
        Vector3 way = FindWay(axis);
        player.InputManager.moveAxis = axis;
        player.InputManager.onSelfMoveDir = way;
        LVector3 direction = way.Normalized.ToLVector3();
        player.InputManager.MoveDir = player.ContainsStatus(CharacterStatusMask.Confusing) ? -direction : direction;
    }

    public void OnMoveEnd(Vector2 axis)
    {
        if (IsLocked || RoomStatic.GetSelfPlayer()?.InputManager is not { } inputs)
            return;
        inputs.OnBattleKey(BattleKeyType.Move, BattleKeyState.KeyUp);
        inputs.MoveDir = LVector3.zero;
        inputs.moveAxis = Vector2.Zero;
        inputs.onSelfMoveDir = Vector3.Zero;
    }

    private static Vector3 FindWay(Vector2 axis) =>
        GameMainCamera.Instance.camera is { } camera
            ? camera.Transform.Forward.ClearYAndNormalize() * axis.y
                + camera.Transform.Right.ClearYAndNormalize() * axis.x
            : new(axis.x, 0f, axis.y);
}
