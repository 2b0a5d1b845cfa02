/// <summary>Lets the archer of the range shoot in one of her ways. Its key is one of those that cast the skill, too.</summary>
public class ShotButton : KeyButton
{
    public RangeRoom? room;

    /// <summary>The archer's state.</summary>
    public string shot = "";

    protected override void Press() => room!.Choose(shot);
}
