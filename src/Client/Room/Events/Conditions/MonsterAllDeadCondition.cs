using Engine;

namespace EventHandler;

/// <summary>Holds when nobody is left of the monsters of some spawners or commands.</summary>
public class MonsterAllDeadCondition : BaseCondition
{
    private NamedSpawners spawners = null!;

    public SceneObject?[] monsterSpawners = [];

    public override void Init() { }

    public override bool Evaluate() => spawners.IsAllDead;

    protected override void OnCreated() => spawners = new(monsterSpawners);
}
