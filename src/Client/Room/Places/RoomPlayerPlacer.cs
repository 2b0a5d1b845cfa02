using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The start positions of players. Each child is the position of one player.</summary>
public class RoomPlayerPlacer : Component
{
    /// <summary>The faction whose players start here; None for all.</summary>
    public FactionEnum limitedFaction;

    /// <summary>Places a player; false if the player is of another faction.</summary>
    public bool Execute(Player player, out LVector3 bornPos)
    {
        bornPos = LVector3.zero;
        if (limitedFaction != FactionEnum.None && player.faction != (int)limitedFaction)
            return false;
        Transform point = FindPoint(player.playerData.slotIndex);
        LVector3 direction;
        if (point.GetComponent<KvTransform>() is { } exact)
        {
            (bornPos, direction) = (exact.position, exact.forward);
            if (player.moveAgent == null)
                Log.Warning("player born point has not KvMoveAgent component");
        }
        else
        {
            (bornPos, direction) = (point.Position.ToLVector3(), point.Forward.ToLVector3());
            Log.Warning("player born point has not KvTransform component");
        }
        player.moveAgent?.TeleportAnyway(bornPos);
        player.moveAgent?.LookTo(direction);
        return true;
    }

    /// <summary>Slots beyond the last position share it.</summary>
    private Transform FindPoint(int slotIndex) =>
        Transform.ChildCount == 0 ? Transform : Transform.GetChild(Math.Clamp(slotIndex, 0, Transform.ChildCount - 1));
}
