using Engine;

namespace EventHandler;

/// <summary>Changes the scene's fog, ambient light and sky.</summary>
public class RenderSettingsAction : BaseAction
{
    public bool fog;
    public Color fogColor;
    public FogMode fogMode;
    public float fogDensity;
    public float fogEndDistance;
    public float fogStartDistance;
    public Color ambientLight;

    /// <summary>The sky's material; null for the plain sky.</summary>
    public Material? skybox;

    public override void Execute(EventHandlerHandler handler)
    {
        RenderSettings picture = World.RenderSettings;
        picture.Fog = fog;
        picture.FogColor = fogColor;
        picture.FogMode = fogMode;
        picture.FogDensity = fogDensity;
        picture.FogStart = fogStartDistance;
        picture.FogEnd = fogEndDistance;
        picture.AmbientSky = picture.AmbientGround = ambientLight;
        picture.Sky = skybox;
    }
}
