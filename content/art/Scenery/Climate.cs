using Engine;

namespace Art;

/// <summary>A place's season or time of day: the colours of ground and water, and the objects' look.</summary>
public sealed record Climate
{
    public static readonly Climate Summer = new();

    /// <summary>Violet shade and the last warm light, for scenes with lamps.</summary>
    public static readonly Climate Dusk = new()
    {
        Grass = Palette.Hex("74B59A"),
        DeepGrass = Palette.Hex("357F8C"),
        SunnyGrass = Palette.Hex("B4D6A2"),
        Path = Palette.Hex("ABA5B8"),
        DeepPath = Palette.Hex("817C9F"),
        Shallows = Palette.Hex("E8B7C9"),
        Depths = Palette.Hex("4A4FA3"),
        PondBed = Palette.Hex("6C5FA8"),
        Plant = static color => color.To(Palette.Hex("3C9AB0"), 0.5f),
    };

    public static readonly Climate Spring = new()
    {
        Grass = Palette.Hex("9AD46E"),
        DeepGrass = Palette.Hex("6DBB62"),
        SunnyGrass = Palette.Hex("EBC9D2"),
        Plant = static color => color.To(Palette.Hex("B5E07A"), 0.25f),
    };

    /// <summary>Dry grass, and leaves about to fall.</summary>
    public static readonly Climate Autumn = new()
    {
        Grass = Palette.Hex("CDC583"),
        DeepGrass = Palette.Hex("8FA35C"),
        SunnyGrass = Palette.Hex("EBDFA2"),
        Path = Palette.Hex("D8CDBB"),
        DeepPath = Palette.Hex("AFA08F"),
        Shallows = Palette.Hex("B9E0B0"),
        Depths = Palette.Hex("3E8C84"),
        Plant = static color => color.To(Palette.Hex("E0862E"), 0.55f),
    };

    public static readonly Climate Snow = new()
    {
        Grass = Palette.Hex("E9F1FA"),
        DeepGrass = Palette.Hex("C3D6EC"),
        SunnyGrass = Color.White,
        Path = Palette.Hex("CFC9D6"),
        DeepPath = Palette.Hex("A7A5BD"),
        Shallows = Palette.Hex("E6FAFF"),
        Depths = Palette.Hex("86BFE0"),
        PondBed = Palette.Hex("9CCBE4"),
        Plant = static color => color.To(Palette.Hex("7FB0B8"), 0.45f),
        Cover = Palette.Hex("F6FAFF"),
    };

    public Color Grass { get; init; } = Palette.Hex("9BD058");
    public Color DeepGrass { get; init; } = Palette.Hex("63AD4F");
    public Color SunnyGrass { get; init; } = Palette.Hex("C6DC62");
    public Color Path { get; init; } = Palette.Sand;
    public Color DeepPath { get; init; } = Palette.Earth;
    public Color Shallows { get; init; } = Palette.Hex("A8F0E4");
    public Color Depths { get; init; } = Palette.Hex("2E93C9");

    public Color PondBed { get; init; } = Palette.Teal;

    /// <summary>How the season changes the colour of leaves and grass.</summary>
    public Func<Color, Color> Plant { get; init; } = static color => color;

    /// <summary>The colour on all surfaces that face up, such as snow; null for none.</summary>
    public Color? Cover { get; init; }

    public bool IsFrozen => Cover != null;

    /// <summary>Applies the climate to an object.</summary>
    public Solid Weather(Solid solid, string material)
    {
        if (material is Materials.Leaves or Materials.Grass)
            solid.Recolor(color => Plant(color).WithAlpha(color.a));
        return Cover is { } cover && material is Materials.Leaves or Materials.Faceted ? solid.Cover(cover) : solid;
    }
}
