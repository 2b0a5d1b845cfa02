using Engine;
using Lockstep;

/// <summary>The projectiles in a room.</summary>
public sealed class RoomProjectiles
{
    private readonly List<GameplayObject> marked = new(capacity: 20);
    private int launched;

    public List<GameplayObject> All { get; } = [];

    /// <summary>
    /// Adds a projectile and numbers it by the order of launches, which is the same on all clients. The number of
    /// pooled instances may differ.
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

    /// <summary>Updates all projectiles, including those launched during this update.</summary>
    public void OnFixedUpdate()
    {
        for (int i = 0; i < All.Count; i++)
        {
            if (All[i] is { IsDestroyed: false, SceneObject.IsResting: false })
                All[i].OnFixedUpdate();
        }
    }

    /// <summary>
    /// Destroys projectiles marked in this step, and removes those that were already returned to their pool.
    /// </summary>
    public void RemoveDestroyed()
    {
        All.RemoveAll(static projectile => !projectile.IsAlive() || projectile.SceneObject.IsResting);
        marked.Clear();
        foreach (GameplayObject projectile in All)
        {
            if (projectile.IsDestroy)
                marked.Add(projectile);
        }
        foreach (GameplayObject projectile in marked)
        {
            // Destroying the previous projectile may have killed its owner and cleared the owner's other projectiles.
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

    /// <summary>Returns a projectile to its pool, or destroys it if it didn't come from one.</summary>
    internal static void SendHome(SceneObject projectile)
    {
        if (projectile.World.Pools.Find(PoolKey.PROJECTILE)?.Despawn(projectile) != true)
            projectile.Destroy();
    }
}
