using Engine;
using KvPackSystem;

/// <summary>The base of objects whose effects and loaded resources are released with them.</summary>
public class ResourceOwner : Component
{
    private readonly List<Remembered<SceneObject>> fxList = [];
    private readonly List<Resource> resList = [];

    public void AddFX(SceneObject fx)
    {
        fxList.RemoveAll(static known => known.OrNone() == null);
        if (!fxList.Contains(fx))
            fxList.Add(fx);
    }

    public void RemoveFX(SceneObject fx) => fxList.Remove(fx);

    /// <summary>Stops all effects of the object.</summary>
    public void ClearFXs()
    {
        Remembered<SceneObject>[] fxs = [.. fxList];
        fxList.Clear();
        foreach (Remembered<SceneObject> fx in fxs)
            FXManager.Instance.Stop(fx.OrNone());
    }

    public void AddResource(Resource res)
    {
        if (!resList.Contains(res))
            resList.Add(res);
    }

    public void RemoveResource(Resource res) => resList.Remove(res);

    /// <summary>Releases all resources that the object has loaded.</summary>
    public void ClearResources()
    {
        resList.ForEach(static res => res.Release());
        resList.Clear();
    }

    protected override void OnDestroyed()
    {
        ClearFXs();
        ClearResources();
    }
}
