using Engine;

/// <summary>Chooses one of the archer's shots. Its key is one of those that cast the skill, too.</summary>
public class ShotButton : KeyButton
{
    public RangeRoom? room;

    /// <summary>The archer's state.</summary>
    public string shot = "";

    /// <summary>Shown while this is the chosen shot.</summary>
    public SceneObject? mark;

    protected override void Press() => room!.Choose(shot);

    protected override void OnFrame()
    {
        base.OnFrame();
        mark?.SetActive(room!.Shot == shot);
    }
}
