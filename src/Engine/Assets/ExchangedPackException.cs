namespace Engine;

/// <summary>A pack was replaced while the game used it, so that only a new start can tell what it holds.</summary>
public sealed class ExchangedPackException(string path)
    : IOException($"The pack {path} was replaced while the game ran");
