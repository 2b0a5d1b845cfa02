// Whom the player on this machine sees, in spite of grass.
public static partial class RoomStatic
{
    public static bool IsInSelfEyeSight(int networkID) =>
        GetSelfPlayer() is { } self && (self.IsOtherInEyesight(networkID) || self.IsOtherInMyGrass(networkID));

    /// <summary>Whether anybody of the own team sees them.</summary>
    internal static bool IsInSelfTaemEyeSight(int networkID) =>
        GetRealPlayers()
            .Exists(player =>
                FactionManager.Instance.IsSelfTeamFriend(player)
                && (player.IsOtherInEyesight(networkID) || player.IsOtherInMyGrass(networkID))
            );
}
