using Lockstep;
using Lockstep.Math;

/// <summary>
/// How a rune is won: by whoever stays in its ring for long enough. Nobody else has a chance meanwhile, however near; when
/// the player leaves or dies, the nearest one in the ring begins from nothing.
/// </summary>
internal sealed class RuneCapture(Food food)
{
    private readonly RuneRing ring = new(food);
    private LFloat currentTime;

    /// <summary>0 for nobody.</summary>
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

    /// <param name="needed">The seconds that it takes.</param>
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
