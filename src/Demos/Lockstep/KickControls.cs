/*
 * Reads the movement wish and the kick keys each frame and passes them to the Kicker's
 * InputManager, which the simulation reads in its own steps.
 */
using Engine;
using Lockstep.Math;

/// <summary>Turns the player's keys into inputs for the figure on the same object.</summary>
public class KickControls : Component
{
    private readonly MoveWish wish = new();
    private InputManager inputs = null!;

    protected override void OnFrame()
    {
        // Fetched anew each frame, because Kicker.Restart replaces its InputManager and a kept
        // reference would go stale.
        inputs = GetComponent<Kicker>()!.Inputs;
        Vector2 way = wish.Read(SceneObject);
        bool moves = way != Vector2.Zero;
        if (moves)
            inputs.MoveDir = new Vector3(way.x, 0f, way.y).Normalized.ToLVector3();
        Hold(BattleKeyType.Move, moves);
        bool kicks = World.Input.IsHeld(Key.Space) || World.Input.IsHeld(Key.Mouse1);
        Hold(BattleKeyType.Attack, kicks && World.Ui.LeavesKeysTo(SceneObject));
    }

    private void Hold(BattleKeyType key, bool isHeld)
    {
        // Only a change is passed on, so a key held for many frames is reported once.
        if (isHeld != inputs.IsBattleKeyDown(key))
            inputs.OnBattleKey(key, inputs.GetBattleKeyState(isHeld));
    }
}
