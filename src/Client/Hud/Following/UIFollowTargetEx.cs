using Engine;

/// <summary>Keeps a widget above an object that is given by its path.</summary>
public class UIFollowTargetEx : UIFollowTarget
{
    private SceneObject? pivot;

    public string targetPath = "";

    /// <summary>The offset from the object, in its local space.</summary>
    public new Vector3 offset = new(0f, 4f, 0f);

    /// <summary>Finds the object; false if there is none.</summary>
    public bool BindTarget()
    {
        if (World.Find(targetPath) is not { } found)
            return false;
        pivot = new SceneObject("UIPivot");
        pivot.Transform.SetParent(found.Transform);
        pivot.Transform.LocalPosition = offset;
        target = pivot.Transform;
        return true;
    }

    protected override void OnStart()
    {
        BindTarget();
        base.OnStart();
    }

    protected override void OnLateFrame()
    {
        if (target.IsAlive() || BindTarget())
            base.OnLateFrame();
        else
            Log.Warning($"Target path invalid:{targetPath}");
    }

    protected override void OnDestroyed() => pivot.OrNone()?.Destroy();
}
