/// <summary>Keys of the room's blackboard.</summary>
public static class RoomBlackboardKey
{
    public const int GROUP_CURRENT_WAYPOINT = 1;
    public const int MIGRATE_COMPLETED = 2;
}
