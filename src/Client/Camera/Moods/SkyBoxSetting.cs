using Engine;

/// <summary>Sets a scene's sky on every camera that shows the battle.</summary>
public class SkyBoxSetting : Component
{
    public Material? material;

    static SkyBoxSetting() => World.Changed += static () => current = null;

    public static SkyBoxSetting? current { get; private set; }

    /// <summary>Sets the current scene's sky on a camera, if the scene has one.</summary>
    public static void SetSkyBox(Camera? camera)
    {
        if (current.IsAlive())
            current.SetSkybox(camera);
    }

    public void OnCameraChanged(Camera? camera) => SetSkybox(camera);

    public void SetSkybox(Camera? camera) => camera.OrNone()?.Sky = material;

    protected override void OnCreated()
    {
        current = this;
        GameMainCamera.Instance.onGameMainCameraChanged += OnCameraChanged;
    }

    protected override void OnDestroyed()
    {
        GameMainCamera.Instance.onGameMainCameraChanged -= OnCameraChanged;
        if (current == this)
            current = null;
    }
}
