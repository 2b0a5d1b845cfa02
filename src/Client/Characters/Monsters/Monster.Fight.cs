/*
 * Scales attack and speed during fury, answers questions about immunity and buff times from
 * monsterData, and adds or removes the status effects that belong to an attack's state. It also
 * carries out the death in two steps. OnDamaged calls Die once the base has left the monster dead,
 * which drops rewards and tells the spawner and the listeners. OnDeadStateEnd swaps in the ruin
 * and, with destroyOnDead, releases the monster.
 */
using System.Runtime.InteropServices;
using Engine;
using Lockstep.Math;
using StatusEffectNameSpace;

// What a monster does in a fight, and its death.
public partial class Monster
{
    public override int attack
    {
        // The factor applies on reading only, and the cast drops the fraction: 15 with a factor of
        // 1.5 reads as 22. The setter stores its value unscaled, so writing back a value read
        // during fury would keep the factor after the fury ends.
        get => fury.IsOn ? (int)(base.attack * furyInfo.attackFactor) : base.attack;
        set => base.attack = value;
    }

    public override bool acceptBackAttack => !isMachine;

    public override CharacterGender gender => monsterData?.gender ?? default;

    public void EnableFuryMode(bool enabled) => fury.Enable(enabled);

    public override LFloat GetAdjustedMoveSpeed(LFloat moveSpeed)
    {
        LFloat adjusted = base.GetAdjustedMoveSpeed(moveSpeed);
        return fury.IsOn ? adjusted * (LFloat)furyInfo.moveSpeedFactor : adjusted;
    }

    public override bool CanApplyArmorBrokenState() => ContainsInvincibleStatus(InvincibleStatusMask.FloatImmune);

    /// <summary>
    /// Without monsterData the second half is false, so the base alone decides.
    /// </summary>
    public override bool OnTestImmune(StatusEffectEx buff) =>
        base.OnTestImmune(buff) || monsterData?.immnueBuffs.Contains(buff.name) == true;

    public override LFloat GetBuffTimeBonus(string effectName)
    {
        // A missing list gives an empty span, so the result is zero. With two entries of one name
        // the first counts.
        foreach (BuffTimeBonus bonus in CollectionsMarshal.AsSpan(monsterData?.buffTimeBonuses))
        {
            if (bonus.buffName == effectName)
                return bonus.timeBonus;
        }
        return LFloat.zero;
    }

    public override void EnableBaseFXs(bool enabled)
    {
        base.EnableBaseFXs(enabled);
        effects.Show(enabled);
    }

    public override bool GenerateStatusEffectByStateName(
        string stateName,
        int weaponSlot,
        int prevFrame,
        int curFrame,
        Character owner
    )
    {
        bool isAny = false;
        foreach (StatusEffectInfo info in FindEffects(stateName))
        {
            if (!info.IsDue(stateName, SceneObject, prevFrame, curFrame))
                continue;
            owner.AddStatusEffect(info.effectName, SceneObject);
            // One due effect is enough for true, and the loop goes on so that others due in the
            // same step are added too.
            isAny = true;
        }
        return isAny;
    }

    public override void RemoveStatusEffectByStateName(string stateName, int weaponSlot, int prevFrame, Character owner)
    {
        foreach (StatusEffectInfo info in FindEffects(stateName))
        {
            // Leaves effects whose start wasn't reached: with startFrame 10, a prevFrame of 9
            // skips it and 10 removes it.
            if (info.autoRemove && info.startFrame <= prevFrame && info.effectName != "")
                owner.RemoveStatusEffect(info.effectName);
        }
    }

    /// <summary>A puppet's hit counts for its owner.</summary>
    public override void OnAttacked(
        FightableCharacter attacker,
        string attackStateName,
        AttackType attackType,
        AttackSkillType attackSkillType,
        int damage,
        int actualDamage,
        ChangeStatus status
    )
    {
        base.OnAttacked(attacker, attackStateName, attackType, attackSkillType, damage, actualDamage, status);
        if (attacker.OrNone()?.GetOwner() is not Player player)
            return;
        Messenger.Broadcast(MessengerEvents.ON_ATTACK_MONSTER, player, damage);
        if (player.isSelf)
            Messenger.Broadcast(MessengerEvents.ON_BATTLE_UI_MONSTER_ATTACKED, (FightableCharacter)this, isDead);
    }

    public override void OnDamaged(
        FightableCharacter? attacker,
        int value,
        ChangeStatus status,
        string? buffName,
        bool ignoreDeadState,
        int lastHP
    )
    {
        base.OnDamaged(attacker, value, status, buffName, ignoreDeadState, lastHP);
        if (isDead)
            Die(attacker);
    }

    public override void OnDeadStateEnd()
    {
        base.OnDeadStateEnd();
        ShowRuin();
        if (destroyOnDead)
            Release();
    }

    private void Die(FightableCharacter? attacker)
    {
        headInfoDisplay.Show(false);
        factionEffect.OrNone()?.SetActive(false); // A dead monster needs no mark of its side.
        fury.Enable(false);
        // Rewards and food come before the reports, while spawnInfo is still set: OnDespawned
        // clears it, along with the spawner.
        rewards.Drop(spawnInfo, Transform.Position);
        if (spawnInfo != null)
            RoomStatic.MonsterDropFood(this, spawnInfo.foodSpawnInfos, transform3D.position);
        else if (superior == this) // Subordinates have no spawn info.
            Log.Warning("spawnInfo is nil");
        // OnDespawned makes the same call if the field is still set then, so the spawner can hear
        // of one monster twice.
        spawner.OrNone()?.OnMonsterDead(this);
        Messenger.Broadcast(MessengerEvents.ON_MONSTER_DEAD, spawner.OrNone(), attacker, spawnInfo);
        if (spawnInfo != null)
            Messenger.Broadcast(MessengerEvents.ON_MONSTER_DEAD_WITH_FACTION, spawnInfo.faction);
    }

    /// <summary>Called in each step of an attack, so it returns a span instead of allocating.</summary>
    private ReadOnlySpan<StatusEffectInfo> FindEffects(string stateName) =>
        CollectionsMarshal.AsSpan(MonsterDataManager.GetMonsterSkillData(monsterID, stateName)?.statusEffects);
}
