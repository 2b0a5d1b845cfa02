/*
 * Checks hits by handing attack data straight to the victim's damage component, mostly without
 * waiting for an attack to land. The constructor loads three hit effects and places the attacker
 * at the origin with the victim 2 ahead of it. Hit fills in the attack data and returns whether
 * the hit counted and what it did. Tests that need movement over time call Begin and Step around
 * it; the others read the outcome at once.
 */
using Engine;
using Lockstep.Math;

/// <summary>What a hit does to its victim, and the order of its events.</summary>
public class HitTests : DuelTest
{
    private readonly Player attacker;
    private readonly Player victim;

    /// <summary>
    /// Distances in the effect rows are in ten-thousandths, so 10000 pushes by 1 and -50000 pulls
    /// by 5. The state 'Fallen' of effect 3 is one that the fighter doesn't have.
    /// </summary>
    public HitTests()
    {
        Load(
            SkillDataManager.InitAttackEffectItems,
            """
            {
                { effectID = 1, attackFlinch = -50000, attackFlinchTime = 1000 },
                { effectID = 2, attackFlinch = -50000, attackFlinchTime = 1200 },
                { effectID = 3, attackFlinch = 10000, turnAround = 1, nextStateName = 'Injury', deadStateName = 'Fallen' },
            }
            """
        );
        attacker = Add(Self, data: "attack = 100");
        victim = Add(2, z: 2f, data: "maxHP = 1000");
        // Without defence, a plain hit by the attacker costs exactly its attack of 100.
        victim.defence = 0;
    }

    /// <summary>
    /// Runs from whoever strikes to whoever is struck, by default from the attacker to the victim.
    /// The direction is flattened before it is normalized, so a difference in height neither lifts
    /// the victim nor shortens the push. Effect 0 has no row in the table.
    /// </summary>
    private (bool, DamageResult?) Hit(int effectID = 0, Player? by = null, Player? on = null)
    {
        by ??= attacker;
        on ??= victim;
        LVector3 way = on.transform3D.position - by.transform3D.position;
        return on.damageCom!.OnAttacked(
            new()
            {
                attacker = by,
                controller = by.attackController,
                effectID = effectID,
                flinchCenter = by.transform3D.position,
                flinchDirection = way.ClearY().normalized,
            }
        );
    }

    /// <summary>
    /// The second row gives 100 * 1.5 + 10 = 160, less 40 is 120, and three quarters of that are
    /// 90; resisting before the defence would give 80. In the last row a share of -2 would make the
    /// attack -100, yet 30 are lost, so the scaled attack stops at zero before the added value is
    /// put on.
    /// </summary>
    [Theory]
    [InlineData(100, 0, 0f, 0, 0f, 100)]
    [InlineData(100, 40, 0.5f, 10, 0.25f, 90)] // 160 against 40, a quarter resisted.
    [InlineData(10, 40, 0f, 0, 0f, 1)] // A hit costs at least 1 HP.
    [InlineData(100, 0, 0f, 0, 1.5f, 1)]
    [InlineData(100, 0, -2f, 30, 0f, 30)]
    public void Damage_is_attack_less_defence(int attack, int defence, float share, int added, float resisted, int lost)
    {
        attacker.playerData.attack = attack;
        victim.playerData.defence = defence;
        attacker.RegisterEnhancement("test", new() { attackEnh = share, attackValueEnh = added });
        victim.RegisterEnhancement("test", new() { damResistEnh = resisted });
        (bool isHit, DamageResult? result) = Hit();
        Assert.Equal((true, lost, true, false), (isHit, result!.damage, result.hited, result.hitBlock));
        Assert.Equal(1000 - lost, victim.curHP);
    }

    /// <summary>
    /// Player 1 is the one struck here, since some of the messages concern only the player on this
    /// machine. Its 100 HP are lost to an attack of 100.
    /// </summary>
    [Fact]
    public void A_lethal_hit_is_told_in_a_fixed_order()
    {
        Player self = attacker;
        self.fsm!.ChangeInitState();
        self.playerData.skillIDs.Add(7);
        self.cooldown.SetupSkillCoolDownData(new() { skillID = 7, cdTime = 8 });
        self.cooldown.Reset();
        Messenger.AddListener<Player, int>(MessengerEvents.ON_PLAYER_INJURED, OnInjured);
        Messenger.AddListener<FightableCharacter, HPChangeArgs>(MessengerEvents.ON_CHANGE_HP_FLOATING_TEXT, OnText);
        Messenger.AddListener<FightableCharacter, FightableCharacter, int>(
            MessengerEvents.ON_CHARACTER_DAMAGED,
            OnDamaged
        );
        Messenger.AddListener(MessengerEvents.ON_SELF_PLAYER_DAMAGED, OnSelfDamaged);
        Messenger.AddListener<Player>(MessengerEvents.ON_PLAYER_DEAD, OnDead);
        Messenger.AddListener<float>(MessengerEvents.ON_SELF_PLAYER_HP_CHANGED, OnHP);
        self.onDead += (_, _) => Calls.Add("onDead");
        victim.onAttacking += _ => Calls.Add("onAttacking");
        self.onAttacked += _ => Calls.Add("onAttacked");
        self.fsm!.onStateChanged += (state, _) => Calls.Add($"{state}");
        victim.playerData.attack = 100;
        Hit(by: victim, on: self);

        // The listeners are removed before the first assertion, because Messenger is static and a
        // failed assertion would leave them behind for later tests.
        Messenger.RemoveListener<Player, int>(MessengerEvents.ON_PLAYER_INJURED, OnInjured);
        Messenger.RemoveListener<FightableCharacter, HPChangeArgs>(MessengerEvents.ON_CHANGE_HP_FLOATING_TEXT, OnText);
        Messenger.RemoveListener<FightableCharacter, FightableCharacter, int>(
            MessengerEvents.ON_CHARACTER_DAMAGED,
            OnDamaged
        );
        Messenger.RemoveListener(MessengerEvents.ON_SELF_PLAYER_DAMAGED, OnSelfDamaged);
        Messenger.RemoveListener<Player>(MessengerEvents.ON_PLAYER_DEAD, OnDead);
        Messenger.RemoveListener<float>(MessengerEvents.ON_SELF_PLAYER_HP_CHANGED, OnHP);
        // OnHP would add "HP", so its absence shows that a lethal hit doesn't send that message.
        // The state changes last, after both attack events.
        Assert.Equal(
            "injured -100, text, damaged, onDead, self damaged, dead, rest 0, onAttacking, onAttacked, Dead",
            TakeCalls()
        );
        // Whoever is dead can't be hit again.
        Assert.Equal((false, null), Hit(by: victim, on: self));

        void OnInjured(Player who, int change) => Calls.Add($"injured {change}");
        void OnText(FightableCharacter who, HPChangeArgs text) => Calls.Add("text");
        void OnDamaged(FightableCharacter? by, FightableCharacter who, int value) => Calls.Add("damaged");
        void OnSelfDamaged() => Calls.Add("self damaged");
        void OnHP(float ratio) => Calls.Add("HP");
        // Reads the cooldown while the message is being sent, so "rest 0" pins its value at that
        // moment and not after the hit.
        void OnDead(Player who)
        {
            Calls.Add("dead");
            Calls.Add($"rest {who.cooldown.GetSkillCooldownDataBySkillID(7)!.cdTime}");
        }
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, -4999)] // It moves in whole steps, and the last one goes past the centre.
    public void A_pull_ends_at_its_centre(int effectID, long z)
    {
        // With its collider on, the attacker would stand in the way: two capsules of radius 0.5
        // meet at a distance of 1, before the victim reaches the centre.
        attacker.EnableCollider(false);
        Begin();
        Hit(effectID);
        Step(5);
        Assert.Equal(z, victim.transform3D.position.z.RawValue);
    }

    /// <summary>
    /// Effect 3 has no flinch time, so the push from 2 to 3 is complete without a step. The victim
    /// ends up facing the attacker. The second hit is lethal and asks for the missing state
    /// 'Fallen', and the victim falls back to "Dead".
    /// </summary>
    [Fact]
    public void Who_is_hit_turns_flinches_and_is_hurt()
    {
        Hit(3);
        Assert.Equal("Injury", victim.GetCurrentStateName());
        Assert.Equal(LVector3.back, victim.transform3D.forward);
        Assert.Equal(3, victim.transform3D.position.z);
        victim.curHP = 1;
        Hit(3);
        Assert.Equal("Dead", victim.GetCurrentStateName());
    }

    [Theory]
    [InlineData(0, "Idle", "parried")]
    [InlineData(180, "Injury", "")] // Hits from behind can't be parried.
    public void Who_parries_bleeds_but_stands(int turned, string state, string calls)
    {
        victim.ChangeStateByName("Idle");
        // The attacker stands at a lower z, so 180 degrees face it and 360 degrees turn the back
        // to it.
        victim.transform3D.rotation = LQuaternion.Euler(new(0, 180 + turned, 0));
        victim.SetInvincibleStatusMaskAlways(InvincibleStatusMask.ShieldParry);
        victim.onParried += _ => Calls.Add("parried");
        Hit(3);
        // The damage of 100 is the same in both cases; the parry only prevents the change of
        // state.
        Assert.Equal((900, state, calls), (victim.curHP, victim.GetCurrentStateName(), TakeCalls()));
    }

    [Fact]
    public void After_the_end_no_hit_moves_anybody()
    {
        Begin();
        // Effect 3 would push the victim to 3 and change its state at once, so the unchanged
        // values show that the whole hit is dropped.
        RoomStatic.OnStageEnded();
        Hit(effectID: 3);
        Step(times: 3);
        Assert.Equal(("Idle", 1000), (victim.GetCurrentStateName(), victim.curHP));
        Assert.Equal(new LVector3(0, LFloat.FromRaw(10), 2), victim.transform3D.position);
    }

    [Fact]
    public void A_shield_takes_damage_first_and_names_the_rest()
    {
        // The corrector takes away all damage, but the result still reports the 100 from before
        // it. That no HP were lost shows in hited, while isHit stays true. An invincible victim
        // differs: there the hit doesn't count and has no result.
        victim.damageCorrector += (ref int damage, ref string? _) => damage = 0;
        (bool isHit, DamageResult? result) = Hit();
        Assert.Equal((true, 100, false, 1000), (isHit, result!.damage, result.hited, victim.curHP));
        victim.SetInvincibleStatusMaskAlways(InvincibleStatusMask.Invincible);
        Assert.Equal((false, null), Hit());
    }

    /// <summary>
    /// The answer runs inside the first hit. If the two shared their data, the result would show
    /// the answer's 10 instead of 100, and the flinch would point back instead of forward. The
    /// attacker doesn't answer in turn, so it ends there.
    /// </summary>
    [Fact]
    public void A_hit_that_answers_a_hit_leaves_the_first_one_whole()
    {
        victim.onAttacked += _ => Hit(by: victim, on: attacker);
        (_, DamageResult? result) = Hit(3);
        Assert.Equal((100, 900, 90), (result!.damage, victim.curHP, attacker.curHP));
        Assert.Equal((3, LVector3.forward), (victim.transform3D.position.z, victim.flinchDirection));
    }

    [Fact]
    public void Whoever_goes_home_during_a_hit_keeps_nothing_of_it()
    {
        Load(
            SkillDataManager.InitAttackEffectItems,
            "{ { effectID = 4, attackFlinch = 10000, attackFlinchTime = 10000 } }"
        );
        SpawnPool pool = new SceneObject("Pool").AddComponent<SpawnPool>();
        Begin();
        Player first = Spawn();
        // The player returns to the pool in the middle of the hit, with a push of 1 along the
        // diagonal still to come.
        first.onAttacked += _ => pool.Despawn(first.SceneObject);
        Hit(4, on: first);
        Player again = Spawn();
        Step(5);
        // Only if the pool returns the same object does the next check mean anything: a push left
        // over from the first life would have raised z above 5.
        Assert.Same(first, again);
        Assert.Equal(5, again.transform3D.position.z);

        Player Spawn()
        {
            SceneObject figure = pool.Spawn(victim.SceneObject, new(5f, 0f, 5f), Quaternion.Identity)!;
            figure.Name = "Pooled";
            Player player = figure.GetComponent<Player>()!;
            player.Initialize(Table("{ playerID = 3, faction = 3, maxHP = 1000, isRobot = true }"), null);
            return player;
        }
    }

    /// <summary>That the victim lacks a state is usual: not everybody can be knocked down.</summary>
    [Theory]
    [InlineData("Attack01", 0)]
    [InlineData("Hrt", 1)]
    public void A_state_that_nobody_has_is_reported_once(string state, int warnings)
    {
        Load(SkillDataManager.InitAttackEffectItems, $"{{ {{ effectID = 7, nextStateName = '{state}' }} }}");
        // The victim now lacks both states. "Attack01" still exists on the attacker and gives no
        // warning, while "Hrt" exists nowhere and gives one for two hits.
        victim.fsm!.ReplaceAllStates([]);
        Begin();
        Hit(7);
        Hit(7);
        Assert.Equal(warnings, Logged.Count(entry => entry.Text.EndsWith($"nobody has the state [{state}]")));
    }

    /// <summary>
    /// The state name leads to skill 5, the player's cache gives its level, and the attack index
    /// picks the effect and the efficiency. Index 0 takes effect 3 and 20000, which is twice the
    /// attack of 100.
    /// </summary>
    [Fact]
    public void The_data_of_a_skill_decide_each_blow()
    {
        Load(SkillDataManager.InitBasicData, "{ { skillID = 5, stateName = 'Skill01', attackType = 1 } }");
        Load(
            SkillDataManager.InitInitiativeData,
            "{ { skillID = 5, level = 1, effectIDs = '3;0', efficiencies = { 20000, -10000 } } }"
        );
        SkillDataManager.InitPlayerSkillCache(Self, Table("{ skillIDs = { { skillID = 5, level = 1 } } }"));
        var info = new AttackInfo
        {
            attacker = attacker,
            controller = attacker.attackController,
            stateName = "Skill01",
        };
        victim.onAttacked += context => Calls.Add($"{context.attackType} {context.damage}");
        victim.damageCom!.OnAttacked(info);
        Assert.Equal(("SkillAttack 200", "Injury"), (TakeCalls(), victim.GetCurrentStateName()));
        // Index 1 has a negative efficiency: the hit counts but has no result and costs nothing,
        // so 800 HP remain.
        info.attackIndex = 1;
        Assert.Equal((true, null), victim.damageCom!.OnAttacked(info));
        Assert.Equal(800, victim.curHP);
    }
}
