/*
 * Draws a line as a row of quads, one between each two neighbouring points, turned towards the
 * camera that is drawing. Draw takes that camera's mesh from the FacingQuads, lets Fill work out
 * how far the ribbon reaches to both sides of each point, and adds the mesh to the draw list.
 * SetCorners writes each point into the quads that meet there. The mesh is filled again on every
 * Draw, so points changed in place show without any further call.
 */
namespace Engine;

/// <summary>Draws a ribbon through points that always faces the camera.</summary>
public sealed class LineRenderer : Renderer
{
    private readonly FacingQuads quads = new("Line");

    /// <summary>The points of the line. The array may be changed in place.</summary>
    public Vector3[] Points { get; set; } = [];

    public float StartWidth { get; set; } = 0.1f;
    public float EndWidth { get; set; } = 0.1f;
    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = Color.White;

    /// <summary>True: the points are in world space. False: they are relative to this object.</summary>
    public bool UsesWorldSpace { get; set; } = true;

    public LineRenderer() => CastsShadows = false;

    public override Bounds Bounds
    {
        get
        {
            if (Points.Length == 0)
                return new(Transform.Position, default);
            Vector3 min = Points[0];
            Vector3 max = Points[0];
            foreach (Vector3 point in Points)
            {
                min = Vector3.Min(min, point);
                max = Vector3.Max(max, point);
            }
            var box = Bounds.MinMax(min, max);
            // Only the points are transformed. The widths are added afterwards in world units, as
            // in Fill, so the object's scale doesn't change them.
            if (!UsesWorldSpace)
                box = box.Transform(Transform.LocalToWorld);
            // The ribbon can turn any way, so the box grows by half the larger width on all axes.
            return new(box.center, box.extents + Vector3.One * (MathF.Max(StartWidth, EndWidth) / 2f));
        }
    }

    /// <summary>
    /// The default material stands in only when there are no shared materials at all; otherwise the
    /// first one decides, and if that gives null, nothing is drawn.
    /// </summary>
    private Material? Look => SharedMaterials.Length > 0 ? SharedMaterials[0].OrNone() : World.EffectMaterials.Line;

    protected internal override void DrawSample(DrawList list) => FacingQuads.AddSample(list, Look);

    protected internal override void Draw(DrawList list)
    {
        // A single point makes no quad, and Fill would divide by zero for it.
        if (Points.Length < 2 || Look is not { } material)
            return;
        // The vertices are stored relative to this place, and ItemAt moves them back through the
        // item's World matrix, so both must get the same value.
        Vector3 middle = Bounds.center;
        Mesh mesh = quads.Begin(list.Camera, Points.Length - 1);
        Fill(mesh, middle, list);
        list.Add(
            FacingQuads.ItemAt(middle, mesh, material) with
            {
                CastsShadows = CastsShadows,
                ReceivesShadows = ReceivesShadows,
            }
        );
    }

    protected internal override void OnDestroyed() => quads.Destroy();

    private void Fill(Mesh mesh, Vector3 middle, DrawList list)
    {
        Vector3 eye = list.Eye;
        Vector3 ahead = list.EyeRotation * Vector3.Forward;
        // Stays zero until a point has a side, so points before that get no width.
        var side = Vector3.Zero;
        for (int i = 0; i < Points.Length; i++)
        {
            // Runs from 0 to 1 by index, not by length: three points get 0, 0.5 and 1 however far
            // apart they are.
            float part = i / (Points.Length - 1f);
            Vector3 point = PointInWorld(i);
            // The direction from the previous point to the next, so that both pieces share one
            // edge at a bend. At the ends, the point itself replaces the missing neighbour.
            Vector3 way =
                PointInWorld(System.Math.Min(i + 1, Points.Length - 1)) - PointInWorld(System.Math.Max(i - 1, 0));
            // At right angles to both the line and the view, which makes the ribbon face the
            // camera. An orthographic camera looks the same way everywhere, so its forward
            // direction replaces the ray to the point.
            Vector3 across = Vector3.Cross(way, list.Camera.IsOrthographic ? ahead : point - eye).Normalized;
            if (across != Vector3.Zero)
                side = across; // A line towards the camera has no side: keeps the last one.
            Vector3 half = side * (Mathf.Lerp(StartWidth, EndWidth, part) / 2f);
            SetCorners(mesh, i, part, point - middle + half, point - middle - half);
        }
    }

    /// <summary>The end of one piece and the beginning of the next.</summary>
    private void SetCorners(Mesh mesh, int point, float part, Vector3 low, Vector3 high)
    {
        Color color = Color.Lerp(StartColor, EndColor, part);
        // A quad's corners are lower start, upper start, upper end, lower end. Point 1 thus fills
        // corners 3 and 2 of the first quad, then 4 and 5, which begin the second. The first point
        // ends no quad and the last begins none.
        if (point > 0)
            Set(point * 4 - 1, point * 4 - 2);
        if (point < Points.Length - 1)
            Set(point * 4, point * 4 + 1);

        void Set(int lower, int upper)
        {
            mesh.Positions[lower] = low;
            mesh.Positions[upper] = high;
            // Replaces the coordinates from FacingQuads, so that a texture spans the whole line
            // instead of each quad.
            mesh.Uvs![lower] = new(part, 0f);
            mesh.Uvs[upper] = new(part, 1f);
            mesh.Colors![lower] = mesh.Colors[upper] = color;
        }
    }

    private Vector3 PointInWorld(int index) => UsesWorldSpace ? Points[index] : Transform.TransformPoint(Points[index]);
}
