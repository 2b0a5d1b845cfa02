using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What a shader's property can hold: up to four numbers, or a texture.</summary>
public readonly record struct ShaderValue(Vector4 Numbers, Texture? Texture = null)
{
    public ShaderValue(float number)
        : this(new Vector4(number, 0f, 0f, 0f)) { }

    public ShaderValue(Color color)
        : this(new Vector4(color.r, color.g, color.b, color.a)) { }

    public ShaderValue(Texture? texture)
        : this(default(Vector4), texture) { }

    public Color Color => new(Numbers.x, Numbers.y, Numbers.z, Numbers.w);
}

/// <summary>Values by the names of shader properties.</summary>
public sealed class ShaderValues
{
    private readonly Dictionary<string, ShaderValue> values = [];

    /// <summary>A number that grows with every change of the values.</summary>
    public int Version { get; private set; }

    public IReadOnlyCollection<string> Names => values.Keys;

    public bool TryGet(string name, [NotNullWhen(true)] out ShaderValue value) => values.TryGetValue(name, out value);

    public void Set(string name, in ShaderValue value)
    {
        ref ShaderValue old = ref CollectionsMarshal.GetValueRefOrAddDefault(values, name, out bool existed);
        if (existed && old == value)
            return;
        old = value;
        Version++;
    }

    public void SetFloat(string name, float value) => Set(name, new(value));

    public void SetColor(string name, Color value) => Set(name, new(value));

    public void SetVector(string name, Vector4 value) => Set(name, new(value));

    public void SetTexture(string name, Texture? value) => Set(name, new(value));

    /// <summary>Removes a value, so that the shader's default applies again.</summary>
    public void Remove(string name)
    {
        if (values.Remove(name))
            Version++;
    }

    /// <summary>Makes this an exact copy of the other.</summary>
    public void CopyFrom(ShaderValues other)
    {
        values.Clear();
        foreach ((string name, ShaderValue value) in other.values)
            values.Add(name, value);
        Version++;
    }
}
