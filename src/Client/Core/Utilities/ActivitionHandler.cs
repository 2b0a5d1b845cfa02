using Engine;

/// <summary>Switches its own object, for buttons and other things that scene data connects.</summary>
public class ActivitionHandler : Component
{
    public void Activate() => SceneObject.SetActive(true);

    public void Deactivate() => SceneObject.SetActive(false);
}
