/// <summary>What a command of the server spawns.</summary>
public static class RoomCommandType
{
    public const int None = 0;
    public const int SpawnMonster = 1;
    public const int SpawnPot = 2;
    public const int SpawnDropBox = 3;
    public const int SpawnRandomEffect = 4;
    public const int SpawnFood = 5;
}
