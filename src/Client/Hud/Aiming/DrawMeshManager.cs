using Engine;
using Lockstep.Math;

/// <summary>
/// Draws the area that an aimed skill will hit on the ground: sectors, strips, or the trajectory of a throw. Shapes are
/// built once, then only shown, hidden and rotated.
/// </summary>
public partial class DrawMeshManager : Singleton<DrawMeshManager>
{
    private const string MaterialFolder = "Materials/";

    /// <summary>The height of shapes above the ground, so that it doesn't cover them.</summary>
    private const float Lift = 0.1f;

    private readonly List<SceneObject> meshObjs = [];
    private readonly Dictionary<string, Material> cachedMaterials = [];
    private SceneObject? parabola;

    /// <summary>The last rotation.</summary>
    private Quaternion lastRotation = Quaternion.Identity;

    private static GameGlobalSettings.ParabolaAttackSetting Colors =>
        GameGlobalSettings.Instance?.playerOptions.parabolaAttackSetting ?? new();

    public void StartDraw() => SetMeshsActive(true);

    public void EndDraw()
    {
        line.OrNone()?.Enabled = false;
        SetMeshsActive(false);
    }

    public void SetMeshsActive(bool active)
    {
        foreach (SceneObject shape in meshObjs)
            shape.OrNone()?.SetActive(active);
    }

    public void DestroyMeshs()
    {
        foreach (SceneObject shape in meshObjs)
            shape.OrNone()?.Destroy();
        meshObjs.Clear();
    }

    public void ClearDrawMeshs()
    {
        DestroyMeshs();
        parabolaMesh.OrNone()?.Destroy();
        parabolaMesh = null;
    }

    /// <summary>Rotates all shapes from the direction that they were built for, and moves them to a target.</summary>
    public void RotateMeshs(Vector3 baseDir, Vector3 nowDir, Transform targetTrans)
    {
        lastRotation = Quaternion.FromTo(baseDir, nowDir);
        foreach (SceneObject shape in meshObjs)
            shape.OrNone()?.Transform.SetPose(targetTrans.Position, lastRotation);
    }

    private SceneObject CreateMesh(MeshData meshData, AttackScopeInfo info)
    {
        SceneObject shape =
            meshData.isDrawParabolaCircle && parabola.IsAlive() ? parabola : new SceneObject("AttackScope");
        if (meshData.isDrawParabolaCircle)
            parabola = shape;
        shape.Transform.SetPose(meshData.pivotPos + Vector3.Up * Lift, Quaternion.Identity);
        shape.Transform.SetParent(meshData.meshParent);
        MeshRenderer renderer = shape.GetOrAddComponent<MeshRenderer>();
        renderer.CastsShadows = false;
        renderer.Mesh = Build(meshData);
        renderer.SharedMaterials = [FindMaterial(shape.World, info.materialName)];
        meshObjs.Add(shape);
        return shape;
    }

    private static Mesh Build(MeshData data)
    {
        int[] triangles = data.GetTriangles();
        var mesh = new Mesh("AttackScope")
        {
            VertexCount = data.vertices.Count,
            Positions = [.. data.vertices],
            Uvs = data.uvs,
            Indices = triangles,
            SubMeshes = [new(0, triangles.Length)],
        };
        mesh.FindBounds();
        return mesh;
    }

    /// <summary>Finds a material of the game by its name, or creates one with a plain colour.</summary>
    private Material FindMaterial(World world, string name)
    {
        if (cachedMaterials.GetValueOrDefault(name).IsAlive())
            return cachedMaterials[name];
        string path = MaterialFolder + name;
        if (name != "" && world.Assets.Has<Material>(path) && world.Assets.Find<Material>(path) is { } found)
            return cachedMaterials[name] = found;
        return new(world.Graphics.FindShader("Unlit/Color"), name) { Color = Colors.parabolaAttackScopeColor };
    }
}
