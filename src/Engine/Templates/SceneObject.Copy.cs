namespace Engine;

public sealed partial class SceneObject
{
    /// <summary>
    /// A living copy of this object and all below it, named with "(Clone)" at the end. Without a parent it joins the active
    /// scene; it keeps its place relative to its parent.
    /// </summary>
    public SceneObject Copy(Transform? parent = null)
    {
        SceneObject copy = CopyBuilding(parent);
        copy.FinishBuilding();
        return copy;
    }

    /// <summary>A copy at a place in the world.</summary>
    public SceneObject Copy(Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        SceneObject copy = CopyBuilding(parent);
        copy.Transform.SetPose(position, rotation);
        copy.FinishBuilding();
        return copy;
    }

    /// <summary>The copy doesn't run before its building is finished.</summary>
    internal SceneObject CopyBuilding(Transform? parent)
    {
        if (IsDestroyed)
            throw new InvalidOperationException($"{Name} is destroyed and can't be copied");
        SceneObject copy = ObjectCopier.Copy(this, World.ActiveScene);
        copy.Name += "(Clone)";
        if (parent != null)
            copy.Transform.SetParent(parent, keepWorldPose: false);
        return copy;
    }
}
