namespace Engine;

/// <summary>A set of root objects that come and go together.</summary>
public sealed class Scene
{
    internal Scene(World world, string name)
    {
        World = world;
        Name = name;
    }

    public World World { get; }
    public string Name { get; }

    /// <summary>False once it has been unloaded.</summary>
    public bool IsLoaded { get; internal set; } = true;

    /// <summary>The living roots in their order.</summary>
    public IEnumerable<SceneObject> Roots
    {
        get
        {
            for (int i = 0; i < RootTransforms.Count; i++)
            {
                if (!RootTransforms[i].SceneObject.IsDestroyed)
                    yield return RootTransforms[i].SceneObject;
            }
        }
    }

    internal List<Transform> RootTransforms { get; } = [];

    /// <summary>Makes an object of any scene a root of this one.</summary>
    public void Adopt(SceneObject root)
    {
        root.Transform.LeaveParent();
        Claim(root);
        RootTransforms.Add(root.Transform);
    }

    internal void AddRoot(SceneObject root) => RootTransforms.Add(root.Transform);

    internal void RemoveRoot(SceneObject root) => RootTransforms.Remove(root.Transform);

    internal void Claim(SceneObject top)
    {
        if (top.Scene == this)
            return;
        top.Scene = this;
        for (int i = 0; i < top.Transform.ChildCount; i++)
            Claim(top.Transform.GetChild(i).SceneObject);
    }

    public override string ToString() => Name;
}
