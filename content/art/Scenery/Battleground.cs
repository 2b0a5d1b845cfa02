using Engine;

namespace Art;

/// <summary>Something that players bump into.</summary>
public readonly record struct Obstacle(Vector3 Place, float Radius, float Height);

/// <summary>
/// A land to fight in. It says where its border runs and what stands on it; walls and navigation mesh follow from that.
/// Whatever never moves is merged into tiles, so that the whole place takes few draws and what is out of sight takes none.
/// </summary>
public abstract class Battleground
{
    private const float TileSize = 14f;

    // Players stay clear of what stands at the border: to the south, where it is before the eye, by so much more that
    // nobody's feet are hidden.
    private const float Clearance = 0.9f;
    private const float ClearanceBeforeEye = 1.6f;

    private readonly Dictionary<(string Tile, string Material), Solid> tiles = [];
    private readonly List<Obstacle> obstacles = [];
    private readonly Lazy<Model> model;

    /// <param name="path">Where its model would lie in content/, had it been a file.</param>
    /// <param name="seed">Of all that chance decides here.</param>
    protected Battleground(string path, int seed)
    {
        Path = path;
        Random = new(seed);
        model = new(Make);
    }

    public string Path { get; }
    public Model Model => model.Value;

    /// <summary>What blocks the way.</summary>
    public IReadOnlyList<Obstacle> Obstacles
    {
        get
        {
            _ = Model; // Building it finds them.
            return obstacles;
        }
    }

    /// <summary>Bodies that the scene itself brings: walkers go around them, too.</summary>
    public virtual IEnumerable<Obstacle> Furniture => [];

    /// <summary>Whether there is water at <see cref="Land.PondCenter"/>.</summary>
    public virtual bool HasPond => false;

    protected Random Random { get; }

    /// <summary>Below 0 on open ground, and above where rocks, woods or walls begin.</summary>
    public abstract float Border(Vector3 point);

    /// <summary>Above 0 where nobody may go.</summary>
    public float Fence(Vector3 point) =>
        MathF.Max(Border(point) + Clearance, Border(point + Vector3.Back * ClearanceBeforeEye));

    /// <summary>Adds the ground to the model, and puts everything else in its place.</summary>
    protected abstract void Build(Model model);

    protected virtual Climate ClimateAt(Vector3 place) => Climate.Summer;

    /// <summary>A border with round corners, and as far to the north and south as it has to be.</summary>
    protected static float Oblong(Vector3 point, float halfWidth, float south, float north)
    {
        float across = MathF.Abs(point.x) / halfWidth;
        float along = MathF.Abs(point.z * 2f - north - south) / (north - south);
        return (MathF.Pow(MathF.Pow(across, 6f) + MathF.Pow(along, 6f), 1f / 6f) - 1f) * halfWidth;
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

    /// <summary>A place that lies so far beyond the border, in the direction of an angle.</summary>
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

    /// <summary>The way that a heading in radians looks: north at 0, then east.</summary>
    protected static Vector3 Toward(float angle)
    {
        (float sin, float cos) = MathF.SinCos(angle);
        return new(sin, 0f, cos);
    }

    protected void Block(Vector3 place, float radius, float height) => obstacles.Add(new(place, radius, height));

    /// <summary>Something round that nobody walks through.</summary>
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
