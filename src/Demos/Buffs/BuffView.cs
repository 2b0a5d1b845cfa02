/*
 * Redraws a character's HP bar, strengths and status effects in each late frame, reading them
 * afresh from the character instead of listening for changes. The list of rows pairs each effect
 * with the copied template that shows it. ShowEffects compares that list with the current effects
 * to decide whether to build new rows, then writes the texts of all rows.
 */
using Engine;
using StatusEffectNameSpace;

/// <summary>Shows a character's HP, strengths, and status effects with their number and time.</summary>
public class BuffView : Component
{
    private readonly List<(StatusEffect Effect, SceneObject Row)> rows = [];

    public FightableCharacter? character;
    public ProgressBar? bar;
    public Label? hp;
    public Label? strengths;

    // The parent of the rows, and their template.
    public Grid? list;
    public SceneObject? row;

    protected override void OnLateFrame()
    {
        bar!.Value = character!.GetHpRatio();
        hp!.Text = $"{character.curHP} / {character.maxHP}";
        CharacterEnhancement total = character.enhancement;
        List<StatusEffect> effects = character.statusController!.GetAllStatuses();
        strengths!.Show(
            "BUFFS_STRENGTHS",
            Percent(total.moveSpeedEnh.ToFloat()),
            Percent(total.attackEnh.ToFloat()),
            effects.Sum(ShieldOf)
        );
        ShowEffects(effects);
    }

    private void ShowEffects(List<StatusEffect> effects)
    {
        // Effects are compared in order, so one that was added, removed or moved rebuilds all
        // rows. Otherwise the rows stay and only their texts change, which spares copying and
        // laying out in each frame.
        if (!effects.SequenceEqual(rows.Select(static shown => shown.Effect)))
        {
            rows.ForEach(static shown => shown.Row.Destroy());
            rows.Clear();
            rows.AddRange(effects.Select(effect => (effect, row!.Copy(list!.Transform))));
            list!.Reposition();
        }
        rows.ForEach(static shown => Show(shown.Effect, shown.Row));
    }

    private static void Show(StatusEffect effect, SceneObject row)
    {
        StatusEffectShowData? show = StatusEffectDataManager.GetStatusEffectShowData(effect.name);
        Find<Sprite>(row, "Icon").SpriteName = show?.icon ?? "Star";
        // The counter holds the repeats after the first: 0 shows no number, 2 shows "x3". The time
        // below is divided by the same number, so 9 seconds left at x3 show as 3.
        string stacks = effect.accumulatedTimes > 0 ? $"  x{effect.accumulatedTimes + 1}" : "";
        Find<Label>(row, "Name").Text = World.Current.Localization.Get(show?.showName ?? effect.name) + stacks;
        Find<Label>(row, "Value")
            .Show("BUFFS_SECONDS", effect.remainDuration.ToFloat() / (effect.accumulatedTimes + 1));
    }

    private static int ShieldOf(StatusEffect effect) => effect.shieldLogic?.remainShield ?? 0;

    /// <summary>
    /// The share is a change from the normal strength: 0 gives 100%, 0.25 gives 125% and -0.3 gives
    /// 70%.
    /// </summary>
    private static string Percent(float share) => $"{100f + 100f * share:0}%";

    private static T Find<T>(SceneObject row, string name)
        where T : Component => row.FindChild(name)!.GetComponent<T>()!;
}
