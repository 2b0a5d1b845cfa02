namespace Engine;

/// <summary>Moves its object.</summary>
public sealed class PositionTween : Tweener<Vector3>
{
    /// <summary>The object's place, relative to its parent.</summary>
    public override Vector3 Value
    {
        get => Transform.LocalPosition;
        set => Transform.LocalPosition = value;
    }

    public static PositionTween Begin(SceneObject item, float duration, Vector3 to) =>
        Begin<PositionTween>(item, duration, to);

    protected override void Show(float share) => Value = From + (To - From) * share;
}
