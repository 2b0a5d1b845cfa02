using Engine;

namespace EventHandler;

/// <summary>Holds when all monsters of a spawner or command are injured.</summary>
public class MonsterHPCondition : BaseCondition
{
    private NamedSpawners spawners = null!;

    public SceneObject? monsterSpawner;

    /// <inheritdoc cref="RbcMonsterHP.hpLessThan"/>
    public float hpLessThan;

    public override void Init() { }

    public override bool Evaluate() => spawners.First is { } spawner && RbcMonsterHP.IsHurt(spawner, hpLessThan);

    protected override void OnCreated() => spawners = new(monsterSpawner);
}
