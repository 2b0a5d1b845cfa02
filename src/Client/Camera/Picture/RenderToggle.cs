using Engine;

/// <summary>Lets its camera see with or without fog, whatever the scene has.</summary>
public class RenderToggle : Component, ICameraListener
{
    private bool previousFogState;

    public bool enableFog;

    public void OnBeforeRender(Camera camera)
    {
        previousFogState = World.RenderSettings.Fog;
        World.RenderSettings.Fog = enableFog;
    }

    public void OnAfterRender(Camera camera) => World.RenderSettings.Fog = previousFogState;
}
