/*
 * Tests navmeshes that come from scene objects: one built from the meshes under a NavMeshSurface,
 * one described in a component's data. Both scenes are read from JSON templates and copied into
 * the World of the base class. The first gets its meshes in code and needs a World.Step before its
 * navmesh is read; the second is turned into a TriangleNavMesh directly.
 */
using Engine;
using Lockstep.Math;
using Lockstep.PathFinding;

public class NavMeshSceneDataTests : WorldTest
{
    /// <summary>
    /// The component types must be known to the World before a template names them.
    /// </summary>
    public NavMeshSceneDataTests() => World.Types.Add(typeof(NavMeshBaker).Assembly);

    [Fact]
    public void A_surface_leads_over_its_flat_meshes()
    {
        SceneObject map = Template
            .Read(
                World,
                """
                {
                  "components": { "NavMeshSurface": {}, "NavMeshBaker": { "navMeshes": ["."] } },
                  "children": [
                    { "name": "Left", "components": { "MeshRenderer": {} } },
                    { "name": "Right", "position": [4, 0, 0], "components": { "MeshRenderer": {} } },
                    { "name": "Wall", "position": [8, 0, 0], "rotation": [0, 0, 90], "components": { "MeshRenderer": {} } }
                  ]
                }
                """
            )
            .Copy();
        var square = new Mesh("Square")
        {
            Positions = [new(0, 0, 0), new(0, 0, 4), new(4, 0, 4), new(4, 0, 0)],
            Indices = [0, 1, 2, 0, 2, 3],
            SubMeshes = [new(0, 6)],
        };
        foreach (MeshRenderer renderer in map.GetComponentsInChildren<MeshRenderer>())
            renderer.Mesh = square;
        // The meshes have to be in place before this step, since the navmesh is read right after
        // it.
        World.Step();

        TriangleNavMesh ground = map.GetComponent<NavMeshSurface>()!.NavMesh!;
        // Two flat squares of two triangles each; the upright wall adds none.
        Assert.Equal(4, ground.GetGraph().GetNodes().Count);
        var way = new TrianglePointPath();
        Assert.True(ground.FindPath(new(1, 0, 1), new(7, 0, 1), way));
        // The way crosses the seam between the squares at x = 4 without an extra point there.
        Assert.Equal([new(1, 0, 1), new(7, 0, 1)], way.vectors);
    }

    [Fact]
    public void A_scene_can_keep_the_description_of_its_navmesh()
    {
        const string text = """
            {
              "components": {
                "NavMeshTool": {
                  "mapId": 3, "mapRoot": ".",
                  "data": { "mapID": 3, "endX": 4.5, "pathVertices": [[0, 0, 0], [0, 0, 4], [4, 0, 0]], "pathTriangles": [0, 1, 2] }
                }
              }
            }
            """;
        NavMeshTool tool = Template.Read(World, text).Copy().GetComponent<NavMeshTool>()!;
        Assert.Same(tool.SceneObject, tool.mapRoot);
        // Numbers in this text are whole units, so 4.5 becomes raw 45000. The agentRadius is
        // missing from the text and keeps its default.
        Assert.Equal(45000, tool.data.endX.RawValue);
        Assert.Equal(LFloat.half, tool.data.agentRadius);
        Assert.Equal(new(0, 0, 4), new TriangleNavMesh(tool.data).GetGraph().GetTriangle(0)!.b);
    }
}
