using Engine;

namespace EventHandler;

/// <summary>Kills all monsters of some spawners.</summary>
public class KillMonsterAction : BaseAction
{
    public SceneObject?[] monsterSpawners = [];

    public override void Execute(EventHandlerHandler handler) =>
        this.InNextStep(() =>
        {
            foreach (MonsterSpawner spawner in monsterSpawners.GetComponents<MonsterSpawner>())
                spawner.KillAll();
        });
}
