/*
 * An offer arrives as a broadcast string, which opens the panel and fills one button per effect. A
 * click closes the panel and passes on only the button's index, so the buttons must keep the
 * offer's order. Each frame, an open panel closes if the shrine's object is inactive or the player
 * is missing, dead or out of range.
 */
using Engine;

/// <summary>Shows the effects that a shrine offers, as long as the player stands in it and hasn't chosen.</summary>
public class EffectChoice : Component
{
    public SceneObject? panel;
    public Button[] buttons = [];
    public StageRandomEffectObject? shrine;

    protected override void OnCreated()
    {
        this.Listen<string>(MessengerEvents.ON_EFFECTS_OFFERED, Show);
        for (int i = 0; i < buttons.Length; i++)
        {
            // Each handler needs its own copy: the loop has a single i, which would equal
            // buttons.Length at any click.
            int index = i;
            buttons[i].Clicked += () => Choose(index);
        }
    }

    protected override void OnFrame()
    {
        if (panel!.ActiveSelf && !(shrine!.SceneObject.ActiveSelf && IsPlayerNear()))
            panel.SetActive(false);
    }

    private bool IsPlayerNear() =>
        RoomStatic.GetSelfPlayer() is { isDead: false } player
        && Vector3.Distance(player.Transform.Position, shrine!.Transform.Position) <= shrine.detectionRadius;

    /// <param name="offer">The effects with their levels, as in "Haste-3;Rage-1;".</param>
    private void Show(string offer)
    {
        panel!.SetActive(true);
        string[] effects = offer.Split(';', StringSplitOptions.RemoveEmptyEntries);
        for (int i = 0; i < buttons.Length; i++)
        {
            // "Haste-3;Rage-1;" gives two entries, so a third button is hidden; effects beyond the
            // last button aren't shown.
            buttons[i].SceneObject.SetActive(i < effects.Length);
            if (i < effects.Length)
                Describe(buttons[i], effects[i].Split('-'));
        }
    }

    private static void Describe(Button button, string[] effect)
    {
        // Without data for the name, the title lacks it and the hint's key becomes "_TEXT".
        StatusEffectShowData? look = StatusEffectDataManager.GetStatusEffectShowData(effect[0]);
        button.Transform.Find("Text")!.GetComponent<Label>()!.Show("EFFECT_LEVEL", look?.showName ?? "", effect[1]);
        button.Transform.Find("Hint")!.GetComponent<Label>()!.Key = $"{look?.showName}_TEXT";
        button.Transform.Find("Icon")!.GetComponent<Sprite>()!.SpriteName = look?.icon ?? "";
    }

    private void Choose(int index)
    {
        panel!.SetActive(false);
        CharacterHelper.AttachStageRandomEffect(index);
    }
}
