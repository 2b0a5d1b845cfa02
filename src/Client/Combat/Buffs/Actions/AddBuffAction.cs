using Engine;

namespace StatusEffectNameSpace;

/// <summary>Gives buffs to its targets.</summary>
public class AddBuffAction : LogicActionBase
{
    public enum Mode
    {
        AddAllSpecifiedBuffs,
        AddOneOfSpecifiedBuffs,
    }

    public enum BuffLevelFrom
    {
        useNewBuffLevel,

        /// <summary>The level of the effect that acts.</summary>
        useSelfLevelAsNewBuffLevel,

        /// <summary>The level of another buff on the target, which the new one's table names.</summary>
        useSpecifiedBuffLevel,
    }

    /// <summary>
    /// A buff that is added only if its damage is dealt. It never is, see
    /// <see cref="FightableCharacter.MakeBuffDamage(FightableCharacter?, string, double)"/>.
    /// </summary>
    [Data]
    public class BuffWithDamage
    {
        public string buffName = "";
        public float buffDamage;
    }

    public Mode mode;
    public string[] buffNames = [];
    public BuffWithDamage[] buffInfos = [];

    /// <summary>Adds the buffs of <see cref="buffInfos"/>.</summary>
    public bool enableBuffDamage;

    /// <summary>Otherwise the buff runs on its template's own values.</summary>
    public bool loadDataFromConfig = true;

    /// <summary>Gives the buff that the event was about.</summary>
    public bool useAddBuffName;
    public BuffLevelFrom newBuffLevelFrom = BuffLevelFrom.useSelfLevelAsNewBuffLevel;
    public int newBufflevel = 1;

    public override void Init(FightableCharacter character)
    {
        if (effectData?.buffDamages is not { Count: > 0 } damages)
            return;
        for (int i = 0; i < buffInfos.Length; i++)
            buffInfos[i].buffDamage = damages[Math.Min(i, damages.Count - 1)];
    }

    public override void Execute(FightableCharacter character, ActionArgs args)
    {
        if (enableBuffDamage)
            AddFrom(buffInfos, character, static (action, target, info) => action.AddWithDamage(target, info));
        else if (useAddBuffName)
            ExecuteAddBuffName(character, args);
        else
            AddFrom(buffNames, character, static (action, target, buff) => action.AddBuff(target, buff));
    }

    public void ExecuteAddBuffName(FightableCharacter character, ActionArgs args) => AddBuff(character, args.buffName);

    public void AddBuff(FightableCharacter character, string? buffName)
    {
        if (string.IsNullOrEmpty(buffName))
            return;
        if (!loadDataFromConfig)
        {
            character.AddStatusEffect(buffName, ownerObject, statusEffect?.name);
            return;
        }
        int level = newBuffLevelFrom switch
        {
            BuffLevelFrom.useNewBuffLevel => newBufflevel,
            BuffLevelFrom.useSpecifiedBuffLevel => GetSpecifiedLevel(character, buffName),
            _ => effectData?.level ?? 1,
        };
        SceneObject? maker = useAddBuffName ? null : ownerObject;
        character.AddBuff(buffName, level, BuffType.None, maker, statusEffect?.name, loosely: false);
    }

    public int GetSpecifiedLevel(FightableCharacter character, string buffName)
    {
        string? decisive = StatusEffectDataManager.GetStatusEffectData(buffName, 1)?.specifiedLevelBuff;
        return string.IsNullOrEmpty(decisive) ? 1 : character.GetStatusEffect(decisive)?.effectData?.level ?? 1;
    }

    private void AddWithDamage(FightableCharacter character, BuffWithDamage info)
    {
        if (character.MakeBuffDamage(character, info.buffName, info.buffDamage))
            AddBuff(character, info.buffName);
    }

    /// <summary>A single buff is drawn at random as well, which uses up a random number.</summary>
    private void AddFrom<T>(T[] buffs, FightableCharacter character, Action<AddBuffAction, FightableCharacter, T> add)
    {
        if (mode == Mode.AddAllSpecifiedBuffs)
        {
            foreach (T buff in buffs)
                add(this, character, buff);
        }
        else if (buffs.Length > 0)
        {
            add(this, character, buffs[SimulationRandom.Range(0, buffs.Length)]);
        }
    }
}
