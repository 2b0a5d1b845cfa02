/// <summary>Tells the publisher what players do.</summary>
public static class DataTrackHelper
{
    /// <summary>A step between the game's start and its login.</summary>
    public static void ModuleConversion(string name, int modID, string modName, string res) { }
}
