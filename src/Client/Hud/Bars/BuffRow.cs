/*
 * Show collects the visible effects in a static list, sorts it and lets the container call Fill,
 * which takes one place per effect and has that place's BuffControl draw it.
 */
using Engine;
using StatusEffectNameSpace;

/// <summary>A row with an icon for each of a character's status effects, positive ones first.</summary>
public sealed class BuffRow
{
    private static readonly Comparison<StatusEffect> buffsFirst = static (a, b) =>
        a.effectType == b.effectType ? 0
        : a.effectType == StatusEffectType.Buff ? -1
        : 1;

    // Shared by all rows, since it is only used during a call.
    private static readonly List<StatusEffect> sortedBuffs = World.ListUntilChange<StatusEffect>();

    private readonly UIDynamicContainer container;
    /// <summary>
    /// Keeps the control of each place, so that its children are looked up only once.
    /// </summary>
    private readonly Dictionary<Transform, BuffControl> controls = [];
    /// <summary>
    /// Created once, because Show can run each frame and would otherwise allocate a delegate per
    /// call.
    /// </summary>
    private readonly Action<CtrlGetter> fill;

    public BuffRow(Transform template)
    {
        container = new(template);
        fill = Fill;
    }

    public void Show(StatusController buffs)
    {
        foreach (StatusEffect buff in buffs.GetAllStatuses())
        {
            if (StatusEffectDataManager.GetStatusEffectShowData(buff.name) is { visOnBattleCharInfo: true })
                sortedBuffs.Add(buff);
        }
        Lists.BubbleSort(sortedBuffs, buffsFirst);
        container.Update(fill);
        // Must follow the update, since Fill reads the list; effects left in it would also appear
        // in the next row shown.
        sortedBuffs.Clear();
    }

    private void Fill(CtrlGetter getNext)
    {
        foreach (StatusEffect buff in sortedBuffs)
        {
            Transform place = getNext();
            if (!controls.TryGetValue(place, out BuffControl? control))
                controls.Add(place, control = new(place.SceneObject));
            control.Show(buff);
        }
    }
}
