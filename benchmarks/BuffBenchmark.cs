/*
 * Times one simulation step of 40 characters that carry the same five status effects. Add builds
 * each effect as a template object and collects it in templates; Run hands that list to
 * StatusEffects, and Make then gives each character every template by its name. The measured
 * Update advances the room clock and updates the controllers.
 */
using Engine;
using Lockstep;
using StatusEffectNameSpace;

/// <summary>The status effects of a full room. Goal: less than 0.05 ms per step, without allocations.</summary>
public class BuffBenchmark : IBenchmark
{
    private const int Fighters = 40;

    private readonly List<SceneObject> templates = [];

    public void Run()
    {
        using var world = new World();
        new SceneObject("Room").AddComponent<Room>();
        RoomClock.Begin();
        Add<ChangeHPLogic>("Regen", regen => (regen.value, regen.interval) = (0.01f, 1));
        Add<ShieldLogic>("Shield", shield => shield.value = 0.2f);
        Add<EnhancementLogic>(
            "Rage",
            rage =>
            {
                var weak = rage.SceneObject.AddComponent<LogicAttrCondition>();
                (weak.compareType, weak.value) = (LogicAttrCondition.CompareType.Less, 0.5f);
                rage.conditions = [weak];
            }
        );
        Add<AlterAttributeLogic>("Fury", fury => fury.targetAttrItems = [new() { coefficient = 1, maxLimit = 1 }]);
        Add<TriggerActionLogic>("Thorns", thorns => thorns.triggerOnAvailable = true);
        // Has to come before Make, which passes only the names of the effects to the characters.
        StatusEffects.Instance.commonEffectPrefabs = [.. templates];

        StatusController[] controllers = [.. Enumerable.Range(0, Fighters).Select(Make)];
        Measure.Report($"{Fighters} characters with {templates.Count} effects each: a step", 2000, Update);
        RoomClock.End();

        // The clock advances once per step, not once per character, so all controllers in a step
        // see the same time.
        void Update(int steps)
        {
            for (int i = 0; i < steps; i++)
            {
                RoomClock.Advance();
                foreach (StatusController controller in controllers)
                    controller.OnFixedUpdate();
            }
        }
    }

    private void Add<T>(string name, Action<T> set)
        where T : BaseSubLogic, new()
    {
        // The scene object and the effect get the same name, because Make looks at the object's
        // name when it adds the effect.
        var effect = new SceneObject(name).AddComponent<StatusEffectEx>();
        (effect.name, effect.duration) = (name, 1_000_000);
        T logic = effect.SceneObject.AddComponent<T>();
        set(logic);
        effect.subLogics = [logic];
        effect.SceneObject.AddComponent<StatusEffectManager>().statusEffects = [effect];
        templates.Add(effect.SceneObject);
    }

    private StatusController Make(int number)
    {
        var figure = new SceneObject($"Figure {number}");
        var controller = figure.AddComponent<StatusController>();
        // Health starts at 1 of 1,000,000,000, far below half and with ample room to rise while
        // the benchmark runs.
        var fighter = figure.AddComponent<FightableCharacter>();
        (fighter.maxHP, fighter.curHP) = (1_000_000_000, 1);
        foreach (SceneObject template in templates)
            fighter.AddStatusEffect(template.Name, figure);
        return controller;
    }
}
