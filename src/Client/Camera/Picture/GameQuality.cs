/// <summary>The graphics quality levels, for <see cref="GameSettings.quality"/>.</summary>
public static class GameQuality
{
    public const int Low = 0;
    public const int Med = 1;
    public const int High = 2;
}
