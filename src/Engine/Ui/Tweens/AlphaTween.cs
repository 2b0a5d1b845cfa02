namespace Engine;

/// <summary>Fades its object's widget, or the panel on it.</summary>
public sealed class AlphaTween : Tweener<float>
{
    public override float Value
    {
        get => SceneObject.GetComponent<Panel>()?.Alpha ?? SceneObject.GetComponent<Widget>()?.Alpha ?? 1f;
        set
        {
            if (SceneObject.GetComponent<Panel>() is { } panel)
                panel.Alpha = value;
            else if (SceneObject.GetComponent<Widget>() is { } widget)
                widget.Alpha = value;
        }
    }

    public static AlphaTween Begin(SceneObject item, float duration, float to) => Begin<AlphaTween>(item, duration, to);

    protected override void Show(float share) => Value = From + (To - From) * share;
}
