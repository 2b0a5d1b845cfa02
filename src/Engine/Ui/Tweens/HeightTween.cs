namespace Engine;

/// <summary>Makes its object's widget higher or lower.</summary>
public sealed class HeightTween : Tweener<int>
{
    public override int Value
    {
        get => SceneObject.GetComponent<Widget>()?.Height ?? 0;
        set => SceneObject.GetComponent<Widget>()?.SetSize(SceneObject.GetComponent<Widget>()!.Width, value);
    }

    public static HeightTween Begin(SceneObject item, float duration, int to) => Begin<HeightTween>(item, duration, to);

    protected override void Show(float share) => Value = Mathf.RoundToInt(From + (To - From) * share);
}
