using Engine;

namespace EventHandler;

/// <summary>Kills all monsters of some spawners or commands.</summary>
public class KillMonsterAction : BaseAction
{
    private NamedSpawners spawners = null!;

    public SceneObject?[] monsterSpawners = [];

    public override void Execute(EventHandlerHandler handler) => this.InNextStep(spawners.KillAll);

    protected override void OnCreated() => spawners = new(monsterSpawners);
}
