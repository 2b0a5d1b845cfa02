/// <summary>A button that changes a part of the hero's looks, or sends the hero to the smith.</summary>
public class WardrobeButton : KeyButton
{
    public WardrobeRoom? room;

    /// <summary>The part to change; empty for the button that sends the hero to the smith.</summary>
    public string part = "";

    protected override void Press()
    {
        if (part == "")
            room!.Visit();
        else
            room!.Change(part);
    }
}
