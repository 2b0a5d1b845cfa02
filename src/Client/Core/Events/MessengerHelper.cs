using Engine;

/// <summary>Keeps its object, and so the listeners on it, when the scene changes.</summary>
public class MessengerHelper : Component
{
    protected override void OnCreated() => SceneObject.KeepAcrossScenes();
}
