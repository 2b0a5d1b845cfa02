using Engine;

/// <summary>A place that robots may walk to.</summary>
public class AIMoveTargetBase : Component
{
    public virtual bool IsAvaiable() => SceneObject.ActiveInHierarchy;
}
