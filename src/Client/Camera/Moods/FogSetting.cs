using Engine;

/// <summary>The fog of a scene, for as long as the scene is there.</summary>
public class FogSetting : Component
{
    /// <summary>A fog as it can be kept.</summary>
    [Data]
    public class FogArgs
    {
        public Color color = Color.White;

        // Where it begins, and where nothing else is seen.
        public float start;
        public float end = 100f;

        public FogMode mode;

        public void Store(RenderSettings settings)
        {
            color = settings.FogColor;
            (start, end) = (settings.FogStart, settings.FogEnd);
            mode = settings.FogMode;
        }

        /// <summary>The mode isn't brought back: fog from here is linear.</summary>
        public void Restore(RenderSettings settings)
        {
            settings.FogColor = color;
            (settings.FogStart, settings.FogEnd) = (start, end);
            settings.FogMode = FogMode.Linear;
        }
    }

    private readonly FogArgs origin = new();

    public FogArgs fog = new();

    /// <summary>The last scene's that had one, for the <see cref="ShaderController"/>.</summary>
    public static FogArgs? fogForShader { get; private set; }

    protected override void OnStart()
    {
        origin.Store(World.RenderSettings);
        World.RenderSettings.Fog = true;
        fog.Restore(World.RenderSettings);
    }

    protected override void OnFrame() => fogForShader = fog;

    /// <summary>The next scene may be there already, with a fog of its own.</summary>
    protected override void OnDestroyed()
    {
        if (!IsShown(World.RenderSettings))
            return;
        World.RenderSettings.Fog = false;
        origin.Restore(World.RenderSettings);
    }

    private bool IsShown(RenderSettings settings) =>
        settings is { Fog: true, FogMode: FogMode.Linear }
        && settings.FogStart == fog.start
        && settings.FogEnd == fog.end;
}
