using Engine;

namespace Art;

/// <summary>A mesh with its material: skinned to the rig's bones, or attached to a point of it.</summary>
public sealed record Part(string Name, Solid Solid, string Material, string? On)
{
    /// <summary>False for flat things and grass, whose shadows would cost more than they show.</summary>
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

/// <summary>The names of materials that models can use. Colours are stored in the vertices.</summary>
public static class Materials
{
    /// <summary>Lit, shadowed, in the colours of the vertices.</summary>
    public const string Painted = "Painted";

    /// <summary>Emits light and has a glow around it.</summary>
    public const string Glow = "Glow";

    /// <summary>Like <see cref="Painted"/>, but flat on the ground and without a shadow.</summary>
    public const string Ground = "Ground";

    /// <summary>Shows triangles as flat facets, despite smooth normals. Vertices with alpha 0 are mossy.</summary>
    public const string Faceted = "Faceted";

    /// <summary>Like <see cref="Faceted"/>, but sways in the wind, more with the height above its root.</summary>
    public const string Leaves = "Leaves";

    /// <summary>Blades visible from both sides and lit like the ground below. They sway more than leaves.</summary>
    public const string Grass = "Grass";

    /// <summary>Thin, drifting mist. The alpha of the vertices is its density.</summary>
    public const string Mist = "Mist";

    /// <summary>Clear facets that grow up from the ground.</summary>
    public const string Ice = "Ice";

    /// <summary>Clear and moving.</summary>
    public const string Water = "Water";

    /// <summary>Dark water with reflections.</summary>
    public const string Pool = "Pool";

    /// <summary>Like <see cref="Ground"/>, but can have light painted on it.</summary>
    public const string Paved = "Paved";

    /// <summary>Whether a texture covers the whole piece from above, starting at its smallest x and z.</summary>
    public static bool HasPictures(string material) => material is Pool or Paved;
}
