using Lockstep;

public static partial class RoomStatic
{
    /// <summary>The player on this machine; null outside a battle.</summary>
    public static Player? GetSelfPlayer()
    {
        if (LockstepManager.Room is not { } room)
            return null;
        foreach (GameplayObject fighter in room.Fighters)
        {
            if (fighter is Player player && player.playerID == room.SelfPlayerID)
                return player;
        }
        return null;
    }
}
