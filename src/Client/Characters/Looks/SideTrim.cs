using Engine;

/// <summary>Lights the edges of the figure above it in the colour of its side.</summary>
public class SideTrim : Component
{
    private const string Trim = "_SideColor";

    /// <summary>Its alpha says how strongly.</summary>
    public Color color;

    protected override void OnEnabled()
    {
        if (Transform.Parent is not { } figure)
            return;
        foreach (Renderer renderer in figure.SceneObject.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            if (!Array.Exists(renderer.SharedMaterials, HasTrim))
                continue;
            foreach (Material? material in renderer.Materials)
            {
                if (HasTrim(material))
                    material!.SetColor(Trim, color);
            }
        }
    }

    private static bool HasTrim(Material? material) => material?.HasProperty(Trim) == true;
}
