/// <summary>Changes a part of the hero's looks, or sends it to the smith.</summary>
public class WardrobeButton : KeyButton
{
    public WardrobeRoom? room;

    /// <summary>The part that the button changes; empty for one that ends the visit.</summary>
    public string part = "";

    protected override void Press()
    {
        if (part == "")
            GetComponent<UIMoveToNpc>()!.Run();
        else
            room!.Change(part);
    }
}
