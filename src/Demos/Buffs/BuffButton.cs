using Engine;

/// <summary>A button that gives the hero a status effect. Its name and icon come from the tables.</summary>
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
