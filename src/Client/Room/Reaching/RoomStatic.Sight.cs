// Which characters the player on this machine can see although they hide in grass.
public static partial class RoomStatic
{
    public static bool IsInSelfEyeSight(int networkID) =>
        GetSelfPlayer() is { } self && (self.IsOtherInEyesight(networkID) || self.IsOtherInMyGrass(networkID));

    /// <summary>Whether any player of the own team sees the character.</summary>
    internal static bool IsInSelfTaemEyeSight(int networkID) =>
        GetRealPlayers()
            .Exists(player =>
                FactionManager.Instance.IsSelfTeamFriend(player)
                && (player.IsOtherInEyesight(networkID) || player.IsOtherInMyGrass(networkID))
            );
}
