using Engine;

/// <summary>Switches fog on or off for its camera only.</summary>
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
