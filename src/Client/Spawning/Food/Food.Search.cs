using Engine;
using Lockstep;
using Lockstep.Math;

// Finding the player who gets the food.
public partial class Food
{
    private static readonly List<Player> nobody = [];

    /// <summary>The nearest player in reach, people and robots alike; the first one if equally near.</summary>
    /// <param name="usePlayerEnhance">Whether a player's larger pick-up radius counts.</param>
    internal Player? GetInTriggerPlayer(LFloat radius, bool usePlayerEnhance)
    {
        Player? nearest = null;
        LFloat least = LFloat.MaxValue;
        LVector3 place = transform3D.position;
        bool isRecording = LockstepManager.Instance is { dumpObjs: true };
        // There may be hundreds of foods, so the cheap check of the distance comes first.
        foreach (Player player in BaseRoom.current?.Roster.Players ?? nobody)
        {
            LFloat reach = usePlayerEnhance ? player.GetAdjustedFoodPickRadius(radius) : radius;
            LFloat sqrDistance = (player.transform3D.position - place).ClearY().sqrMagnitude;
            if (isRecording)
                Record(player, reach, sqrDistance);
            if (reach * reach >= sqrDistance && sqrDistance < least && IsWelcome(player))
                (nearest, least) = (player, sqrDistance);
        }
        return nearest;
    }

    private bool IsWelcome(Player player) =>
        player.IsAlive()
        && !RoomStatic.status.isBattleEnded
        && !player.playerData.isMonster
        && player.CheckCanGetFood(this);

    /// <summary>Ignores heights, and includes the boundary.</summary>
    internal bool IsPlayerInTriggerZone(Player player, LFloat radius) =>
        radius * radius >= (player.transform3D.position - transform3D.position).ClearY().sqrMagnitude;
}
