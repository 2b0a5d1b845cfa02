using Engine;

/// <summary>Replaces the materials of all meshes on an object and its children, and restores them.</summary>
public class MaterialSwitcher : Component
{
    /// <summary>The original materials by the object's name. Objects of the same name share them.</summary>
    private readonly Dictionary<string, Material?[]> originMats = [];

    public Material?[] materials = [];

    public void Toggle(bool turnOn)
    {
        if (turnOn)
            TurnOn();
        else
            TurnOff();
    }

    public void TurnOn()
    {
        foreach (MeshRenderer renderer in SceneObject.GetComponentsInChildren<MeshRenderer>())
        {
            originMats.TryAdd(renderer.SceneObject.Name, renderer.SharedMaterials);
            renderer.SharedMaterials = materials;
        }
    }

    public void TurnOff()
    {
        foreach (MeshRenderer renderer in SceneObject.GetComponentsInChildren<MeshRenderer>())
        {
            if (originMats.TryGetValue(renderer.SceneObject.Name, out Material?[]? own))
                renderer.SharedMaterials = own;
        }
    }
}
