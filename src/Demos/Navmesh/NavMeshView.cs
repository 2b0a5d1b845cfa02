/*
 * Uses two renderers: one gets a mesh of the whole navmesh at the start, the other a new mesh for
 * each path or point shown. Both meshes are collected in a GroundSketch, and On lifts every kind
 * of shape to its own height. NavMeshManager must have its navmesh loaded before OnStart runs, and
 * the Show methods need the renderer that is made there.
 */
using Engine;
using Lockstep.Math;
using Lockstep.PathFinding;

/// <summary>Draws the loaded navmesh and paths on it: the triangles that a path crosses, and the path itself.</summary>
public class NavMeshView : Component
{
    /// <summary>
    /// The distance between two layers. Shapes at the same height would flicker through each other,
    /// so ground, edges, corridor, borders, way and dots take the numbers 0 to 5.
    /// </summary>
    private static readonly Vector3 layer = new(0f, 0.02f, 0f);

    private MeshRenderer wayRenderer = null!;

    public Material? material;
    public Color ground = new(1f, 1f, 1f, 0.25f);
    public Color edges = new(1f, 1f, 1f, 0.55f);
    public Color borders = Color.White;
    public Color corridor = new(1f, 0.8f, 0.3f, 0.4f);
    public Color way = new(1f, 0.5f, 0.2f);
    public float thin = 0.055f;
    public float broad = 0.14f;

    protected override void OnStart()
    {
        AddRenderer().Mesh = DrawGround();
        wayRenderer = AddRenderer();
    }

    public void Show(TriangleGraphPath triangles, TrianglePointPath points)
    {
        var sketch = new GroundSketch();
        // The nodes are steps from one triangle to the next and each yields only the one it leads
        // to, so the start is added separately. A path within one triangle has no steps and shows
        // just this one.
        AddTriangle(sketch, triangles.startTri!);
        foreach (Connection<Triangle> step in triangles.nodes)
            AddTriangle(sketch, step.GetToNode());
        // Starts at 1 because each line joins a point to the one before: four points give three
        // lines, and a single point gives only its dot.
        for (int i = 1; i < points.getSize(); i++)
            sketch.AddLine(way, broad, On(points.vectors[i - 1], 4), On(points.vectors[i], 4));
        foreach (LVector3 point in points.vectors)
            sketch.AddDot(way, broad, On(point, 5));
        Show(sketch);
    }

    public void ShowPoint(LVector3 point)
    {
        var sketch = new GroundSketch();
        sketch.AddDot(way, broad * 2f, On(point, 5));
        Show(sketch);
    }

    /// <summary>
    /// The mesh is still null if no path or point was ever shown.
    /// </summary>
    protected override void OnDestroyed() => wayRenderer.Mesh?.Destroy();

    private Mesh DrawGround()
    {
        var sketch = new GroundSketch();
        TriangleGraph graph = NavMeshManager.NavMesh!.GetGraph();
        foreach (Triangle triangle in graph.GetNodes())
            sketch.AddArea(ground, On(triangle.a, 0), On(triangle.b, 0), On(triangle.c, 0));
        foreach (Triangle triangle in graph.GetNodes())
        {
            foreach (TriangleEdge edge in triangle.connections)
            {
                // Two neighbours both list the edge between them, and drawing a translucent line
                // twice would make it stronger. Between triangles 3 and 7, only 3 draws it.
                if (edge.toNode!.index > triangle.index)
                    sketch.AddLine(edges, thin, On(edge.rightVertex, 1), On(edge.leftVertex, 1));
            }
        }
        foreach (TriangleEdge edge in graph.Borders)
            sketch.AddLine(borders, thin * 2f, On(edge.rightVertex, 3), On(edge.leftVertex, 3));
        return sketch.ToMesh("Navmesh");
    }

    private void AddTriangle(GroundSketch sketch, Triangle triangle) =>
        sketch.AddArea(corridor, On(triangle.a, 2), On(triangle.b, 2), On(triangle.c, 2));

    private void Show(GroundSketch sketch)
    {
        // Each call builds a new mesh, so the last one is destroyed here or the meshes would pile
        // up.
        wayRenderer.Mesh?.Destroy();
        wayRenderer.Mesh = sketch.ToMesh("Way");
    }

    private MeshRenderer AddRenderer()
    {
        MeshRenderer renderer = SceneObject.AddComponent<MeshRenderer>();
        renderer.SharedMaterials = [material];
        renderer.CastsShadows = false;
        return renderer;
    }

    /// <summary>
    /// One is added so that even layer 0 lies above the real ground: layer 0 is raised by 0.02 and
    /// layer 5 by 0.12.
    /// </summary>
    private static Vector3 On(LVector3 point, int height) => point.ToVector3() + layer * (height + 1);
}
