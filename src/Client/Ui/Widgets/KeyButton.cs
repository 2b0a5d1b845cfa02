using Engine;

/// <summary>A button that a key can press as well.</summary>
public abstract class KeyButton : Component
{
    public Key key;

    protected abstract void Press();

    protected override void OnStart() => GetComponent<Button>()!.Clicked = Press;

    protected override void OnFrame()
    {
        if (World.Input.IsPressed(key) && World.Ui.LeavesKeysTo(SceneObject))
            Press();
    }
}
