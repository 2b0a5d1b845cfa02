using Engine;
using Lockstep.Math;

/// <summary>Where players begin. Children are the places of single players.</summary>
public class RoomPlayerPlacer : Component
{
    /// <summary>None for players of every side.</summary>
    public FactionEnum limitedFaction;

    /// <summary>False for a player who belongs elsewhere.</summary>
    public bool Execute(Player player, out LVector3 bornPos)
    {
        bornPos = LVector3.zero;
        return false;
    }
}
