using Engine;

namespace EventHandler;

/// <summary>Holds when nobody is left of the monsters of some spawners.</summary>
public class MonsterAllDeadCondition : BaseCondition
{
    private MonsterSpawner[] spawners = [];

    public SceneObject?[] monsterSpawners = [];

    public override void Init() { }

    public override bool Evaluate() =>
        spawners.Length > 0 && Array.TrueForAll(spawners, static spawner => spawner.IsAllDead());

    protected override void OnCreated() => spawners = monsterSpawners.GetComponents<MonsterSpawner>();
}
