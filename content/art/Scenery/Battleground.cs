using Engine;

namespace Art;

/// <summary>An object that blocks players.</summary>
public readonly record struct Obstacle(Vector3 Place, float Radius, float Height);

/// <summary>
/// The base of battlegrounds. A subclass defines the border and the objects; walls and navmesh are derived from them.
/// Static objects are merged into tiles, so that few draw calls are needed and tiles out of sight are skipped.
/// </summary>
public abstract class Battleground
{
    private const float TileSize = 14f;

    // The distance that players keep from the border. It is larger in the south, where objects would otherwise hide
    // their feet from the camera.
    private const float Clearance = 0.9f;
    private const float ClearanceBeforeEye = 1.6f;

    private readonly Dictionary<(string Tile, string Material), Solid> tiles = [];
    private readonly List<Obstacle> obstacles = [];
    private readonly Lazy<Model> model;

    /// <param name="path">The path that the model would have as a file in content/.</param>
    /// <param name="seed">The seed of all random choices.</param>
    protected Battleground(string path, int seed)
    {
        Path = path;
        Random = new(seed);
        model = new(Make);
    }

    public string Path { get; }
    public Model Model => model.Value;

    /// <summary>The objects that block players.</summary>
    public IReadOnlyList<Obstacle> Obstacles
    {
        get
        {
            _ = Model; // Building the model fills the list.
            return obstacles;
        }
    }

    /// <summary>Obstacles that the scene itself adds; the navmesh must leave them out too.</summary>
    public virtual IEnumerable<Obstacle> Furniture => [];

    /// <summary>Whether there is water at <see cref="Land.PondCenter"/>.</summary>
    public virtual bool HasPond => false;

    protected Random Random { get; }

    /// <summary>Below 0 on open ground, and above where rocks, woods or walls begin.</summary>
    public abstract float Border(Vector3 point);

    /// <summary>Positive where players can't go.</summary>
    public float Fence(Vector3 point) =>
        MathF.Max(Border(point) + Clearance, Border(point + Vector3.Back * ClearanceBeforeEye));

    /// <summary>Adds the ground to the model, and places all objects.</summary>
    protected abstract void Build(Model model);

    protected virtual Climate ClimateAt(Vector3 place) => Climate.Summer;

    /// <summary>A border with round corners, which can reach further north than south.</summary>
    protected static float Oblong(Vector3 point, float halfWidth, float south, float north)
    {
        float across = MathF.Abs(point.x) / halfWidth;
        float along = MathF.Abs(point.z * 2f - north - south) / (north - south);
        return (Mathf.Pow(Mathf.Pow(across, 6f) + Mathf.Pow(along, 6f), 1f / 6f) - 1f) * halfWidth;
    }

    /// <summary>Flat ground far beyond the border, cut along lines so that its colours can change there sharply.</summary>
    protected static Solid Ground(
        Func<Vector3, Vector3, Color> colorOf,
        params ReadOnlySpan<Func<Vector3, float>> lines
    )
    {
        const int Cells = 28;
        Solid ground = Solid.Grid(Cells, Cells, static (row, column) => new(Line(column), 0f, Line(row)));
        foreach (Func<Vector3, float> line in lines)
            ground.Cut(line);
        return ground.PaintRegions(colorOf);

        // Close together where players walk.
        static float Line(int index)
        {
            float share = index * 2f / Cells - 1f;
            return share * (15f + 27f * share * share * share * share);
        }
    }

    /// <summary>The point at a distance beyond the border, in the direction of an angle.</summary>
    protected Vector3 OnBorder(float angle, float beyond)
    {
        Vector3 way = Toward(angle);
        float near = 0f;
        float far = 60f;
        for (int i = 0; i < 20; i++)
        {
            float middle = (near + far) / 2f;
            if (Border(way * middle) < 0f)
                near = middle;
            else
                far = middle;
        }
        return way * (far + beyond);
    }

    /// <summary>The direction of a heading in radians: 0 is north, then clockwise to the east.</summary>
    protected static Vector3 Toward(float angle)
    {
        (float sin, float cos) = Mathf.SinCos(angle);
        return new(sin, 0f, cos);
    }

    protected void Block(Vector3 place, float radius, float height) => obstacles.Add(new(place, radius, height));

    /// <summary>Places a round object that blocks players.</summary>
    protected void Stand(Solid solid, Vector3 place, float heading, float radius)
    {
        Put(solid.Occlude(0.4f, 0.35f, ground: true), place, heading);
        Block(place, radius, 1f);
    }

    protected bool IsBlocked(Vector3 place, float room) =>
        obstacles.Exists(other => Vector3.Distance(other.Place, place) < other.Radius + room);

    protected void Put(Tree tree, Vector3 place, float scale)
    {
        float heading = Random.Range(0f, 360f);
        Put(tree.Wood, place, heading, scale);
        Put(tree.Leaves, place, heading, scale, Materials.Leaves);
    }

    protected void Put(
        Solid solid,
        Vector3 place,
        float heading = 0f,
        float scale = 1f,
        string material = Materials.Faceted
    )
    {
        string kind = material == Materials.Grass ? "Grass" : "Tile";
        var tile =
            $"{kind}{(int)MathF.Floor(place.x / TileSize + 0.5f) + 3}{(int)MathF.Floor(place.z / TileSize + 0.5f) + 3}";
        if (!tiles.TryGetValue((tile, material), out Solid? whole))
            tiles[(tile, material)] = whole = new Solid();
        Solid copy = ClimateAt(place).Weather(solid.Copy().Place(place, heading, scale), material);
        whole.Add(material == Materials.Faceted ? copy.Smooth() : copy);
    }

    private Model Make()
    {
        var made = new Model(System.IO.Path.GetFileName(Path));
        Build(made);
        foreach (((string tile, string material), Solid solid) in tiles.OrderBy(static tile => tile.Key))
            made.With(tile, solid, material);
        return made;
    }
}
