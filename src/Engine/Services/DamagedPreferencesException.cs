namespace Engine;

/// <summary>The preferences file was damaged and could not be read.</summary>
public sealed class DamagedPreferencesException(string message) : Exception(message);
