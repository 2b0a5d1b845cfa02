/*
 * Holds the delegates through which scripts answer questions about a player, and the methods that
 * put those questions for the client. Each delegate gets the player's luaData, and its loosely
 * typed answer is converted here to a bool, a number or a SkillKey. Buff questions are asked anew
 * on each call, while dodge skills and passive skills are kept in the player's SkillCache. Those
 * kept answers last until ResetPlayerSkillCache or ClearPlayerSkillCache drops them;
 * RefreshPlayerSkillCache leaves them in place.
 */
using Engine;
using Lockstep.Math;
using Lua;

// Questions about a player that only scripts can answer. They set these delegates, which get the player's own record. A
// delegate that is missing, or throws during a fight, gives no answer.
public static partial class SkillDataManager
{
    public delegate object? GetSkillModeDelegate(int skillID, TableHandle? playerInfo);

    public delegate string? GetMeleeBuffDelegate(TableHandle? playerInfo);

    public delegate bool TestBuffImmnueDelegate(string buffID, TableHandle? playerInfo);

    public delegate object? GetBuffTimeBonusDelegate(string buffID, TableHandle? playerInfo);

    public delegate object? GetDamBuffDelegate(TableHandle? playerInfo);

    public delegate object? GetDamBonusByBuffDelegate(string[] buffIDs, TableHandle? playerInfo);

    public delegate object? GetAttackSkillInfoDelegate(int attackIndex, TableHandle? playerInfo);

    public delegate object? GetDodgeSkillInfoDelegate(int dodgeType, TableHandle? playerInfo);

    public delegate object? GetSkillIDByStateNameDelegate(string stateName, TableHandle? playerInfo);

    public static GetSkillModeDelegate? getSkillMode;
    public static TestBuffImmnueDelegate? testBuffImmune;
    public static GetBuffTimeBonusDelegate? getBuffTimeBonus;
    public static GetDodgeSkillInfoDelegate? getDodgeSkillInfo;

    // The client doesn't call these: scripts set them for each other.
    public static GetMeleeBuffDelegate? getMeleeBuff;
    public static GetDamBuffDelegate? getDamBuff;
    public static GetDamBonusByBuffDelegate? getDamOnByTargetBuffs;
    public static GetDamBonusByBuffDelegate? getDamByByTargetBuffs;
    public static GetDamBonusByBuffDelegate? getDamOnBySelfBuffs;
    public static GetDamBonusByBuffDelegate? getDamByBySelfBuffs;
    public static GetAttackSkillInfoDelegate? getAttackSkillInfo;
    public static GetSkillIDByStateNameDelegate? getSkillIDByStateName;

    /// <summary>
    /// The static lambda can't capture variables, so the tuple carries the arguments in and the
    /// answer out. Its initial false is the result when there is no answer, so the buff then
    /// applies.
    /// </summary>
    public static bool TestBuffImmune(string buffID, Player player) =>
        Guard
            .Ask(
                testBuffImmune,
                (buffID, player, isImmune: false),
                static (test, asked) => asked with { isImmune = test(asked.buffID, asked.player.playerData.luaData) }
            )
            .isImmune;

    /// <summary>The fraction by which a buff lasts longer; scripts return its raw fixed-point value.</summary>
    public static LFloat GetBuffTimeBonus(string buffID, Player player) =>
        Guard
            .Ask(
                getBuffTimeBonus,
                (buffID, player, bonus: LFloat.zero),
                static (get, asked) =>
                    asked with
                    {
                        bonus = LFloat.FromRaw(Convert.ToInt64(get(asked.buffID, asked.player.playerData.luaData))),
                    }
            )
            .bonus;

    /// <summary>
    /// Convert.ToInt32 turns null into 0, so a missing delegate counts as no requirement.
    /// </summary>
    public static int GetMaxSPRequirementBySkillConfig(Player player) =>
        Convert.ToInt32(LuaFunctionHelper.GetMaxSPRequirementOfEquippedSkills?.Invoke(player.playerData.luaData));

    /// <summary>While the player has none, each call asks the scripts again, since one may have been learned.</summary>
    public static List<SkillKey> GetPassiveSkills(Player player)
    {
        // This is the cache's own list, not a copy, so callers mustn't change it.
        List<SkillKey> skills = GetSkillCacheSafe(player).passiveSkillInfos;
        if (skills.Count == 0 && AskForPassiveSkills(player) is { } rows)
        {
            // These keys are separate from those in skillIDToSkillKey, so a level that AddSkill
            // updates there doesn't reach them.
            skills.AddRange(rows.GetArrayEnumerator<TableHandle>().Select(SkillKey.From));
            // Checks the passive data only when the list is filled, not on each call.
            skills.ForEach(static key => skillPassiveDataMap.Expect((key.skillID, key.level)));
        }
        return skills;
    }

    public static bool GetDodgeSkillData(DodgeType dodgeType, Player player, SkillInitiativeData data)
    {
        // Leaves the cache untouched, so the dodge is looked up once scripts have set the
        // delegate.
        if (getDodgeSkillInfo == null)
            return false;
        Dictionary<DodgeType, SkillKey?> known = GetSkillCacheSafe(player).dodgeTypeToSkillInfo;
        if (!known.TryGetValue(dodgeType, out SkillKey? key))
        {
            var answer = (TableHandle?)getDodgeSkillInfo((int)dodgeType, player.playerData.luaData);
            // A null answer is remembered as well: later calls for this dodge type skip the
            // script, and Get returns false without touching data.
            known[dodgeType] = key = answer is null ? null : SkillKey.From(answer);
        }
        return Get(key, data);
    }

    /// <summary>
    /// Null means that there was no answer; GetPassiveSkills then leaves its list empty and asks
    /// again next time.
    /// </summary>
    private static TableHandle? AskForPassiveSkills(Player player) =>
        Guard
            .Ask(
                LuaFunctionHelper.GetPassiveSkillsInfo,
                (player, rows: (TableHandle?)null),
                static (get, asked) => asked with { rows = (TableHandle?)get(asked.player.playerData.luaData) }
            )
            .rows;
}
