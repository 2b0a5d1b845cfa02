namespace Engine;

public sealed partial class SceneObject
{
    /// <summary>
    /// An active copy of this object and its descendants, with "(Clone)" added to the name. Without a parent it goes
    /// into the active scene; its local position is kept.
    /// </summary>
    public SceneObject Copy(Transform? parent = null)
    {
        SceneObject copy = CopyBuilding(parent);
        copy.FinishBuilding();
        return copy;
    }

    /// <summary>A copy at a position and rotation in world space.</summary>
    public SceneObject Copy(Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        SceneObject copy = CopyBuilding(parent);
        copy.Transform.SetPose(position, rotation);
        copy.FinishBuilding();
        return copy;
    }

    /// <summary>A copy that stays inactive until <see cref="FinishBuilding()"/> is called.</summary>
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
