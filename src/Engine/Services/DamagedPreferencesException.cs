namespace Engine;

/// <summary>Preferences were damaged; their previous version is used.</summary>
public class DamagedPreferencesException(string message) : Exception(message);

/// <summary>Preferences were damaged, and no whole version of them is left.</summary>
public sealed class LostPreferencesException(string message) : DamagedPreferencesException(message);
