namespace Engine;

/// <summary>A shader with values for its properties.</summary>
public sealed class Material(Shader shader, string name = "Material") : GraphicsResource(name)
{
    private int? renderQueue;

    public Shader Shader { get; set; } = shader;

    /// <summary>The shader's, unless this material has its own.</summary>
    public int RenderQueue
    {
        get => renderQueue ?? Shader.RenderQueue;
        set => renderQueue = value;
    }

    /// <summary>The values set on this material; properties without one use the shader's defaults.</summary>
    public ShaderValues Values { get; } = new();

    public Color Color
    {
        get => GetColor("_Color");
        set => SetColor("_Color", value);
    }

    public Texture? MainTexture
    {
        get => GetTexture("_MainTex");
        set => SetTexture("_MainTex", value);
    }

    public Material Copy()
    {
        var copy = new Material(Shader, Name) { renderQueue = renderQueue };
        copy.Values.CopyFrom(Values);
        return copy;
    }

    public bool HasProperty(string property) => Shader.Properties.ContainsKey(property);

    public float GetFloat(string property) => Find(property)?.Numbers.x ?? 0f;

    public Color GetColor(string property) => Find(property)?.Color ?? Color.White;

    public Vector4 GetVector(string property) => Find(property)?.Numbers ?? default;

    public Texture? GetTexture(string property) => Find(property)?.Texture.OrNone();

    public void SetFloat(string property, float value) => Values.SetFloat(property, value);

    public void SetColor(string property, Color value) => Values.SetColor(property, value);

    public void SetVector(string property, Vector4 value) => Values.SetVector(property, value);

    /// <summary>Up to four numbers, which a shader reads from a vector as <c>_Name[0]</c> and so on.</summary>
    public void SetFloats(string property, ReadOnlySpan<float> values)
    {
        Span<float> four = stackalloc float[4];
        values.CopyTo(four);
        SetVector(property, new(four[0], four[1], four[2], four[3]));
    }

    public void SetTexture(string property, Texture? value) => Values.SetTexture(property, value);

    /// <summary>How often a texture repeats over the surface and how far it is shifted.</summary>
    public void SetTextureArea(string property, Vector2 scale, Vector2 offset) =>
        SetVector(property + Shader.AreaSuffix, new(scale.x, scale.y, offset.x, offset.y));

    /// <summary>Keywords are properties that are on or off.</summary>
    public void SetKeyword(string keyword, bool on) => SetFloat(keyword, on ? 1f : 0f);

    public bool HasKeyword(string keyword) => GetFloat(keyword) != 0f;

    private ShaderValue? Find(string property) =>
        Values.TryGet(property, out ShaderValue value) ? value
        : Shader.Properties.TryGetValue(property, out ShaderProperty? declared) ? declared.Default
        : null;
}
