/*
 * Provides the tools with which tests of status effects build templates, make fighters and play
 * events. A test first adds and configures effects, then calls MakeFighter, gives the fighter an
 * effect with Add, and drives it with Update or Hit. Templates collect in a list that is published
 * again through the shared StatusEffects instance whenever one is added. The constructor clears
 * the data tables, which are shared too, so rows of one test don't reach the next.
 */
using Engine;
using KvPackSystem;
using Lockstep;
using Lockstep.Math;
using Lua;
using StatusEffectNameSpace;

/// <summary>A state in which nothing happens.</summary>
public class Stance : GameObjectBaseState;

/// <summary>Effects made in the test, and fighters that may receive them.</summary>
public abstract class BuffTest : FsmTest
{
    private readonly List<SceneObject> templates = [];

    protected BuffTest()
    {
        DataTable.ClearAll();
        QuietRoom.Make();
    }

    /// <summary>Adds an effect template for all fighters that are made afterwards.</summary>
    protected StatusEffectEx AddEffect(string name, float duration = 0f)
    {
        var effect = new SceneObject(name).AddComponent<StatusEffectEx>();
        effect.name = name;
        effect.duration = duration;
        // Without a duration the effect stays until something removes it. Tests that need another
        // end set the lifecycle themselves.
        effect.lifecycle = duration > 0f ? StatusEffect.Lifecycle.Duration : StatusEffect.Lifecycle.Forever;
        effect.SceneObject.AddComponent<StatusEffectManager>().statusEffects = [effect];
        templates.Add(effect.SceneObject);
        // The array is built anew from the whole list, so that earlier templates of the same test
        // stay available.
        StatusEffects.Instance.commonEffectPrefabs = [.. templates];
        return effect;
    }

    protected T AddEffect<T>(string name, float duration = 0f)
        where T : BaseSubLogic, new() => AddLogic<T>(AddEffect(name, duration));

    protected static T AddLogic<T>(StatusEffect effect)
        where T : BaseSubLogic, new()
    {
        // The logic sits on the same object as its effect, which is why tests can get from a logic
        // to its effect with GetComponent.
        T logic = effect.SceneObject.AddComponent<T>();
        effect.subLogics = [.. effect.subLogics, logic];
        return logic;
    }

    /// <summary>Adds an effect that acts on certain events, without a cooldown.</summary>
    protected TriggerActionLogic AddTrigger<T>(string name, BattleEventFlag events, Action<T>? set = null)
        where T : LogicActionBase, new()
    {
        var trigger = AddEffect<TriggerActionLogic>(name);
        // Zero lets hits in the same step trigger the logic one after another. Tests of the
        // cooldown set it again.
        trigger.logicCooldownTime = LFloat.zero;
        var condition = trigger.SceneObject.AddComponent<LogicBattleEventCondition>();
        condition.eventType = events;
        trigger.conditions = [condition];
        T action = trigger.SceneObject.AddComponent<T>();
        set?.Invoke(action);
        trigger.actions = [action];
        return trigger;
    }

    /// <summary>Loads rows of the table of status effects, written in Lua.</summary>
    protected static void LoadRows(string rows) =>
        StatusEffectDataManager.Init(LuaManager.Launch().DoString<TableHandle>($"return {{ {rows} }}", "rows.lua")!);

    protected FightableCharacter MakeFighter(string name = "Fighter", int maxHP = 1000)
    {
        FightableCharacter fighter = MakeFigure(
                """
                "Stance Idle": { "name": "Idle" },
                "Stance Dizzy": { "name": "Dizzy" },
                "Stance Run": { "name": "Run" }
                """,
                components: """ "StatusController": {}, "FightableCharacter": {}, """
            )
            .GetComponent<FightableCharacter>()!;
        fighter.SceneObject.Name = name;
        // With the usual 1000 HP ratios are easy to read: 0.1 stands for 100 points.
        fighter.maxHP = fighter.curHP = maxHP;
        fighter.fsm!.ChangeInitState();
        return fighter;
    }

    protected static bool Add(FightableCharacter fighter, string effect, FightableCharacter? maker = null) =>
        fighter.AddStatusEffect(effect, maker?.SceneObject);

    protected static void Update(FightableCharacter fighter, int times = 1)
    {
        // The clock moves before the effects look at it. Only the status controller of this
        // fighter is updated, so other fighters need their own calls, which would also advance the
        // clock.
        for (int i = 0; i < times; i++)
        {
            RoomClock.Advance();
            fighter.statusController!.OnFixedUpdate();
        }
    }

    /// <summary>
    /// Reports a hit directly to both sides, without a box or a state. The attacker's effects hear
    /// of it first, then those of the target.
    /// </summary>
    protected static void Hit(FightableCharacter target, FightableCharacter attacker, int damage = 10)
    {
        attacker.OnAttacking(
            target,
            "Attack",
            AttackType.PhysicalAttack,
            AttackSkillType.MeleeSkill,
            damage,
            damage,
            0
        );
        target.OnAttacked(attacker, "Attack", AttackType.PhysicalAttack, AttackSkillType.MeleeSkill, damage, damage, 0);
    }

    /// <summary>
    /// Names come in the order of the controller's list, and a fighter without effects gives an
    /// empty string.
    /// </summary>
    protected static string Running(FightableCharacter fighter) =>
        string.Join(' ', fighter.statusController!.GetAllStatuses().Select(effect => effect.name));
}
