/// <summary>Formats times for players.</summary>
public static class LuaTimeHelper
{
    /// <summary>Days, hours, minutes and seconds, each with two digits or more.</summary>
    public static string[] TimeSpanLua(double seconds)
    {
        TimeSpan span = TimeSpan.FromMilliseconds(Math.Round(seconds * 1000, MidpointRounding.AwayFromZero));
        return [$"{span.Days:D2}", $"{span.Hours:D2}", $"{span.Minutes:D2}", $"{span.Seconds:D2}"];
    }
}
