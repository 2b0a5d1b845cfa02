using Lockstep;
using Lockstep.Math;

/// <summary>
/// The capture of a rune: the first player in its ring has to stay there for long enough. Others can't capture it
/// meanwhile; when that player leaves or dies, the nearest one in the ring starts from zero.
/// </summary>
internal sealed class RuneCapture(Food food)
{
    private readonly RuneRing ring = new(food);
    private LFloat currentTime;

    /// <summary>The capturing player; 0 for none.</summary>
    private int playerID;

    public bool IsTaken { get; private set; }

    public void FindRing() => ring.Find();

    public void Reset()
    {
        currentTime = LFloat.zero;
        playerID = 0;
        IsTaken = false;
        ring.Reset();
    }

    /// <param name="needed">The seconds that a capture takes.</param>
    public void OnFixedUpdate(LFloat needed)
    {
        if (IsTaken)
            return;
        if (FindCapturer() is { } player)
            GoOn(player, needed);
        else
            Begin(food.GetInTriggerPlayer(food.detectionRadius, usePlayerEnhance: false));
    }

    private Player? FindCapturer() =>
        playerID != 0
        && !RoomStatic.status.isBattleEnded
        && RoomStatic.GetPlayer(playerID) is { isDead: false } player
        && food.IsPlayerInTriggerZone(player, food.detectionRadius)
            ? player
            : null;

    private void GoOn(Player player, LFloat needed)
    {
        currentTime = LMath.Min(currentTime + LockstepManager.DeltaTime, needed);
        IsTaken = currentTime >= needed;
        if (!IsTaken)
        {
            ring.Show(player, (currentTime / needed).ToFloat());
            return;
        }
        ring.Hide();
        food.EatFood(player);
    }

    private void Begin(Player? player)
    {
        playerID = player?.playerID ?? 0;
        currentTime = LFloat.zero;
        if (player != null)
            ring.Show(player, 0f);
        else
            ring.Hide();
    }
}
