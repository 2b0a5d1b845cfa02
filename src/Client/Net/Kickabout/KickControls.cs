/*
 * Polls held keys and the pointer each frame and passes them to the InputManager of the Kicker on
 * the same object. Key and drag vectors are summed into one direction, which is normalized and
 * laid onto x and z. Hold turns the polled states into key events, but only where they differ from
 * what the manager already has.
 */
using Engine;
using Lockstep.Math;

/// <summary>Turns keys, or a finger that drags, into inputs for the figure on the same object.</summary>
public class KickControls : Component
{
    // In pixels: a finger never rests quite still.
    private const float DragStart = 12f;

    private static readonly (Key Key, Key Arrow, Vector2 Way)[] ways =
    [
        (Key.W, Key.Up, Vector2.Up),
        (Key.S, Key.Down, -Vector2.Up),
        (Key.D, Key.Right, Vector2.Right),
        (Key.A, Key.Left, -Vector2.Right),
    ];

    private InputManager inputs = null!;
    private Vector2 dragOrigin;

    protected override void OnFrame()
    {
        inputs = GetComponent<Kicker>()!.Inputs;
        // A closed gate gives zero, so Move is released rather than left down.
        Vector2 way = World.Input.Gate.IsOpen ? ReadKeys() + ReadDrag() : Vector2.Zero;
        bool moves = way != Vector2.Zero;
        // At rest MoveDir keeps its last value. W and S together cancel out and count as rest.
        if (moves)
            inputs.MoveDir = new Vector3(way.x, 0f, way.y).Normalized.ToLVector3();
        Hold(BattleKeyType.Move, moves);
        Hold(BattleKeyType.Attack, World.Input.IsHeld(Key.Space) || World.Input.IsHeld(Key.Mouse1));
    }

    private void Hold(BattleKeyType key, bool isHeld)
    {
        if (isHeld != inputs.IsBattleKeyDown(key))
            inputs.OnBattleKey(key, inputs.GetBattleKeyState(isHeld));
    }

    private Vector2 ReadKeys()
    {
        Vector2 sum = Vector2.Zero;
        foreach ((Key key, Key arrow, Vector2 way) in ways)
        {
            if (World.Input.IsHeld(key) || World.Input.IsHeld(arrow))
                sum += way;
        }
        return sum;
    }

    private Vector2 ReadDrag()
    {
        if (World.Input.FindPointer(Input.MousePointer) is not { } finger)
            return Vector2.Zero;
        if (finger.Phase == PointerPhase.Began)
            dragOrigin = finger.Position;
        Vector2 way = finger.Position - dragOrigin;
        // A drag of exactly 12 pixels is still rest.
        return way.Magnitude > DragStart ? way : Vector2.Zero;
    }
}
