/*
 * Keeps what scripts' tables say about monsters in static tables and answers lookups from them.
 * Most Init methods fill a table of their own, but those for attributes merge their rows into one
 * dictionary, by tag and level. GetMonsterData joins the three sources: it finds the monster's
 * record, attaches the list of immunities and copies in the attributes of the level asked for. The
 * dictionary lasts until the world changes, so attributes must be loaded again after that.
 */
using Engine;
using Lockstep.Math;
using Lua;

/// <summary>
/// The tables of monsters, which scripts load. The effects that monsters carry come first, since monsters refer to
/// them.
/// </summary>
public static class MonsterDataManager
{
    private static readonly DataTable<int, MonsterData> monsters = new(
        data => data.monsterID,
        data => $"Duplicated monster data for monsterID: [{data.monsterID}]"
    );

    private static readonly DataTable<int, MonsterBuffImmuneData> immunities = new(
        data => data.buffImmuneID,
        data => $"Duplicated monster buff immune data for buffImmuneID: [{data.buffImmuneID}]"
    );

    private static readonly DataTable<MonsterSkillData.Key, MonsterSkillData> monsterSkills = new(
        data => new(data.monsterID, data.stateName),
        data => $"Duplicated monster skill data. monsterID = [{data.monsterID}], stateName = [{data.stateName}]"
    );

    private static readonly DataTable<string, BaseFXConfig> effects = new(
        config => config.configID,
        config => $"Duplicated monster base FX config data: [{config.configID}]"
    );

    private static readonly DataTable<int, MonsterHeroCorrectionData> heroCorrections = new(
        data => data.heroID,
        data => $"Duplicated monster hero correction config data: [{data.heroID}]"
    );

    /// <summary>
    /// Keyed by tag, not by monster ID, so monsters with the same tag share one entry for a level.
    /// An attribute that no loaded table sets for that entry stays 0.
    /// </summary>
    private static readonly Dictionary<MonsterAttrData.Key, MonsterAttrData> attributesByLevel = [];

    /// <summary>Ends a message about missing attributes with the file of the latest ones.</summary>
    private static string attributesPlace = "";

    // The scripts' functions for monsters that have a player's body.
    public static FunctionHandle? preloadMonsterPlayer;
    public static FunctionHandle? setupMonsterPlayer;

    /// <summary>
    /// Runs once, before the class is first used, so there is a single subscription. Without the
    /// clearing, levels that the next world's tables leave out would keep the old values, since
    /// loading only adds or overwrites.
    /// </summary>
    static MonsterDataManager() =>
        World.Changed += static () =>
        {
            attributesByLevel.Clear();
            attributesPlace = "";
        };

    public static void InitMonsterData(TableHandle lt) =>
        monsters.Load(
            lt,
            static data =>
            {
                data.skillIDs.ForEach(SkillDataManager.Expect);
                // An ID of 0 stands for a monster without immunities, so no row is expected for
                // it.
                if (data.buffImmuneID != 0)
                    immunities.Expect(data.buffImmuneID);
            }
        );

    public static void InitMonsterBuffImmune(TableHandle lt) => immunities.Load(lt);

    /// <summary>
    /// Only the monster's ID is checked here. The state names wait for ExpectSkillStates, which
    /// needs a Monster object to ask for its states.
    /// </summary>
    public static void InitMonsterSkillData(TableHandle lt) =>
        monsterSkills.Load(lt, static data => monsters.Expect(data.monsterID));

    public static void InitMonsterBaseFXConfigs(TableHandle lt) => effects.Load(lt);

    public static void InitMonsterHeroCorrectData(TableHandle lt) => heroCorrections.Load(lt);

    public static void InitMonsterDataArmor(TableHandle lt) =>
        InitMonsterAttrData(lt, (data, value) => data.basicArmor = value);

    public static void InitMonsterDataHP(TableHandle lt) =>
        InitMonsterAttrData(lt, (data, value) => data.basicHP = value);

    public static void InitMonsterDataAttack(TableHandle lt) =>
        InitMonsterAttrData(lt, (data, value) => data.basicAttack = value);

    public static void InitMonsterDataDefence(TableHandle lt) =>
        InitMonsterAttrData(lt, (data, value) => data.basicDefence = value);

    public static void InitMonsterDatCrit(TableHandle lt) =>
        InitMonsterAttrData(lt, (data, value) => data.basicCrit = value);

    /// <summary>
    /// The cell holds the raw integer of the fixed-point number, not the number itself, so it must
    /// not go through an ordinary conversion to LFloat.
    /// </summary>
    public static void InitMonsterDatCritResist(TableHandle lt) =>
        InitMonsterAttrData(lt, (data, value) => data.basicCritResist = LFloat.FromRaw(value));

    /// <summary>A monster's data at a level. The next call for the same kind changes them in the same record.</summary>
    public static MonsterData? GetMonsterData(int monsterID, int level)
    {
        if (monsters.Find(monsterID) is not { } data)
        {
            Log.Warning($"No data config for monsterID: [{monsterID}]{monsters.Place}");
            return null;
        }
        // This hands over the table's own list, not a copy: adding to it would change the
        // immunities of other monsters too. Without a matching row the record keeps the list it
        // had, which is empty at first.
        if (immunities.Find(data.buffImmuneID) is { } immunity)
            data.immnueBuffs = immunity.buffs;
        // The level must match exactly; there is no fallback to a lower one. A known monster
        // therefore still gives null if its tag has no attributes at this level.
        if (!attributesByLevel.TryGetValue(new(data.tag, level), out MonsterAttrData? attributes))
        {
            Log.Warning($"No attr config for monster: [tag = {data.tag}, level = {level}]{attributesPlace}");
            return null;
        }
        data.SetAttributes(attributes);
        return data;
    }

    /// <summary>
    /// Without a monster or a state name there is nothing to look up, so callers may pass 0, null
    /// or an empty name and get null.
    /// </summary>
    public static MonsterSkillData? GetMonsterSkillData(int monsterID, string? stateName) =>
        monsterID == 0 || string.IsNullOrEmpty(stateName) ? null : monsterSkills.Find(new(monsterID, stateName));

    /// <summary>Warns the author of rows for states that their monster doesn't have.</summary>
    internal static void ExpectSkillStates(Monster monster)
    {
        foreach (MonsterSkillData data in monsterSkills.Records)
        {
            if (data.monsterID == monster.monsterID && monster.GetStateByName(data.stateName) == null)
                monsterSkills.ReportMissing(
                    new(data.monsterID, data.stateName),
                    $"[{monster.SceneObject.Name}] has no state [{data.stateName}], but a row of effects for it"
                );
        }
    }

    /// <summary>
    /// Unlike GetMonsterData, this needs no level and logs no warning here; an unknown ID gives
    /// null.
    /// </summary>
    public static string? GetMonsterPrefab(int monsterID) => monsters.Find(monsterID)?.prefab;

    public static List<BaseFXConfig>? GetMonsterBaseFXs(int monsterID) => monsters.Find(monsterID)?.baseFXs;

    public static BaseFXConfig? GetMonsterBaseFXConfig(string configID) => effects.Find(configID);

    /// <summary>Finds an effect that a table names, and warns its author if there is none.</summary>
    internal static BaseFXConfig? ExpectMonsterBaseFXConfig(string configID)
    {
        // MonsterData.From calls this for the items of its cell of effects, while the monsters
        // load. The record keeps what is found at that moment, so effects loaded afterwards don't
        // reach it.
        effects.Expect(configID);
        return effects.Find(configID);
    }

    public static MonsterHeroCorrectionData? GetMonsterHeroCorrectionData(int heroID) => heroCorrections.Find(heroID);

    public static void PreloadMonsterPlayer(SceneObject monObj, string monType, Action? cb = null) =>
        ScriptHelp.Tell(preloadMonsterPlayer, monObj, monType, cb);

    public static void SetupMonsterPlayer(SceneObject monObj, TableHandle args) =>
        ScriptHelp.Tell(setupMonsterPlayer, monObj, args);

    /// <summary>Each table sets one attribute; a later row replaces the values of an earlier one.</summary>
    private static void InitMonsterAttrData(TableHandle lt, Action<MonsterAttrData, int> set)
    {
        attributesPlace = $" in {DataTable.Locate<AttrData>(lt)}";
        foreach (AttrData row in DataTable.Read<AttrData>(lt))
        {
            // One row holds a tag's values for several levels. Each is rounded down, not towards
            // zero: 12.9 becomes 12 and -0.5 becomes -1.
            foreach ((int level, float value) in row.values)
            {
                var key = new MonsterAttrData.Key(row.tag, level);
                // The first table to name a tag and level creates the entry, and the others fill
                // in their attribute on the same object. The tables of attributes can thus load in
                // any order.
                if (!attributesByLevel.TryGetValue(key, out MonsterAttrData? attributes))
                    attributesByLevel[key] = attributes = new();
                set(attributes, (int)MathF.Floor(value));
            }
        }
    }
}
