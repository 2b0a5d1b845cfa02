namespace Engine;

/// <summary>A set of root objects that come and go together.</summary>
public sealed class Scene
{
    internal Scene(World world, string name)
    {
        World = world;
        Name = name;
        LoadedAt = world.Clock.Time;
    }

    public World World { get; }
    public string Name { get; }

    /// <summary>False as soon as unloading begins: from then on nothing in the scene becomes active.</summary>
    public bool IsLoaded { get; internal set; } = true;

    /// <summary>The living roots in their order.</summary>
    public IEnumerable<SceneObject> Roots
    {
        get
        {
            var walk = new Transform.ChildEnumerator(RootTransforms);
            while (walk.MoveNext())
                yield return walk.Current.SceneObject;
        }
    }

    internal float LoadedAt { get; }

    internal List<Transform> RootTransforms { get; } = [];

    /// <summary>Moves an object to this scene, as its last root. Its world position doesn't change.</summary>
    public void Adopt(SceneObject item)
    {
        if (item.IsDestroyed)
            return;
        item.Transform.SetParent(null);
        item.Transform.LeaveParent();
        Claim(item);
        AddRoot(item);
        item.RefreshActive();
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
