/*
 * Builds one mesh out of the shapes of the object's collider proxy. OnStart passes them to Add,
 * which chooses AddBox or AddRound; both describe their surfaces as grids of points, and AddGrid
 * appends these to the shared lists. Build comes last and copies the lists into the mesh.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Adds a mesh in the form of an object's simulated shapes.</summary>
public class ShapeModel : Component
{
    private const int Wedges = 6;
    /// <summary>
    /// Three columns enclose two strips, so six wedges make 12 strips of 30 degrees each.
    /// </summary>
    private const int ColumnsPerWedge = 3;
    private const int Rings = 10;

    /// <summary>
    /// Positions, normals and colours grow together: the same index in all three describes one
    /// vertex, and `indices` refers to it.
    /// </summary>
    private readonly List<Vector3> positions = [];
    private readonly List<Vector3> normals = [];
    private readonly List<Color> colors = [];
    private readonly List<int> indices = [];

    public Material? material;
    public Color color = Color.White;

    /// <summary>The colour of every other shape, and of every other wedge of what is round.</summary>
    public Color stripes = Color.White;

    protected override void OnStart()
    {
        List<ColliderInfo> shapes = GetComponent<KvColliderProxy>()!.allColliderInfos;
        for (int i = 0; i < shapes.Count; i++)
            Add(shapes[i], i % 2 == 0 ? color : stripes);
        MeshRenderer renderer = SceneObject.AddComponent<MeshRenderer>();
        renderer.Mesh = Build();
        renderer.SharedMaterials = material.IsAlive() ? [material] : [];
    }

    private void Add(ColliderInfo info, Color paint)
    {
        Vector3 center = info.center.ToVector3();
        // For round shapes, half the height less the radius tells how far the centres of the caps
        // are from the middle. Height 2 and radius 0.5 give 0.5; a height below the diameter would
        // give less than 0 and is raised to 0, which makes a sphere.
        if (info.colType is EColType.AABB or EColType.OBB)
            AddBox(center, info.size.ToVector3() * 0.5f, paint);
        else
            AddRound(
                center,
                info.radius.ToFloat(),
                MathF.Max(info.height.ToFloat() * 0.5f - info.radius.ToFloat(), 0f)
            );
    }

    private void AddBox(Vector3 center, Vector3 half, Color paint)
    {
        for (int face = 0; face < 6; face++)
        {
            // Faces 0 to 3 turn about the y axis by 0, 90, 180 and 270 degrees. Faces 4 and 5 get
            // 810 and 990 degrees about x, which equal 90 and 270: the top and the bottom.
            Quaternion turn =
                face < 4 ? Quaternion.Euler(0f, face * 90f, 0f) : Quaternion.Euler(face * 180f + 90f, 0f, 0f);
            // Takes a corner on the side z = -1 of a cube, turns it, and only then scales it, so
            // that `half` applies to the box's own axes.
            Vector3 Corner(float x, float y) => center + Vector3.Scale(turn * new Vector3(x, y, -1f), half);
            AddGrid(2, 2, turn * Vector3.Back, paint, (i, j) => Corner(i * 2f - 1f, j * 2f - 1f));
        }
    }

    /// <summary>A sphere; with <paramref name="end"/> above 0, a capsule.</summary>
    private void AddRound(Vector3 center, float radius, float end)
    {
        for (int wedge = 0; wedge < Wedges; wedge++)
        {
            // A wedge starts at the angle where the one before ends: wedge 1 at column 2. The
            // vertices there exist twice, so the colours meet at a sharp edge.
            int first = wedge * (ColumnsPerWedge - 1);
            // A unit vector, which serves as the normal too. Rings 0 to 9 become steps 0 to 4 and
            // 4 to 8, from -90 to 90 degrees; rings 4 and 5 both lie at 0.
            Vector3 Direction(int column, int ring)
            {
                // Both halves have a ring at the middle; the straight side of a capsule is between them.
                int step = ring < Rings / 2 ? ring : ring - 1;
                (float y, float side) = Mathf.SinCos((step / (Rings - 2f) - 0.5f) * MathF.PI);
                (float z, float x) = Mathf.SinCos((first + column) * MathF.Tau / (Wedges * (ColumnsPerWedge - 1)));
                return new(x * side, y, z * side);
            }
            AddGrid(
                ColumnsPerWedge,
                Rings,
                null,
                wedge % 2 == 0 ? color : stripes,
                (i, j) => center + Direction(i, j) * radius + Vector3.Up * (j < Rings / 2 ? -end : end),
                Direction
            );
        }
    }

    private void AddGrid(
        int columns,
        int rows,
        Vector3? normal,
        Color paint,
        Func<int, int, Vector3> position,
        Func<int, int, Vector3>? direction = null
    )
    {
        // Indices count from the start of the whole mesh, so the grid needs the number of vertices
        // that were there before it.
        int first = positions.Count;
        for (int j = 0; j < rows; j++)
        for (int i = 0; i < columns; i++)
        {
            positions.Add(position(i, j));
            normals.Add(normal ?? direction!(i, j));
            colors.Add(paint);
            // The last column and the last row only close the cells before them.
            if (i == columns - 1 || j == rows - 1)
                continue;
            // The cell's other corners are one further and one row further. In a grid of 3 columns
            // that starts at 0, the cell at i = 1, j = 1 has the corners 4, 5, 7 and 8.
            int corner = first + j * columns + i;
            indices.AddRange([
                corner,
                corner + columns,
                corner + 1,
                corner + 1,
                corner + columns,
                corner + columns + 1,
            ]);
        }
    }

    private Mesh Build()
    {
        var mesh = new Mesh(SceneObject.Name)
        {
            VertexCount = positions.Count,
            Positions = [.. positions],
            Normals = [.. normals],
            Colors = [.. colors],
            Indices = [.. indices],
            SubMeshes = [new(0, indices.Count)],
        };
        mesh.FindBounds();
        return mesh;
    }
}
