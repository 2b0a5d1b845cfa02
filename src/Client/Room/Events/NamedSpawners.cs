using Engine;

namespace EventHandler;

/// <summary>The spawners that an event's part names: a spawner of the scene, or a command, which gets one when it runs.</summary>
internal sealed class NamedSpawners
{
    /// <summary>Null for a command that hasn't run yet.</summary>
    private readonly List<MonsterSpawner?> spawners = [];

    public NamedSpawners(params IEnumerable<SceneObject?> items)
    {
        foreach (SceneObject? item in items)
        {
            if (item.OrNone()?.GetComponent<MonsterSpawner>() is { } spawner)
                spawners.Add(spawner);
            else if (item.OrNone()?.GetComponent<RoomCommandHandler>() is { } command)
                Await(command);
        }
    }

    public MonsterSpawner? First => spawners.FirstOrDefault();

    /// <summary>All have brought their monsters, and none is left.</summary>
    public bool IsAllDead => spawners.Count > 0 && spawners.TrueForAll(static spawner => spawner?.IsAllDead() == true);

    public void KillAll()
    {
        foreach (MonsterSpawner? spawner in spawners)
            spawner.OrNone()?.KillAll();
    }

    private void Await(RoomCommandHandler command)
    {
        int place = spawners.Count;
        spawners.Add(null);
        command.onImplementerCreated += made => spawners[place] = made as MonsterSpawner;
    }
}
