using Engine;

namespace EventHandler;

/// <summary>Holds when a number of monsters of a spawner or command have died, until the actions have run.</summary>
public class MonsterDeadCondition : BaseCondition
{
    private NamedSpawners spawners = null!;
    private bool result;

    public SceneObject? monsterSpawner;
    public int deadMonsterCount = 1;

    public override void Init() { }

    public override bool Evaluate() => result;

    public override void AfterActionExcuted() => result = false;

    protected override void OnCreated()
    {
        spawners = new(monsterSpawner);
        this.Listen<MonsterSpawner?, FightableCharacter?, MonsterSpawnInfo?>(
            MessengerEvents.ON_MONSTER_DEAD,
            (source, _, _) =>
                result |= source.IsAlive() && source == spawners.First && source.deathCount == deadMonsterCount
        );
    }
}
