using Engine;

/// <summary>Brings the effect that belongs to a piece of equipment.</summary>
public class EquipmentFXLoader : Component
{
    public void Load(SceneObject owner, Action<SceneObject> onLoaded) { }
}
