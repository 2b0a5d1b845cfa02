namespace Engine;

/// <summary>Turns its object.</summary>
public sealed class RotationTween : Tweener<Vector3>
{
    /// <summary>How far the object is turned, in degrees, relative to its parent.</summary>
    public override Vector3 Value
    {
        get => Transform.LocalEulerAngles;
        set => Transform.LocalEulerAngles = value;
    }

    public static RotationTween Begin(SceneObject item, float duration, Vector3 to) =>
        Begin<RotationTween>(item, duration, to);

    protected override void Show(float share) => Value = From + (To - From) * share;
}
