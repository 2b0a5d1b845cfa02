namespace Engine;

/// <summary>A TrueType file. The game reads only those that came with it.</summary>
public sealed class FontFile(string name, byte[] bytes) : EngineObject
{
    public string Name { get; } = name;
    public byte[] Bytes { get; } = bytes;

    public override string ToString() => Name;
}
