using Engine;

namespace EventHandler;

/// <summary>Holds when so many monsters of a spawner have died, until the actions have run.</summary>
public class MonsterDeadCondition : BaseCondition
{
    private MonsterSpawner? spawner;
    private bool result;

    public SceneObject? monsterSpawner;
    public int deadMonsterCount = 1;

    public override void Init() { }

    public override bool Evaluate() => result;

    public override void AfterActionExcuted() => result = false;

    protected override void OnCreated()
    {
        spawner = monsterSpawner.OrNone()?.GetComponent<MonsterSpawner>();
        this.Listen<MonsterSpawner?, FightableCharacter?, MonsterSpawnInfo?>(
            MessengerEvents.ON_MONSTER_DEAD,
            (source, _, _) => result |= spawner.IsAlive() && source == spawner && spawner.deathCount == deadMonsterCount
        );
    }
}
