namespace Engine;

/// <summary>Draws the surface that a moving edge, such as a sword's, sweeps through the air.</summary>
[FrameOrder(FrameOrder.Particles)]
public sealed class BladeTrail : Renderer
{
    // A blade moves far between two frames, so the trail is drawn as a curve of several pieces.
    private const int PiecesPerFrame = 4;

    private readonly FacingQuads quads = new("Blade trail");
    private readonly List<Edge> path = [];
    private float time;

    private readonly record struct Edge(Vector3 Root, Vector3 Tip, float Time);

    public BladeTrail()
    {
        CastsShadows = false;
        ReceivesShadows = false;
    }

    /// <summary>The ends of the edge, in this object's space.</summary>
    public Vector3 Root { get; set; }
    public Vector3 Tip { get; set; } = Vector3.Up;

    /// <summary>Seconds for which the trail grows after the component is enabled; 0 for no limit.</summary>
    public float Duration { get; set; }

    /// <summary>Seconds after which a part of the trail disappears.</summary>
    public float Lifetime { get; set; } = 0.16f;
    public Color Color { get; set; } = Color.White;

    public override Bounds Bounds
    {
        get
        {
            if (path.Count == 0)
                return new(Transform.Position, default);
            (Vector3 min, Vector3 max) = (path[0].Root, path[0].Root);
            foreach (Edge edge in path)
            {
                min = Vector3.Min(min, Vector3.Min(edge.Root, edge.Tip));
                max = Vector3.Max(max, Vector3.Max(edge.Root, edge.Tip));
            }
            return Bounds.MinMax(min, max);
        }
    }

    protected internal override void OnEnabled()
    {
        path.Clear();
        time = 0f;
    }

    protected internal override void OnLateFrame()
    {
        time += World.Clock.Delta;
        path.RemoveAll(edge => time - edge.Time > Lifetime);
        if (Duration == 0f || time <= Duration)
            path.Add(new(Transform.TransformPoint(Root), Transform.TransformPoint(Tip), time));
    }

    protected internal override void OnDestroyed() => quads.Destroy();

    private Material? Look => SharedMaterials.Length > 0 ? SharedMaterials[0].OrNone() : World.EffectMaterials.Line;

    protected internal override void DrawSample(DrawList list) => FacingQuads.AddSample(list, Look);

    protected internal override void Draw(DrawList list)
    {
        if (path.Count < 2 || Look is not { } material)
            return;
        int pieces = (path.Count - 1) * PiecesPerFrame;
        Vector3 middle = Bounds.center;
        Mesh mesh = quads.Begin(list.Camera, pieces);
        Edge from = At(0f);
        for (int i = 0; i < pieces; i++)
        {
            Edge to = At((i + 1f) / PiecesPerFrame);
            SetCorners(mesh, i * 4, from, middle);
            SetCorners(mesh, i * 4 + 3, to, middle);
            from = to;
        }
        list.Add(FacingQuads.ItemAt(middle, mesh, material));
    }

    /// <summary>Sets the two vertices at one end of a piece; a quad's order is root, tip, tip, root.</summary>
    private void SetCorners(Mesh mesh, int root, in Edge edge, Vector3 middle)
    {
        int tip = root % 4 == 0 ? root + 1 : root - 1;
        float age = Mathf.Clamp01((time - edge.Time) / Lifetime);
        (mesh.Positions[root], mesh.Positions[tip]) = (edge.Root - middle, edge.Tip - middle);
        (mesh.Uvs![root], mesh.Uvs[tip]) = (new(age, 0f), new(age, 1f));
        mesh.Colors![root] = mesh.Colors[tip] = Color;
    }

    /// <summary>A point of the smooth curve through the recorded edges; edge i is at place i.</summary>
    private Edge At(float place)
    {
        int index = System.Math.Min((int)place, path.Count - 2);
        float part = place - index;
        Edge a = path[System.Math.Max(index - 1, 0)];
        Edge b = path[index];
        Edge c = path[index + 1];
        Edge d = path[System.Math.Min(index + 2, path.Count - 1)];
        return new(
            Curve(a.Root, b.Root, c.Root, d.Root, part),
            Curve(a.Tip, b.Tip, c.Tip, d.Tip, part),
            Mathf.Lerp(b.Time, c.Time, part)
        );
    }

    /// <summary>Catmull-Rom interpolation between b and c; a and d are the neighbours.</summary>
    private static Vector3 Curve(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float part)
    {
        Vector3 straight = Vector3.Lerp(b, c, part);
        float bend = part * (1f - part) / 2f;
        return straight + ((b - a + b - c) * (1f - part) + (c - d + c - b) * part) * bend;
    }
}
