namespace Engine;

/// <summary>Copies objects with all below them. References between copied parts lead to the copies; all others are shared.</summary>
internal sealed class ObjectCopier
{
    private static ObjectCopier? spare;

    private readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);
    private readonly List<(EngineObject Source, EngineObject Copy)> parts = [];

    /// <summary>The copy is inactive until <see cref="SceneObject.FinishBuilding()"/> is called.</summary>
    public static SceneObject Copy(SceneObject source, Scene scene, SceneObject? parent = null)
    {
        // A setter may copy another object in turn, so the cached copier must not be reused until this call is done.
        ObjectCopier copier = spare ?? new();
        spare = null;
        SceneObject copy = copier.CopyObjects(source, scene, parent);
        try
        {
            copier.CopyData();
        }
        catch
        {
            copy.DestroyNow();
            throw;
        }
        spare = copier;
        return copy;
    }

    private SceneObject CopyObjects(SceneObject source, Scene scene, SceneObject? parent)
    {
        var copy = new SceneObject(source.Name, scene, parent);
        Note(source, copy);
        Note(source.Transform, copy.Transform);
        foreach (Component component in source.Components)
        {
            if (component is not Transform && !component.IsDestroyed)
                CopyComponent(component, copy);
        }
        foreach (Transform child in source.Transform)
            CopyObjects(child.SceneObject, scene, copy);
        return copy;
    }

    private void CopyComponent(Component source, SceneObject owner)
    {
        Component copy = owner.Attach((Component)Activator.CreateInstance(source.GetType())!);
        copy.Id = source.Id;
        Note(source, copy);
    }

    private void Note(EngineObject source, EngineObject copy)
    {
        copies.Add(source, copy);
        parts.Add((source, copy));
    }

    private void CopyData()
    {
        foreach ((EngineObject source, EngineObject copy) in parts)
            DataType.Of(source.GetType()).CopyMembers(source, copy, copies);
        parts.Clear();
        copies.Clear();
    }
}
