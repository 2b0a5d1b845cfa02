using System.Text;

namespace Engine;

/// <summary>A file that the game reads itself: a text, a table, a script, or any bytes.</summary>
public sealed class TextAsset(string name, byte[] bytes) : EngineObject
{
    public string Name { get; } = name;
    public byte[] Bytes { get; } = bytes;
    public string Text => Encoding.UTF8.GetString(Bytes);

    public override string ToString() => Name;
}
