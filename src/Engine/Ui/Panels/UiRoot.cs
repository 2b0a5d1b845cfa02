namespace Engine;

/// <summary>
/// The top of a screen panel. Below it one unit is a pixel of the design size, whatever the window's size: the design
/// always fits in, and what is left over belongs to the panel. UI cameras see a height of 2.
/// </summary>
public sealed class UiRoot : Component
{
    /// <summary>The size that panels are made for.</summary>
    public int ManualWidth { get; set; } = 1280;
    public int ManualHeight { get; set; } = 720;

    /// <summary>The units from the bottom of the screen to its top.</summary>
    public int ActiveHeight => System.Math.Max(ManualHeight, Mathf.RoundToInt(ManualWidth / Aspect));

    public float ActiveWidth => ActiveHeight * Aspect;

    /// <summary>How many pixels of the screen make a unit.</summary>
    public float PixelsPerUnit => (float)World.Screen.Height / ActiveHeight;

    private float Aspect => (float)World.Screen.Width / System.Math.Max(World.Screen.Height, 1);

    protected internal override void OnEnabled()
    {
        World.Ui.Add(this);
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
