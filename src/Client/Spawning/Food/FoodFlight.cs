using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>Waits for a player to come near, and then flies to that player.</summary>
internal sealed class FoodFlight(Food food)
{
    private static readonly LFloat Nearest = 0.8f;
    private static readonly LFloat Farthest = 1.2f;

    private LVector3 heightOffset;
    private LFloat sqrPickingThreshold;
    private LFloat moveTime;
    private Remembered<Player> chosen;

    public bool HasTarget { get; private set; }
    public Player? Target => chosen.OrNone();

    public void Reset()
    {
        heightOffset = LVector3.up * SimulationRandom.Range(Nearest, Farthest);
        sqrPickingThreshold = LMath.Sqr(SimulationRandom.Range(Nearest, Farthest));
        Forget();
    }

    /// <summary>The flight begins in the step after a player was found.</summary>
    public void OnFixedUpdate()
    {
        if (!HasTarget)
        {
            chosen = food.GetInTriggerPlayer(food.detectionRadius, usePlayerEnhance: true);
            HasTarget = Target != null;
        }
        else if (Target is { } player)
        {
            Move(player);
        }
        else
        {
            food.Release();
        }
    }

    private void Move(Player player)
    {
        LFloat time = LockstepManager.DeltaTime;
        GameGlobalSettings.RewardOptions options = GameGlobalSettings.RewardOptions.Current;
        moveTime += time;
        LVector3 goal = player.transform3D.position;
        LVector3 way = (goal + heightOffset - food.transform3D.position).normalized;
        LFloat speed = options.flySpeed + moveTime * options.flyAceleration;
        food.transform3D.position += (way * speed * time).ClearY();
        // Compares the player's real height with 0, so this works only on ground at height 0.
        if ((goal - food.transform3D.position.ClearY()).sqrMagnitude >= sqrPickingThreshold)
            return;
        Forget();
        food.EatFood(player);
    }

    private void Forget()
    {
        moveTime = LFloat.zero;
        HasTarget = false;
        chosen = null;
    }
}
