using Engine;

namespace EventHandler;

/// <summary>Holds when all monsters of some spawners or commands are dead.</summary>
public class MonsterAllDeadCondition : BaseCondition
{
    private NamedSpawners spawners = null!;

    public SceneObject?[] monsterSpawners = [];

    public override void Init() { }

    public override bool Evaluate() => spawners.IsAllDead;

    protected override void OnCreated() => spawners = new(monsterSpawners);
}
