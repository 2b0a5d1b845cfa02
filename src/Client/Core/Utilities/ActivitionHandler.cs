using Engine;

/// <summary>Activates or deactivates its own object, for buttons and other callers that scene data connects.</summary>
public class ActivitionHandler : Component
{
    public void Activate() => SceneObject.SetActive(true);

    public void Deactivate() => SceneObject.SetActive(false);
}
