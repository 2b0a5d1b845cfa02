/*
 * Holds four tables of rows that scripts load through the Init methods, and answers lookups
 * against them. Effects and stage effects are found by name and level together, looks by name
 * alone, and the rows for puppets and projectiles by scanning the whole list. A lookup sees only
 * what the matching Init has loaded. The lookups hand out table rows rather than copies made here,
 * so the state of a row is common to its users.
 */
using Lua;

/// <summary>The status effects of the game as the design tables have them. Scripts hand the tables over.</summary>
public static class StatusEffectDataManager
{
    /// <summary>An effect at one level.</summary>
    public readonly record struct EffectKey(string name, int level)
    {
        public override string ToString() => $"{name}, level {level}";
    }

    /// <summary>
    /// Keys compare by value, so levels 1 and 2 of one name are two separate rows.
    /// </summary>
    private static readonly DataTable<EffectKey, StatusEffectData> effects = new(
        data => new(data.name, data.level),
        data => $"Duplicated status effect data. name = {data.name}, level = {data.level}"
    );

    private static readonly DataTable<string, StatusEffectShowData> looks = new(
        data => data.name,
        data => $"Duplicated status effect show data. name = {data.name}"
    );

    private static readonly DataTable<EffectKey, StageRandomEffectData> stageEffects = new(
        data => new(data.name, data.level),
        data => $"Duplicated stageRandomEffect  data. name = {data.name}, level = {data.level}"
    );

    /// <summary>A list: each row is its own key.</summary>
    private static readonly DataTable<BuffForEffectStateData, BuffForEffectStateData> effectForStateDataList = new(
        data => data,
        data => ""
    );

    /// <summary>
    /// Each read builds a new lazy query, so the next lookup goes through the records as they are
    /// then.
    /// </summary>
    private static IEnumerable<BuffForEffectStateData> EffectStateBuffs =>
        effectForStateDataList.Records.Cast<BuffForEffectStateData>();

    public static void Init(TableHandle lt) => effects.Load(lt);

    public static void InitShow(TableHandle lt) => looks.Load(lt);

    public static void InitEffectStateBuff(TableHandle lt) => effectForStateDataList.Load(lt);

    public static void InitStagerandomEffect(TableHandle lt) => stageEffects.Load(lt);

    /// <summary>Clears the source of an earlier application from the row, since all applications share it.</summary>
    public static StatusEffectData? GetStatusEffectData(string statusEffectName, int level)
    {
        StatusEffectData? data = effects.Find(new(statusEffectName, level));
        // A second lookup of the same name and level also wipes what was written into assistData
        // after the first, so write it after the lookup and use it before the next one.
        data?.assistData.Reset();
        return data;
    }

    internal static void ReportMissing(string name, int level) =>
        effects.ReportMissing(new(name, level), $"Cannot find status config: {name} - {level}");

    public static StatusEffectShowData? GetStatusEffectShowData(string statusEffectName) =>
        looks.Find(statusEffectName);

    public static StageRandomEffectData? GetStageRandomEffectData(string effectName, int level) =>
        stageEffects.Find(new(effectName, level));

    /// <summary>
    /// Appends to the caller's list without clearing it. A row that matches both a puppet and a
    /// projectile appears twice if both lookups fill the same list.
    /// </summary>
    public static void GetEffectForStateDatasByPuppetID(int puppetID, List<BuffForEffectStateData> datas) =>
        datas.AddRange(EffectStateBuffs.Where(data => data.affectPuppets.Contains(puppetID)));

    public static void GetEffectForStateDatasByProjectileName(string projName, List<BuffForEffectStateData> datas) =>
        datas.AddRange(EffectStateBuffs.Where(data => data.affectProjectiles.Contains(projName)));
}
