using Engine;

/// <summary>Reads the movement input: WASD, arrow keys, or dragging in the left half of the screen.</summary>
public sealed class MoveWish
{
    // Shares of the screen's height: the dead zone, since a finger is never quite still, and the drag for full speed.
    private const float Rest = 0.015f;
    private const float FullDrag = 0.09f;

    private static readonly (Key Key, Key Arrow, Vector2 Way)[] Ways =
    [
        (Key.W, Key.Up, Vector2.Up),
        (Key.S, Key.Down, -Vector2.Up),
        (Key.D, Key.Right, Vector2.Right),
        (Key.A, Key.Left, -Vector2.Right),
    ];

    private Vector2 dragOrigin;
    private int? finger;

    /// <summary>x to the right, y away from the player; at most 1 long. Call it once a frame.</summary>
    /// <param name="mover">What the player moves with it.</param>
    public Vector2 Read(SceneObject mover)
    {
        World world = mover.World;
        Vector2 way = ReadKeys(world.Input) + ReadDrag(world);
        if (!world.Ui.LeavesKeysTo(mover))
            return Vector2.Zero;
        return way.Magnitude > 1f ? way.Normalized : way;
    }

    /// <summary>The input of the keys only. On a diagonal, it is longer than 1.</summary>
    public static Vector2 ReadKeys(Input input)
    {
        Vector2 sum = Vector2.Zero;
        foreach ((Key key, Key arrow, Vector2 way) in Ways)
        {
            if (input.IsHeld(key) || input.IsHeld(arrow))
                sum += way;
        }
        return sum;
    }

    private Vector2 ReadDrag(World world)
    {
        foreach (Pointer pointer in world.Input.Pointers)
        {
            if (finger == null && pointer.Phase == PointerPhase.Began && pointer.Position.x < world.Screen.Width / 2f)
                (finger, dragOrigin) = (pointer.Id, pointer.Position);
        }
        if (finger == null || world.Input.FindPointer(finger.Value) is not { } dragging)
        {
            finger = null;
            return Vector2.Zero;
        }
        if (dragging.Phase == PointerPhase.Ended)
            finger = null;
        Vector2 drag = (dragging.Position - dragOrigin) / world.Screen.Height;
        return drag.Magnitude < Rest ? Vector2.Zero : drag / MathF.Max(drag.Magnitude, FullDrag);
    }
}
