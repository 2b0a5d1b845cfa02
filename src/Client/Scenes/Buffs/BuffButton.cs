using Engine;

/// <summary>Gives the hero one effect. The tables say what it is called and how it looks.</summary>
public class BuffButton : Component
{
    public BuffRoom? room;
    public string effect = "";
    public Key key;
    public Sprite? icon;
    public Label? text;

    protected override void OnFrame()
    {
        if (StatusEffectDataManager.GetStatusEffectShowData(effect) is { } show && text!.Key == "")
        {
            icon!.SpriteName = show.icon;
            text.Key = show.showName;
        }
        if (World.Input.IsPressed(key))
            Give();
    }

    protected override void OnStart() => GetComponent<Button>()!.Clicked = Give;

    private void Give() => room!.Want(effect);
}
