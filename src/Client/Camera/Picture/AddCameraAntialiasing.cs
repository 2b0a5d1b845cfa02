using Engine;

/// <summary>Gives its camera smooth edges where the camera turns out to show a hero on a panel, and goes.</summary>
public class AddCameraAntialiasing : Component
{
    private const string Showcase = "UIHero(Clone)";

    /// <summary>The panel is known only once the template that this came with has its place.</summary>
    protected override void OnFrame()
    {
        if (Transform.Parent?.Parent?.Parent is not { } root)
            return;
        if (root.SceneObject.Name == Showcase)
            SceneObject.GetOrAddComponent<Antialiasing>();
        Destroy();
    }
}
