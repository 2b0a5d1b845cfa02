/*
 * Sets a monster up by one of two ways that meet in SetupMonsterData. Init takes a spawner's
 * record, looks up the data for it and then adds passive effects, the faction's mark and the
 * controller; InitLocally gets its data directly. SetupMonsterData plays the base effects, copies
 * the attributes, applies template and bonus, and fills the HP last. UpdateAttributes and Clone
 * work on a monster that is already set up.
 */
using Engine;
using Lockstep.Math;
using Lua;

// How a monster gets its name, its strength and its effects.
public partial class Monster
{
    public virtual void Init(MonsterSpawner? spawner, MonsterSpawnInfo info, MonsterBonusInfo? bonusInfo)
    {
        // Comes first, since the bar depends on the record's showHeadInfo and the lookup on its
        // monsterID and level.
        TakeRecord(spawner, info);
        PrepareBar();
        monsterData = MonsterDataManager.GetMonsterData(monsterID, level);
        if (monsterData != null)
        {
            // The argument only says whether there is a bonus.
            SetupMonsterData(monsterData, bonusInfo == null ? null : info.bonusInfo, info.original);
            Messenger.Broadcast(MessengerEvents.ON_MONSTER_INIT, monsterID, SceneObject.Name, this);
        }
        else
        {
            // Setup goes on without data: the passive effects, the faction's mark and the
            // controller still follow, but no attributes are taken from the tables.
            Log.Error($"Cannot find config for monster [{monsterID}] - level [{level}]");
        }
        AddPassiveEffects(info);
        CreateFactionEffect();
        headInfoDisplay.Reset();
        InitController();
    }

    public virtual void InitLocally(MonsterData data, int monsterLevel, int strategyLevel)
    {
        monsterID = data.monsterID;
        level = monsterLevel;
        monsterData = data;
        this.strategyLevel = strategyLevel;
        PrepareBar();
        // With neither bonus nor template, HP is the data's basicHP. The spawner, spawnInfo and
        // faction stay as they were.
        SetupMonsterData(data, null, null);
    }

    /// <param name="template">A monster whose HP this one takes over.</param>
    public void SetupMonsterData(MonsterData data, MonsterBonusInfo? bonusInfo, IMonster? template)
    {
        if (fsm != null && !isBuilding) // Else further states may come.
            MonsterDataManager.ExpectSkillStates(this);
        effects.Play(data.baseFXs, FindEffectOwner);
        TakeAttributes(data);
        if (template != null)
        {
            // Takes the template's current HP, not its maximum: from one with 300 of 1000 left,
            // this monster starts at 300 of 300 before any bonus.
            maxHP = template.GetCharacter().curHP;
            AddStatus(CharacterStatusMask.HasSplitted);
        }
        else
        {
            maxHP = data.basicHP;
        }
        if (bonusInfo != null)
        {
            // Bonuses are fractions on top of one: an hpBonus of 0.5 turns 200 into 300. They need
            // the attributes to be in place, and the HP bonus also raises HP taken from a
            // template.
            maxHP = ((LFloat.one + bonusInfo.hpBonus) * maxHP).ToInt();
            attack = ((LFloat.one + bonusInfo.attBonus) * attack).ToInt();
            defence = ((LFloat.one + bonusInfo.defBonus) * defence).ToInt();
        }
        // Only now is maxHP final, so filling HP earlier would miss the bonus.
        curHP = maxHP;
        curSP = 0;
        curTP = maxTP;
        ShowHP();
    }

    /// <summary>Takes HP, attack and defence from a script.</summary>
    public void UpdateAttributes(TableHandle lt)
    {
        maxHP = lt.GetInt("maxHP");
        attack = lt.GetInt("attack");
        defence = lt.GetInt("defence");
        // The new maximum also fills the HP, whatever the monster had lost before.
        curHP = maxHP;
        ShowHP();
    }

    /// <summary>Clones the monster through its spawner. Without a spawner nothing happens.</summary>
    public void Clone(Vector3 position, Quaternion rotation, string defaultState)
    {
        if (!spawner.IsAlive())
            return;
        spawner.Clone(this, position.ToLVector3(), rotation.ToLQuaternion(), defaultState);
        // Marks the one that was cloned; a monster set up with a template gets the same status in
        // SetupMonsterData.
        AddStatus(CharacterStatusMask.HasSplitted);
    }

    /// <summary>The bar above its head stays hidden until the first hit.</summary>
    private void PrepareBar()
    {
        if (!isFloatingCharInfoEnabled)
            return;
        InitUI();
        Messenger.Broadcast(MessengerEvents.ON_ENABLE_FLOATING_CHAR_INFO, (FightableCharacter)this, false);
    }

    private void TakeRecord(MonsterSpawner? spawner, MonsterSpawnInfo info)
    {
        this.spawner = spawner;
        spawnInfo = info;
        monsterID = info.monsterID;
        networkID = info.networkID;
        groupID = info.groupID;
        groupIndex = info.groupIndex;
        level = info.level;
        strategyLevel = info.strategyLevel;
        faction = info.faction;
        attackIdleTimeFactor = baseAttackIdleTimeFactor;
        isBoss = info.isBoss == 1;
        rewards.Reset();
        isFloatingCharInfoEnabled = info.showHeadInfo;
        // Must precede SetupMonsterData, which adds the new effects to the same list. Otherwise
        // EnableBaseFXs would also switch those of the former life.
        effects.Forget();
        // Makes the next step enter the initial state again, now with the new record.
        fsm?.InitStated = false;
    }

    private void TakeAttributes(MonsterData data)
    {
        monsterName = data.name;
        monsterHeadIcon = data.icon;
        attack = data.basicAttack;
        defence = data.basicDefence;
        crit = data.basicCrit;
        critResist = data.basicCritResist;
        maxSP = data.maxSP;
        if (GameGlobalSettings.Instance is { } settings)
        {
            flinchFactor = settings.GetWeightFlinchFactor(data.weight);
            floatFactor = settings.GetWeightFloatFactor(data.weight);
        }
        fxScale = SceneObjects.IsValidScale(data.fxScale) ? data.fxScale : Vector3.One;
        fxClass = data.fxClass;
    }

    private void AddPassiveEffects(MonsterSpawnInfo info)
    {
        if (statusController == null)
            return;
        foreach (string effect in info.effects)
        {
            if (effect != "")
                AddBuff(effect, 1, BuffType.None, SceneObject, triggerBuffName: null, loosely: false);
        }
    }

    /// <summary>
    /// Only a grounded effect with an empty bone name follows the shadow; one that names a bone
    /// stays with the monster even if grounded.
    /// </summary>
    private SceneObject FindEffectOwner(BaseFXConfig config) =>
        config is { grounded: true, bone: "" } && shadow.IsAlive() ? shadow.SceneObject : SceneObject;

    private void ShowHP() =>
        BroadcasHPFloatingText(HPChangeArgs.Make(HPChangeEffect.None, HPChangeValueType.Ignore, 0));
}
