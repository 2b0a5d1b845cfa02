public static partial class ScriptTypes
{
    /// <summary>
    /// Contains matches exact types, so nested ones such as MoveLine.Waypoint need entries of their
    /// own.
    /// </summary>
    private static Type[] Battles =>
        [
            typeof(RoomStatic),
            typeof(Room.StatusData),
            typeof(CustomRoomMessage),
            typeof(RoomWinCamera),
            typeof(CloakGrass),
            typeof(MoveLine),
            typeof(MoveLine.Waypoint),
        ];
}
