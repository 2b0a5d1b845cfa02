using Engine;
using Lockstep.Math;

/// <summary>
/// Draws on the ground where an aimed skill will hit: a part of a disc, strips, or the way of a throw. What is built is then
/// only shown, hidden and turned.
/// </summary>
public partial class DrawMeshManager : Singleton<DrawMeshManager>
{
    private const string MaterialFolder = "Materials/";

    /// <summary>How far shapes lie above the ground, which would cover them.</summary>
    private const float Lift = 0.1f;

    private readonly List<SceneObject> meshObjs = [];
    private readonly Dictionary<string, Material> cachedMaterials = [];
    private SceneObject? paraGo;

    /// <summary>The last turn.</summary>
    private Quaternion defaultQua = Quaternion.Identity;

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

    /// <summary>Turns all shapes from the direction that they were built for, and puts them to a place.</summary>
    public void RotateMeshs(Vector3 baseDir, Vector3 nowDir, Transform targetTrans)
    {
        defaultQua = Quaternion.FromTo(baseDir, nowDir);
        foreach (SceneObject shape in meshObjs)
            shape.OrNone()?.Transform.SetPose(targetTrans.Position, defaultQua);
    }

    private SceneObject CreateMesh(MeshData meshData, AttackScopeInfo info)
    {
        SceneObject shape = meshData.isDrawParabolaCircle && paraGo.IsAlive() ? paraGo : new SceneObject("AttackScope");
        if (meshData.isDrawParabolaCircle)
            paraGo = shape;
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

    /// <summary>The game's own by that name; a plain colour where there is none.</summary>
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
