using Engine;

/// <summary>A button on the screen, and a key that does the same.</summary>
public abstract class KeyButton : Component
{
    public Key key;

    protected abstract void Press();

    protected override void OnStart() => GetComponent<Button>()!.Clicked = Press;

    protected override void OnFrame()
    {
        if (World.Input.IsPressed(key))
            Press();
    }
}
