using Engine;
using Lockstep;
using Lockstep.Math;

// Who may take the food.
public partial class Food
{
    private static readonly List<Player> nobody = [];

    /// <summary>The nearest player in reach, people and robots alike; of two as near the first.</summary>
    /// <param name="usePlayerEnhance">Whoever reaches farther than others may do so.</param>
    internal Player? GetInTriggerPlayer(LFloat radius, bool usePlayerEnhance)
    {
        Player? nearest = null;
        LFloat least = LFloat.MaxValue;
        LVector3 place = transform3D.position;
        bool isRecording = LockstepManager.Instance is { dumpObjs: true };
        // Food is plenty: whoever is too far away is passed over before anything else is asked.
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

    /// <summary>Heights don't count. The boundary is inside.</summary>
    internal bool IsPlayerInTriggerZone(Player player, LFloat radius) =>
        radius * radius >= (player.transform3D.position - transform3D.position).ClearY().sqrMagnitude;
}
