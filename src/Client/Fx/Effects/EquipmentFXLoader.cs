using Engine;

/// <summary>Brings the effect that belongs to a piece of equipment.</summary>
public class EquipmentFXLoader : Component
{
    public BaseFX baseFX = new();

    public void Load(SceneObject owner, Action<SceneObject> onLoaded) =>
        FXManager.Instance.Play(baseFX.ExportFXInfo(owner), onLoaded);
}
