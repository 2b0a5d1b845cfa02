using Engine;

/// <summary>Lets a button give way under a finger.</summary>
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

    /// <summary>A panel that closes under the finger comes back as it was.</summary>
    protected override void OnDisabled() => Transform.LocalScale = home ?? Transform.LocalScale;
}
