using Engine;

/// <summary>Gives its camera the sky of the scene, when the camera came before the <see cref="SkyBoxSetting"/>.</summary>
public class SkyBoxSettingApply : Component
{
    protected override void OnStart() => SkyBoxSetting.SetSkyBox(GetComponent<Camera>());
}
