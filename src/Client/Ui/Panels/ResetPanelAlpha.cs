/*
 * Each lifecycle callback passes its own mode to Reset, which writes the alpha only if that mode
 * is the configured one.
 */
using Engine;

/// <summary>Resets a panel's alpha, which a tween may have changed.</summary>
public class ResetPanelAlpha : Component
{
    public enum ResetMode
    {
        ResetOnAwake,
        ResetOnEnable,
        ResetOnStart,
    }

    public ResetMode mode = ResetMode.ResetOnEnable;
    public float alpha = 1f;

    private Panel? panel;

    public void Reset(ResetMode tarMode)
    {
        if (tarMode == mode)
            panel.OrNone()?.Alpha = alpha;
    }

    protected override void OnCreated()
    {
        // Has to come before Reset, which silently does nothing while the panel is null.
        panel = GetComponent<Panel>();
        Reset(ResetMode.ResetOnAwake);
    }

    protected override void OnEnabled() => Reset(ResetMode.ResetOnEnable);

    protected override void OnStart() => Reset(ResetMode.ResetOnStart);
}
