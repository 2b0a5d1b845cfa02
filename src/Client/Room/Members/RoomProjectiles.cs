using Engine;
using Lockstep;

/// <summary>What flies about in a room.</summary>
public sealed class RoomProjectiles
{
    private readonly List<GameplayObject> removeObjects = new(capacity: 20);
    private int launched;

    public List<GameplayObject> All { get; } = [];

    /// <summary>
    /// Numbers them in the order of their launches, which all clients share. How many were made for the pool differs.
    /// </summary>
    public void Add(GameplayObject? projectile)
    {
        if (projectile == null)
            return;
        SimulatedState.Touch("A member");
        projectile.objID = launched++;
        All.Add(projectile);
    }

    public void Remove(GameplayObject? projectile)
    {
        SimulatedState.Touch("A member");
        All.Remove(projectile!);
    }

    /// <summary>Who is fired in this step takes part in it.</summary>
    public void OnFixedUpdate()
    {
        for (int i = 0; i < All.Count; i++)
        {
            if (All[i] is { IsDestroyed: false, SceneObject.IsResting: false })
                All[i].OnFixedUpdate();
        }
    }

    /// <summary>Ends those that marked themselves during the step, and forgets those that went home by another way.</summary>
    public void RemoveDestroyed()
    {
        All.RemoveAll(static projectile => !projectile.IsAlive() || projectile.SceneObject.IsResting);
        removeObjects.Clear();
        foreach (GameplayObject projectile in All)
        {
            if (projectile.IsDestroy)
                removeObjects.Add(projectile);
        }
        foreach (GameplayObject projectile in removeObjects)
        {
            // The last hits of one may have been the end of their owner, who took his others along.
            if (!projectile.IsDestroy)
                continue;
            projectile.IsDestroy = false;
            Destroy(projectile.SceneObject);
        }
    }

    public void Destroy(SceneObject? projectile)
    {
        if (!projectile.IsAlive())
            return;
        Remove(projectile.GetComponent<GameplayObject>());
        SendHome(projectile);
    }

    /// <summary>Gives a projectile back to its pool, if it came from one.</summary>
    internal static void SendHome(SceneObject projectile)
    {
        if (projectile.World.Pools.Find(PoolKey.PROJECTILE)?.Despawn(projectile) != true)
            projectile.Destroy();
    }
}
