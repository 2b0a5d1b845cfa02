namespace Engine;

/// <summary>Scales its object.</summary>
public sealed class ScaleTween : Tweener<Vector3>
{
    public override Vector3 Value
    {
        get => Transform.LocalScale;
        set => Transform.LocalScale = value;
    }

    public static ScaleTween Begin(SceneObject item, float duration, Vector3 to) =>
        Begin<ScaleTween>(item, duration, to);

    protected override void Show(float share) => Value = From + (To - From) * share;
}
