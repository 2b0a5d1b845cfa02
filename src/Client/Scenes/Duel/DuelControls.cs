/*
 * Each frame turns the movement wish into a direction and a Move key state for the local player's
 * InputManager, and does nothing while there is none.
 */
using Engine;
using Lockstep.Math;

/// <summary>Lets the player on this machine run where its person wants to.</summary>
public class DuelControls : Component
{
    private readonly MoveWish wish = new();

    protected override void OnFrame()
    {
        if (RoomStatic.GetSelfPlayer()?.InputManager is not { } inputs)
            return;
        Vector2 way = wish.Read(World);
        bool moves = way != Vector2.Zero;
        if (moves)
            inputs.MoveDir = new Vector3(way.x, 0f, way.y).Normalized.ToLVector3();
        // Sent only when the wish differs from the state the inputs report.
        if (moves != inputs.IsDirectionArrowDown())
            inputs.OnBattleKey(BattleKeyType.Move, inputs.GetBattleKeyState(moves));
    }
}
