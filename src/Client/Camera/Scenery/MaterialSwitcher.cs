using Engine;

/// <summary>Gives all meshes of an object and below it another set of materials, and takes it back.</summary>
public class MaterialSwitcher : Component
{
    /// <summary>What each mesh had before the first switch, by its object's name: those of one name share a look.</summary>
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
