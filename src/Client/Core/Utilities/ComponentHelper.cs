using Engine;

/// <summary>Adds components by the names of their types, for other rooms.</summary>
public static class ComponentHelper
{
    /// <summary>Adds a component by its type's names; where the namespace doesn't have it, by the bare name. Null when there is none.</summary>
    public static Component? AddComponentByName(SceneObject target, string componentName, string namespaceName = "")
    {
        string fullName = namespaceName == "" ? componentName : $"{namespaceName}.{componentName}";
        Type? type = target.World.Types.Find(fullName) ?? target.World.Types.Find(componentName);
        return type != null && type.IsSubclassOf(typeof(Component)) ? target.AddComponent(type) : null;
    }
}
