namespace Engine;

/// <summary>The default materials of particles and lines.</summary>
internal sealed class EffectMaterials(World world)
{
    private const int Size = 64;

    /// <summary>Small clouds that cover what is behind, as smoke does.</summary>
    public Material Smoke => field ??= Make("Particles/Alpha", MakeTexture("Cloud", Cloud));

    /// <summary>Soft spots that add their light to what is behind, as fire does.</summary>
    public Material Glow => field ??= Make("Particles/Additive", MakeTexture("Spot", Spot));

    public Material Line => field ??= Make("Particles/Alpha", null);

    private Material Make(string shader, Texture? texture)
    {
        var material = new Material(world.Graphics.FindShader(shader), shader);
        material.SetTexture("_MainTex", texture);
        return material;
    }

    /// <summary>A white texture whose alpha is a function of the position, from -1 to 1.</summary>
    private static Texture MakeTexture(string name, Func<Vector2, float> density)
    {
        byte[] pixels = new byte[Size * Size * 4];
        Array.Fill(pixels, byte.MaxValue);
        for (int i = 0; i < Size * Size; i++)
        {
            var place = new Vector2((i % Size + 0.5f) / Size * 2f - 1f, (i / Size + 0.5f) / Size * 2f - 1f);
            pixels[i * 4 + 3] = (byte)(Mathf.Clamp01(density(place)) * 255f);
        }
        var texture = new Texture(name, Size, Size);
        texture.SetPixels(pixels);
        return texture;
    }

    private static float Spot(Vector2 place)
    {
        float near = Mathf.Clamp01(1f - place.Magnitude);
        return near * near * near;
    }

    /// <summary>The alpha of a small cloud: the sum of seven soft balls, one in the middle.</summary>
    private static float Cloud(Vector2 place)
    {
        float clear = 1f - Ball(place, Vector2.Zero, 0.75f);
        for (int i = 0; i < 6; i++)
        {
            (float sin, float cos) = Mathf.SinCos(i * Mathf.Pi / 3f);
            clear *= 1f - Ball(place, new Vector2(cos, sin) * 0.5f, 0.32f + i % 3 * 0.08f);
        }
        return 1f - clear;

        static float Ball(Vector2 place, Vector2 center, float radius)
        {
            float near = Mathf.Clamp01(1f - (place - center).Magnitude / radius);
            return near * (2f - near) * 0.6f;
        }
    }
}

public sealed partial class World
{
    internal EffectMaterials EffectMaterials => field ??= new(this);
}
