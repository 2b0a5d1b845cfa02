/*
 * Feeds single Lua rows to the record types and checks how each column is converted. Read
 * evaluates the row as a Lua table, creates an empty record and lets its From method fill it, so
 * no data manager or loaded table is involved. Many columns pack a list into one string, with ';'
 * between entries and '~' between the fields of an entry, and the records differ in what they do
 * with blank or incomplete entries. The last tests cover resetting a hit and turning enum values
 * into flags.
 */
using Engine;
using Lockstep.Math;

/// <summary>How the rows of design tables are read.</summary>
public class RecordTests : ScriptTest
{
    private T Read<T>(string row)
        where T : IDataRow, new()
    {
        var record = new T();
        record.From(Table(row));
        return record;
    }

    [Fact]
    public void Skill_levels()
    {
        // A blank in effectIDs keeps its place as 0. Among the status effects, the blank entry is
        // skipped silently, while '12~1' lacks its name and is reported.
        var data = Read<SkillInitiativeData>(
            """
            { attackDistance = 30000, lockTargetDistance = 5000, autoLockTarget = 2, effectIDs = '101;;103',
              statusEffects = '12~1~Burn;;12~1;3~0~Slow', efficiencies = { 10000, 2.5 } }
            """
        );
        Assert.Equal(LFloat.FromRaw(5000), data.lockTargetDistance);
        Assert.True(data.autoLockTarget);
        Assert.Equal([101, 0, 103], data.effectIDs);
        Assert.Equal(
            ["12 True Burn", "3 False Slow"],
            data.statusEffects.Select(e => $"{e.startFrame} {e.autoRemove} {e.effectName}")
        );
        // Efficiencies are raw values, so 2.5 is cut to 2 and doesn't mean two and a half.
        Assert.Equal([10000, 2], data.efficiencies.Select(share => share.RawValue));
        Assert.Equal(
            ["Invlid skill status effect 12~1, it should be formatted as 'StartFrame~AutoRemove~EffectName'"],
            Messages
        );

        // CopyFrom replaces the contents of the existing list, here three values by two, and keeps
        // the list object. Code that holds a reference to it sees the new values.
        var copy = Read<SkillInitiativeData>("{ efficiencies = { 1, 2, 3 } }");
        var list = copy.efficiencies;
        copy.CopyFrom(data);
        Assert.Same(list, copy.efficiencies);
        Assert.Equal(data.efficiencies, copy.efficiencies);
        copy.Reset();
        Assert.False(copy.IsValid() || copy.autoLockTarget || copy.effectIDs.Count > 0);
    }

    [Fact]
    public void Passive_skills()
    {
        // Haste names no level and takes the row's own, 4. Thorns brings 3, and its surplus field
        // is ignored. The entry without a name and the one with level 0 are dropped.
        var data = Read<SkillPassiveData>("{ level = 4, statusEffects = 'Haste;Thorns~3~x;;~2;Off~0' }");
        Assert.Equal(
            ["Haste 4", "Thorns 3"],
            data.statusEffects.Select(effect => $"{effect.effectName} {effect.level}")
        );
    }

    [Fact]
    public void Hints_for_robots()
    {
        // The presence of hpLessThan is what switches checkHP on. A distance with a single number
        // is a maximum, so '5' means 0 to 5, and '2~8' gives both ends.
        var data = Read<SkillAIData>(
            "{ needTarget = true, hpLessThan = '0.3', noBuffs = 'a;;b', distanceByStrategyLevels = '5;2~8' }"
        );
        Assert.True(data.needTarget && data.checkHP);
        Assert.Equal(0.3f, data.hpLessThan);
        Assert.Equal(["a", "b"], data.noBuffs);
        Assert.Equal(
            [(0f, 5f), (2f, 8f)],
            data.distanceByStrategyLevels.Select(distance => (distance.min, distance.max))
        );
        Assert.False(Read<SkillAIData>("{}").checkHP);
    }

    [Fact]
    public void Monsters()
    {
        // Unlike effectIDs above, skillIDs drops its blank entry. One fxScale number is spread
        // over all three axes.
        var data = Read<MonsterData>(
            "{ race = 'Plant', weight = '3', gender = 2, fxScale = '1.2', skillIDs = '1;;2', buffTimeBonuses = 'Burn~500;;Ice' }"
        );
        Assert.Equal((Race.Plant, CharacterWeight.Max, CharacterGender.Man), (data.race, data.weight, data.gender));
        Assert.Equal(new Vector3(1.2f, 1.2f, 1.2f), data.fxScale);
        Assert.Equal([1, 2], data.skillIDs);
        // Three pieces make two entries, the second of them without name or time, and one message
        // is logged for the row.
        Assert.Equal(
            [("Burn", 500L), (null, 0L)],
            data.buffTimeBonuses.Select(bonus => (bonus.buffName, bonus.timeBonus.RawValue))
        );
        Assert.Single(Logged);
        Assert.Equal((Race.None, Vector3.Zero), (Read<MonsterData>("{}").race, Read<MonsterData>("{}").fxScale));
        // Names of a race must match exactly. A comma list is refused as well, though Enum.Parse
        // alone would accept that form.
        Assert.Throws<FormatException>(() => Read<MonsterData>("{ race = 'plant' }"));
        Assert.Throws<FormatException>(() => Read<MonsterData>("{ race = 'Plant, Human' }"));
    }

    [Fact]
    public void Skills_of_monsters()
    {
        // The blank in tpDamages counts as 0, so later damages keep their positions. The semicolon
        // at the end of statusEffects adds no entry.
        var data = Read<MonsterSkillData>(
            """
            { tpDamages = '10;;30', attackType = 7, attackSkillType = 2, attackBoxBuffInfo = '1~Freeze', efficiencies = {},
              statusEffects = '1~0~Burn;', statusEffectBonusEffects = 'Shield~0.5~3;;Shield~0.5~3~1;~1~2' }
            """
        );
        Assert.Equal([10f, 0f, 30f], data.tpDamages);
        Assert.Equal((AttackType.PhysicalAttack, AttackSkillType.BuffSkill), (data.attackType, data.attackSkillType));
        Assert.Equal(
            (AttackBoxBuffInfo.TargetType.Defender, "Freeze"),
            (data.attackBoxBuffInfo.targetType, data.attackBoxBuffInfo.effectName)
        );
        // The fourth field is optional and sets autoRemove, which is otherwise false. The entry
        // without a name, '~1~2', is left out.
        Assert.Equal(
            [(0.5f, 3, false), (0.5f, 3, true)],
            data.statusEffectBonusEffects.Select(e => (e.bonusEfficiency, e.bonusEffectID, e.autoRemove))
        );
        Assert.Single(data.statusEffects);
        Assert.Single(Logged);
        // Without a '~' the text isn't taken for an effect name, which stays empty.
        Assert.Equal(
            "",
            Read<MonsterSkillData>("{ attackBoxBuffInfo = 'Freeze', efficiencies = {} }").attackBoxBuffInfo.effectName
        );
    }

    [Fact]
    public void Attributes_by_level()
    {
        // The number after "level" becomes the key, so levels may have gaps. A column such as
        // "levels" has no number there and fails the whole row.
        Assert.Equal(
            [(1, 5f), (10, 7.5f)],
            Read<AttrData>("{ tag = 'Troll', level1 = 5, level10 = 7.5 }").values.Select(e => (e.Key, e.Value))
        );
        Assert.Throws<FormatException>(() => Read<AttrData>("{ levels = 1 }"));
    }

    [Fact]
    public void Attack_and_monster_effects()
    {
        var effect = Read<AttackEffectItem>("{ effectID = 3, attackFlinch = 5000, applyStatusEffectByDir = 1 }");
        Assert.Equal((3, LFloat.half, true), (effect.id, effect.attackFlinch, effect.applyStatusEffectByDir));
        Assert.Equal(LFloat.zero, effect.statusEffectProbability);

        // A blank bone binds the effect to the actor, a named one to that bone. Just 1 counts as
        // grounded here, whereas autoLockTarget above also takes 2 for true.
        Assert.Equal((FXBindType.Actor, false), Bind("{ bone = '', grounded = 2 }"));
        Assert.Equal((FXBindType.Bone, true), Bind("{ bone = 'Head', grounded = 1 }"));
        (FXBindType, bool) Bind(string row) => (Read<BaseFXConfig>(row).bindType, Read<BaseFXConfig>(row).grounded);
    }

    [Fact]
    public void A_hit_keeps_whom_its_buff_goes_to()
    {
        // Reset clears the numbers and the effect name but leaves the target type, so a hit that
        // is used again still has its former target.
        var hit = new SkillDetail { tpDamage = 3, efficiency = LFloat.one };
        hit.attackBoxBuffInfo.targetType = AttackBoxBuffInfo.TargetType.Defender;
        hit.attackBoxBuffInfo.effectName = "Burn";
        hit.Reset();
        Assert.Equal((0, LFloat.zero, ""), (hit.tpDamage, hit.efficiency, hit.attackBoxBuffInfo.effectName));
        Assert.Equal(AttackBoxBuffInfo.TargetType.Defender, hit.attackBoxBuffInfo.targetType);
    }

    [Fact]
    public void Values_become_bits()
    {
        // None doesn't turn into an empty mask: it gives int.MinValue, which is bit 31 alone.
        Assert.Equal(
            (WeaponFlag.Sickle, (WeaponFlag)int.MinValue),
            (WeaponTypeConverter.ToFlag(WeaponType.Sickle), WeaponTypeConverter.ToFlag(WeaponType.None))
        );
        Assert.Equal(
            (GenderFlag.Man, PropertyFlag.Thunder, CareerFlag.Assassin),
            (
                GenderConverter.ToFlag(CharacterGender.Man),
                PropertyConverter.ToFlag(CharacterProperty.Thunder),
                CareerConverter.ToFlag(5)
            )
        );
        Assert.Equal(
            (AttackFlag.FurySkill, SkillFlag.SkillProjectile),
            (
                AttackTypeConverter.ToFlag(AttackType.FuryAttack),
                SkillTypeConverter.ToFlag(AttackSkillType.SkillProjectile)
            )
        );
    }
}
