using Engine;

namespace EventHandler;

/// <summary>Kills all monsters of some spawners or commands.</summary>
public class KillMonsterAction : FightAction
{
    private NamedSpawners spawners = null!;

    public SceneObject?[] monsterSpawners = [];

    protected override void Change() => spawners.KillAll();

    protected override void OnCreated()
    {
        base.OnCreated();
        spawners = new(monsterSpawners);
    }
}
