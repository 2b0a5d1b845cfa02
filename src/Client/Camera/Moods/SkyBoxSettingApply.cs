using Engine;

/// <summary>
/// Sets the scene's sky on its camera, in case that was bound before the <see cref="SkyBoxSetting"/> existed.
/// </summary>
public class SkyBoxSettingApply : Component
{
    protected override void OnStart() => SkyBoxSetting.SetSkyBox(GetComponent<Camera>());
}
