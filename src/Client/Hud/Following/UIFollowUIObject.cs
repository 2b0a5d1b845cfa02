using Engine;

/// <summary>Keeps an effect below a widget.</summary>
public class UIFollowUIObject : Component
{
    [NotData]
    public SceneObject? uiObject { get; set; }

    /// <summary>Where the effect moves.</summary>
    [NotData]
    public Plane fxPlane { get; set; }
}
