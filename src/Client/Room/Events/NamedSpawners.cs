using Engine;

namespace EventHandler;

/// <summary>
/// The spawners named by an event's condition or action: a spawner of the scene, or a command, whose spawner is created
/// when it runs.
/// </summary>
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

    /// <summary>Whether all spawners have spawned their monsters and all of them are dead.</summary>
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
