using Engine;

namespace EventHandler;

/// <summary>Holds when all monsters of a spawner are hurt.</summary>
public class MonsterHPCondition : BaseCondition
{
    private MonsterSpawner? spawner;

    public SceneObject? monsterSpawner;

    /// <inheritdoc cref="RbcMonsterHP.hpLessThan"/>
    public float hpLessThan;

    public override void Init() { }

    public override bool Evaluate() => spawner != null && RbcMonsterHP.IsHurt(spawner, hpLessThan);

    protected override void OnCreated() => spawner = monsterSpawner.OrNone()?.GetComponent<MonsterSpawner>();
}
