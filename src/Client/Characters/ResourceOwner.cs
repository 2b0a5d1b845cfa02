using Engine;

/// <summary>Somebody whose effects end with him, should nobody stop them earlier.</summary>
public class ResourceOwner : Component
{
    private readonly List<SceneObject> fxList = [];

    public void AddFX(SceneObject fx)
    {
        fxList.RemoveAll(static known => !known.IsAlive());
        if (!fxList.Contains(fx))
            fxList.Add(fx);
    }

    public void RemoveFX(SceneObject fx) => fxList.Remove(fx);

    /// <summary>Stops them all.</summary>
    public void ClearFXs()
    {
        SceneObject[] fxs = [.. fxList];
        fxList.Clear();
        foreach (SceneObject fx in fxs)
            FXManager.Instance.Stop(fx);
    }

    protected override void OnDestroyed() => ClearFXs();
}
