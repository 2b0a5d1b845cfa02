using Engine;

/// <summary>Keeps its object, and what listens from there, when the scene changes.</summary>
public class MessengerHelper : Component
{
    protected override void OnCreated() => SceneObject.KeepAcrossScenes();
}
