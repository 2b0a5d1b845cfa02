/*
 * Fills the icon, mask and count label below one place of a row from a status effect; a child that
 * the place lacks is skipped.
 */
using Engine;
using StatusEffectNameSpace;

/// <summary>One icon in a row of status effects.</summary>
public sealed class BuffControl(SceneObject place)
{
    private readonly Sprite? icon = place.Transform.Find("Icon")?.GetComponent<Sprite>();
    private readonly Sprite? mask = place.Transform.Find("Mask")?.GetComponent<Sprite>();
    private readonly Label? accTimes = place.Transform.Find("AccTimes")?.GetComponent<Label>();

    public void Show(StatusEffect buff)
    {
        // Without visible show data the icon keeps its earlier sprite; BuffRow filters by the same
        // condition before it calls this.
        if (StatusEffectDataManager.GetStatusEffectShowData(buff.name) is { visOnBattleCharInfo: true } look)
            icon?.SpriteName = look.icon;
        mask?.FillAmount = FindRest(buff);
        accTimes?.SceneObject.SetActive(buff.accumulatedTimes > 0);
        // The label shows one more than accumulatedTimes: 2 gives "x3", while 0 hides the label.
        if (buff.accumulatedTimes > 0)
            accTimes?.Text = CharacterInfoUIHandler.FormattedCount.Get(buff.accumulatedTimes + 1);
    }

    /// <summary>The remaining share of the effect's time; 0 for effects without an end.</summary>
    private static float FindRest(StatusEffect buff) =>
        buff.lifecycle is StatusEffect.Lifecycle.Duration or StatusEffect.Lifecycle.DurationOrDone
        && buff.maxDuration > 0
            ? (buff.remainDuration / buff.maxDuration).ToFloat()
            : 0f;
}
