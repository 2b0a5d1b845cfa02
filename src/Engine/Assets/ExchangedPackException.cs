namespace Engine;

/// <summary>A pack's file was replaced while the game used it, so the game has to be restarted to read it.</summary>
public sealed class ExchangedPackException(string path)
    : IOException($"The pack {path} was replaced while the game ran");
