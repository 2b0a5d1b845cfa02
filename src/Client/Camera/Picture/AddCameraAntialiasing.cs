using Engine;

/// <summary>Adds antialiasing to its camera if that shows a hero on a panel, then removes itself.</summary>
public class AddCameraAntialiasing : Component
{
    private const string Showcase = "UIHero(Clone)";

    /// <summary>Waits until the instantiated object has its parent, which tells where it is used.</summary>
    protected override void OnFrame()
    {
        if (Transform.Parent?.Parent?.Parent is not { } root)
            return;
        if (root.SceneObject.Name == Showcase)
            SceneObject.GetOrAddComponent<Antialiasing>();
        Destroy();
    }
}
