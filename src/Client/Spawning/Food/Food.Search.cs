using Lockstep.Math;

// Who may take the food.
public partial class Food
{
    /// <summary>The nearest player in reach, people and robots alike; of two as near the first.</summary>
    /// <param name="usePlayerEnhance">Whoever reaches farther than others may do so.</param>
    internal Player? GetInTriggerPlayer(LFloat radius, bool usePlayerEnhance)
    {
        Player? nearest = null;
        LFloat least = LFloat.MaxValue;
        foreach (Player player in RoomStatic.GetRealPlayers())
        {
            if (!player.CheckCanGetFood(this))
                continue;
            LFloat reach = usePlayerEnhance ? player.GetAdjustedFoodPickRadius(radius) : radius;
            if (IsPlayerInTriggerZone(player, reach, out LFloat sqrDistance) && sqrDistance < least)
                (nearest, least) = (player, sqrDistance);
            Record(player, reach, sqrDistance);
        }
        return nearest;
    }

    /// <summary>Heights don't count. The boundary is inside.</summary>
    internal bool IsPlayerInTriggerZone(Player player, LFloat radius, out LFloat sqrDistance)
    {
        sqrDistance = (player.transform3D.position - transform3D.position).ClearY().sqrMagnitude;
        return radius * radius >= sqrDistance;
    }
}
