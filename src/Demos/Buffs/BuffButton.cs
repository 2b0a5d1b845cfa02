using Engine;

/// <summary>Gives the hero one effect. The tables say what it is called and how it looks.</summary>
public class BuffButton : KeyButton
{
    public BuffRoom? room;
    public string effect = "";
    public Sprite? icon;
    public Label? text;

    protected override void Press() => room!.Want(effect);

    protected override void OnFrame()
    {
        if (StatusEffectDataManager.GetStatusEffectShowData(effect) is { } show && text!.Key == "")
        {
            icon!.SpriteName = show.icon;
            text.Key = show.showName;
        }
        base.OnFrame();
    }
}
