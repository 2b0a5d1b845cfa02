using Engine;

/// <summary>Shrinks a button while it is pressed.</summary>
public class PressMotion : Component
{
    private const float Seconds = 0.07f;
    private const float PressedScale = 0.94f;

    private Vector3? home;

    private void OnPress(bool isPressed)
    {
        home ??= Transform.LocalScale;
        ScaleTween.Begin(SceneObject, Seconds, home.Value * (isPressed ? PressedScale : 1f));
    }

    /// <summary>Resets the scale, for a panel that is closed while the button is pressed.</summary>
    protected override void OnDisabled() => Transform.LocalScale = home ?? Transform.LocalScale;
}
