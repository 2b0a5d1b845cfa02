using Engine;

namespace Art;

/// <summary>A piece with one or more meshes: skinned ones ride on the rig's bones, others hang on a point of it.</summary>
public sealed record Part(string Name, Solid Solid, string Material, string? On)
{
    /// <summary>Flat things and grass throw no shadow worth its price.</summary>
    public bool ThrowsShadow =>
        Material
            is not (
                Materials.Grass
                or Materials.Glow
                or Materials.Mist
                or Materials.Ice
                or Materials.Water
                or Materials.Ground
                or Materials.Pool
                or Materials.Paved
            );
}

/// <summary>A finished piece of art, as it goes into one file.</summary>
public sealed class Model(string name, Rig? rig = null)
{
    private readonly List<Part> parts = [];
    private readonly List<Motion> motions = [];

    public string Name { get; } = name;
    public Rig? Rig { get; } = rig;
    public IReadOnlyList<Part> Parts => parts;
    public IReadOnlyList<Motion> Motions => motions;

    /// <summary>Parts of one name become one mesh with several materials.</summary>
    public Model With(string part, Solid solid, string material = Materials.Painted, string? on = null)
    {
        parts.Add(new(part, solid, material, on));
        return this;
    }

    public Model With(params ReadOnlySpan<Motion> more)
    {
        motions.AddRange(more);
        return this;
    }
}

/// <summary>The materials that models name. Colours come with the vertices.</summary>
public static class Materials
{
    /// <summary>Lit, shadowed, in the colours of the vertices.</summary>
    public const string Painted = "Painted";

    /// <summary>Shines by itself and blooms.</summary>
    public const string Glow = "Glow";

    /// <summary>As painted, but lies flat and throws no shadow.</summary>
    public const string Ground = "Ground";

    /// <summary>Shows every triangle as a flat facet, though its corners stay smooth and few. Corners with alpha 0 are mossy.</summary>
    public const string Faceted = "Faceted";

    /// <summary>Faceted as well, and sways in the wind: the more, the higher above its root.</summary>
    public const string Leaves = "Leaves";

    /// <summary>Blades seen from both sides, lit as the ground under them; they sway more.</summary>
    public const string Grass = "Grass";

    /// <summary>Thin and drifting; corners say how much of it there is by their alpha.</summary>
    public const string Mist = "Mist";

    /// <summary>Clear facets that grow up from the ground.</summary>
    public const string Ice = "Ice";

    /// <summary>Clear and moving.</summary>
    public const string Water = "Water";

    /// <summary>Dark water that mirrors what stands on it.</summary>
    public const string Pool = "Pool";

    /// <summary>As ground, and light can be painted on it.</summary>
    public const string Paved = "Paved";

    /// <summary>Pictures lie flat over the whole piece, their lower left corner at its least x and z.</summary>
    public static bool HasPictures(string material) => material is Pool or Paved;
}
