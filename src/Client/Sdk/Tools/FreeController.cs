using Engine;

namespace DebugScript;

/// <summary>Moves an object with the keys W A S D, up with R and down with F; walls stop it.</summary>
public class FreeController : Component
{
    private const float Gravity = 10f;

    /// <summary>Units a second along each axis.</summary>
    public float moveSpeed = 10f;

    public bool disableGravity;

    protected override void OnFrame()
    {
        if (GetComponent<CharacterController>() is not { } cc)
            return;
        Vector3 way = World.Ui.LeavesKeysTo(SceneObject)
            ? new(Axis(Key.D, Key.A), Axis(Key.R, Key.F), Axis(Key.W, Key.S))
            : Vector3.Zero;
        cc.Move(way * moveSpeed * World.Clock.Delta);
        if (!disableGravity)
            cc.Move(Vector3.Down * Gravity * World.Clock.Delta);
    }

    private float Axis(Key more, Key less) =>
        (World.Input.IsHeld(more) ? 1f : 0f) - (World.Input.IsHeld(less) ? 1f : 0f);
}
