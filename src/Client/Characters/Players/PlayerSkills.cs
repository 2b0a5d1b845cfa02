/*
 * Turns a player's skill ids and state names into cooldowns and buffs by looking them up in
 * SkillDataManager. Setup fills Cooldown from the ids in the player's data, and OnCast later hands
 * it the skill that belongs to a state. AddPassiveBuffs and AddStateBuffs both give their buffs
 * through AddBuff, which marks them as PlayerSkillBuff, so that RenewPassiveBuffs can remove them
 * by that type. Lookups of active skills write into two shared records, whose content holds only
 * until the next lookup into the same one.
 */
using Engine;
using Lockstep.Math;
using Lua;

/// <summary>The cooldowns, buffs and immunities that a player's skills bring.</summary>
public sealed class PlayerSkills(Player player)
{
    /// <summary>Refilled by each lookup of a skill.</summary>
    private readonly SkillInitiativeData found = new();

    /// <summary>For casts, which may happen while the other record is in use.</summary>
    private readonly SkillInitiativeData cast = new();

    public CooldownStatus Cooldown { get; } = new();
    public SkillInitiativeData Current { get; } = new();

    public void Setup()
    {
        Cooldown.ForgetSkills();
        foreach (int skillID in player.playerData.skillIDs)
        {
            // An id without initiative data at level 1 gets no cooldown, no lock info and no
            // warning.
            if (!SkillDataManager.GetSkillInitiativeData(skillID, 1, found))
                continue;
            ReportMissingState(found);
            Cooldown.SetupSkillCoolDownData(found);
            player.InitSkillLockInfo(found);
        }
        if (player.isSelf)
            PlayerController.Instance?.OnSelfPlayerInitialize(player, player.initOptions.isInTutorial);
    }

    /// <summary>Gives the buffs of passive skills, in an order that is the same on every client.</summary>
    public void AddPassiveBuffs()
    {
        if (!player.playerData.isValid)
            return;
        List<SkillDataManager.SkillKey> keys = SkillDataManager.GetPassiveSkills(player);
        keys.Sort(static (a, b) => a.skillID.CompareTo(b.skillID));
        // Loops over a copy, because a list that changed while buffs are added would make foreach
        // throw.
        foreach (SkillDataManager.SkillKey key in keys.ToArray())
        {
            if (SkillDataManager.GetSkillPassiveData(key) is not { } skill)
                continue;
            // Ordinal comparison goes by character codes, so "B" comes before "a" on every
            // machine, whatever its culture. It sorts the skill's own list in place.
            skill.statusEffects.Sort(static (a, b) => string.CompareOrdinal(a.effectName, b.effectName));
            foreach (SkillPassiveData.EffectInfo effect in skill.statusEffects)
                AddBuff(player, effect.effectName, effect.level, loosely: false);
        }
    }

    public void RenewPassiveBuffs()
    {
        if (!player.isSelf || !player.playerData.isValid)
            return;
        // Goes by type, so buffs that AddStateBuffs gave this player go too, not just the passive
        // ones.
        player.RemoveBuffs(BuffType.PlayerSkillBuff);
        player.GenerateInitialBuffs(isRelive: false);
    }

    public void SwitchTutorialPlayer(TableHandle lt)
    {
        SkillDataManager.ClearPlayerSkillCache();
        // Must come before the renewal, which does nothing while the record is null. Only the
        // record changes: skillIDs and the cooldowns stay as they are.
        player.SetLuaData(lt);
        RenewPassiveBuffs();
    }

    public void OnCast(string stateName)
    {
        if (player.isDead || !SkillDataManager.GetSkillInitiativeData(stateName, player, cast))
            return;
        Cooldown.OnCastSkill(cast);
        if (player.isSelf)
            PlayerController.Instance?.OnSelfPlayerCastSkill(cast.skillID);
    }

    /// <inheritdoc cref="FightableCharacter.GenerateStatusEffectByStateName"/>
    public bool AddStateBuffs(string stateName, int prevFrame, int curFrame, Character owner)
    {
        if (!SkillDataManager.GetSkillInitiativeData(stateName, player, found))
            return false;
        bool isAdded = false;
        // Read before the loop, since a lookup during AddBuff could overwrite found with another
        // skill's level.
        int level = found.level;
        // By index: a buff may look up another skill, which refills the list.
        for (int i = 0; i < found.statusEffects.Count; i++)
        {
            StatusEffectInfo effect = found.statusEffects[i];
            if (!effect.IsDue(stateName, player.SceneObject, prevFrame, curFrame))
                continue;
            AddBuff(owner, effect.effectName, level, loosely: true);
            isAdded = true;
        }
        // False both for a state without a skill and for a skill with no effect due between these
        // frames.
        return isAdded;
    }

    /// <summary>Null for a state without a skill.</summary>
    public int? GetLevel(string stateName) =>
        SkillDataManager.GetSkillInitiativeData(stateName, player, found) ? found.level : null;

    public LFloat GetBuffTimeBonus(string effectName) => SkillDataManager.GetBuffTimeBonus(effectName, player);

    public bool IsImmune(string effectName) => SkillDataManager.TestBuffImmune(effectName, player);

    /// <summary>Null where no script answers.</summary>
    public bool? IsAwaked(int weaponSlot) =>
        Guard
            .Ask(
                LuaFunctionHelper.IsWeaponAwaked,
                (player, weaponSlot, isAwaked: (bool?)null),
                static (ask, asked) =>
                    asked with
                    {
                        isAwaked = Convert.ToBoolean(ask(asked.weaponSlot, asked.player.playerData.luaData)),
                    }
            )
            .isAwaked;

    /// <summary>
    /// Only warns: Setup still gives the skill its cooldown and lock info.
    /// </summary>
    private void ReportMissingState(SkillInitiativeData skill)
    {
        // Players with changeable equipment get their states later, from their weapons.
        if (player.customization == null && player.GetStateByName(skill.stateName) == null)
            Log.Warning($"Skill {skill.skillID}: [{player.SceneObject.Name}] has no state [{skill.stateName}]");
    }

    /// <summary>
    /// The source is this player's object even when the owner is another character.
    /// </summary>
    private void AddBuff(Character owner, string name, int level, bool loosely) =>
        owner.AddBuff(name, level, BuffType.PlayerSkillBuff, player.SceneObject, null, loosely);
}
