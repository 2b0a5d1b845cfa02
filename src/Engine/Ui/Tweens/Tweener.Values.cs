namespace Engine;

/// <summary>A tween between two values of one type.</summary>
public abstract class Tweener<T> : Tweener
    where T : struct
{
    public T From { get; set; }
    public T To { get; set; }

    /// <summary>The value that the object has now.</summary>
    [NotData]
    public abstract T Value { get; set; }

    public override void SetFromToCurrent() => From = Value;

    public override void SetToToCurrent() => To = Value;

    /// <summary>Starts a tween from the current value to another one. Reuses the object's tween of this type.</summary>
    public static TTween Begin<TTween>(SceneObject item, float duration, T to)
        where TTween : Tweener<T>, new()
    {
        TTween tween = Of<TTween>(item);
        tween.Duration = duration;
        tween.From = tween.Value;
        tween.To = to;
        tween.Factor = 0f;
        tween.PlayForward();
        return tween;
    }
}
