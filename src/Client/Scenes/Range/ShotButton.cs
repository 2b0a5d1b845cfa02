using Engine;

/// <summary>Lets the archer of the range shoot in one of her ways. Its key is one of those that cast the skill, too.</summary>
public class ShotButton : Component
{
    public RangeRoom? room;

    /// <summary>The archer's state.</summary>
    public string shot = "";
    public Key key;

    protected override void OnStart() => GetComponent<Button>()!.Clicked = Choose;

    protected override void OnFrame()
    {
        if (World.Input.IsPressed(key))
            Choose();
    }

    private void Choose() => room!.Choose(shot);
}
