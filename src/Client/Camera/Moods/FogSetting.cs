using Engine;

/// <summary>Sets a scene's fog until the scene is destroyed.</summary>
public class FogSetting : Component
{
    /// <summary>Stored fog settings.</summary>
    [Data]
    public class FogArgs
    {
        public Color color = Color.White;

        // The distances at which the fog begins and at which it hides everything.
        public float start;
        public float end = 100f;

        public FogMode mode;

        public void Store(RenderSettings settings)
        {
            color = settings.FogColor;
            (start, end) = (settings.FogStart, settings.FogEnd);
            mode = settings.FogMode;
        }

        /// <summary>Always restores linear fog, whatever <see cref="mode"/> is.</summary>
        public void Restore(RenderSettings settings)
        {
            settings.FogColor = color;
            (settings.FogStart, settings.FogEnd) = (start, end);
            settings.FogMode = FogMode.Linear;
        }
    }

    private readonly FogArgs origin = new();

    public FogArgs fog = new();

    static FogSetting() => World.Changed += static () => fogForShader = null;

    /// <summary>The fog of the last scene that had one, for the <see cref="ShaderController"/>.</summary>
    public static FogArgs? fogForShader { get; private set; }

    protected override void OnStart()
    {
        origin.Store(World.RenderSettings);
        World.RenderSettings.Fog = true;
        fog.Restore(World.RenderSettings);
    }

    protected override void OnFrame() => fogForShader = fog;

    /// <summary>Restores the previous fog, unless the next scene has already set its own.</summary>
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
