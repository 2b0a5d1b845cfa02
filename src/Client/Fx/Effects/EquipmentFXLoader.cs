using Engine;

/// <summary>Loads and plays the effect of a piece of equipment.</summary>
public class EquipmentFXLoader : Component
{
    public BaseFX baseFX = new();

    public void Load(SceneObject owner, Action<SceneObject> onLoaded) =>
        FXManager.Instance.Play(baseFX.ExportFXInfo(owner), onLoaded);
}
