/*
 * Tweens a widget's width in whole units, passing its current height back unchanged.
 */
namespace Engine;

/// <summary>Makes its object's widget wider or narrower.</summary>
public sealed class WidthTween : Tweener<int>
{
    /// <summary>
    /// Without a widget, this reads 0 and ignores writes.
    /// </summary>
    public override int Value
    {
        get => SceneObject.GetComponent<Widget>()?.Width ?? 0;
        set => SceneObject.GetComponent<Widget>()?.SetSize(value, SceneObject.GetComponent<Widget>()!.Height);
    }

    public static WidthTween Begin(SceneObject item, float duration, int to) => Begin<WidthTween>(item, duration, to);

    /// <summary>
    /// From 10 to 20, a share of 0.26 gives 12.6, shown as 13.
    /// </summary>
    protected override void Show(float share) => Value = Mathf.RoundToInt(From + (To - From) * share);
}
