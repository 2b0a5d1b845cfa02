namespace Engine;

/// <summary>
/// The top of a screen panel. It scales its content so that the design size always fits on the screen; the remaining
/// width or height can be used as well. UI cameras see a height of 2.
/// </summary>
public sealed class UiRoot : Component
{
    /// <summary>The size that panels are made for.</summary>
    public int ManualWidth { get; set; } = 1280;
    public int ManualHeight { get; set; } = 720;

    /// <summary>The height of the screen in units.</summary>
    public int ActiveHeight => System.Math.Max(ManualHeight, Mathf.RoundToInt(ManualWidth / Aspect));

    public float ActiveWidth => ActiveHeight * Aspect;

    /// <summary>Screen pixels per unit.</summary>
    public float PixelsPerUnit => (float)World.Screen.Height / ActiveHeight;

    /// <summary>The frame in which the screen appeared.</summary>
    internal int FirstFrame { get; private set; }

    /// <summary>When the screen appeared, in <see cref="Ui.SeenTime"/>.</summary>
    internal double OpenTime { get; private set; }

    private float Aspect => (float)World.Screen.Width / System.Math.Max(World.Screen.Height, 1);

    protected internal override void OnEnabled()
    {
        World.Ui.Add(this);
        FirstFrame = World.Clock.FrameCount;
        OpenTime = World.Ui.SeenTime;
        Fit();
    }

    protected internal override void OnDisabled() => World.Ui.Remove(this);

    internal void Fit()
    {
        Vector3 scale = Vector3.One * (2f / System.Math.Max(ActiveHeight, 1));
        if (Transform.LocalScale.x == scale.x && Transform.LocalScale.y == scale.y)
            return;
        Transform.LocalScale = scale;
        World.Ui.NoteScreenChange();
    }
}
