/// <summary>How much the picture may cost. <see cref="GameSettings.quality"/> is one of them.</summary>
public static class GameQuality
{
    public const int Low = 0;
    public const int Med = 1;
    public const int High = 2;
}
