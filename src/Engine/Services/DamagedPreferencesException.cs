namespace Engine;

/// <summary>What the game remembers of the player could not be read.</summary>
public sealed class DamagedPreferencesException(string message) : Exception(message);
