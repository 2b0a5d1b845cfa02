using Engine;

/// <summary>Changes a part of the hero's looks, or sends it to the smith.</summary>
public class WardrobeButton : Component
{
    public WardrobeRoom? room;

    /// <summary>Empty for the visit.</summary>
    public string part = "";
    public Key key;

    protected override void OnStart() => GetComponent<Button>()!.Clicked = Do;

    protected override void OnFrame()
    {
        if (World.Input.IsPressed(key))
            Do();
    }

    private void Do()
    {
        if (part == "")
            room!.Visit();
        else
            room!.Change(part);
    }
}
