using Engine;

/// <summary>Lets the archer of the range shoot in one of her ways.</summary>
public class ShotButton : Component
{
    public RangeRoom? room;

    /// <summary>The archer's state.</summary>
    public string shot = "";
    public Key key;

    protected override void OnStart() => GetComponent<Button>()!.Clicked = Shoot;

    protected override void OnFrame()
    {
        if (World.Input.IsPressed(key))
            Shoot();
    }

    private void Shoot() => room!.Want(shot);
}
