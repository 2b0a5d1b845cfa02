/*
 * Keeps the values and keywords set on one material and falls back on its shader for the rest. The
 * typed getters read through Get, which looks here first and then at the shader's properties. The
 * typed setters compare with the stored value and call Set only for a new one, so Version doesn't
 * grow when the same value is set again.
 */
namespace Engine;

/// <summary>A shader with values for its properties.</summary>
public sealed class Material(Shader shader, string name = "Material") : EngineObject
{
    private readonly Dictionary<string, object?> values = [];
    private readonly HashSet<string> keywords = [];
    /// <summary>
    /// Null as long as the shader decides.
    /// </summary>
    private int? renderQueue;

    public string Name { get; set; } = name;
    public Shader Shader { get; set; } = shader;

    /// <summary>The shader's, unless this material has its own.</summary>
    public int RenderQueue
    {
        get => renderQueue ?? Shader.RenderQueue;
        set => renderQueue = value;
    }

    /// <summary>Grows with every change, for back ends that keep prepared values.</summary>
    public int Version { get; private set; }

    /// <summary>
    /// Only what was set here, without the shader's defaults.
    /// </summary>
    public IReadOnlyDictionary<string, object?> Values => values;
    public IReadOnlySet<string> Keywords => keywords;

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

    /// <summary>
    /// The copy has its own collections but shares the shader and textures. Its Version starts at
    /// 0, as the values are filled in without Set.
    /// </summary>
    public Material Copy()
    {
        var copy = new Material(Shader, Name) { renderQueue = renderQueue };
        foreach ((string property, object? value) in values)
            copy.values[property] = value;
        copy.keywords.UnionWith(keywords);
        return copy;
    }

    public bool HasProperty(string property) => Shader.Properties.ContainsKey(property);

    /// <summary>
    /// A missing value or one of another type gives 0; the other getters fall back likewise.
    /// </summary>
    public float GetFloat(string property) => Get(property) is float value ? value : 0f;

    public Color GetColor(string property) => Get(property) is Color value ? value : Color.White;

    public Vector4 GetVector(string property) => Get(property) is Vector4 value ? value : default;

    public Texture? GetTexture(string property) => (Get(property) as Texture).OrNone();

    public void SetFloat(string property, float value)
    {
        // Compares with the material's own value only, so setting the shader's default for the
        // first time still counts as a change.
        if (!(values.TryGetValue(property, out object? old) && old is float same && same == value))
            Set(property, value);
    }

    public void SetColor(string property, Color value)
    {
        if (!(values.TryGetValue(property, out object? old) && old is Color same && same.Equals(value)))
            Set(property, value);
    }

    public void SetVector(string property, Vector4 value)
    {
        if (!(values.TryGetValue(property, out object? old) && old is Vector4 same && same == value))
            Set(property, value);
    }

    public void SetTexture(string property, Texture? value)
    {
        // Null is stored like a texture, and Get then returns it instead of the shader's default.
        if (!values.TryGetValue(property, out object? old) || old != value)
            Set(property, value);
    }

    public void SetKeyword(string keyword, bool on)
    {
        // Add and Remove return true only if the set changed.
        if (on ? keywords.Add(keyword) : keywords.Remove(keyword))
            Version++;
    }

    private object? Get(string property) =>
        values.TryGetValue(property, out object? value) ? value : Shader.Properties.GetValueOrDefault(property);

    private void Set(string property, object? value)
    {
        values[property] = value;
        Version++;
    }
}
