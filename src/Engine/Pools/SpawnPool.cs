namespace Engine;

/// <summary>
/// Reuses copies of templates, with their original data restored. The free copy with the lowest number is spawned
/// first, so that instance names are the same on every client, however many copies were preloaded.
/// </summary>
public sealed class SpawnPool : Component
{
    private const string NameEnding = "Pool";

    private readonly Dictionary<SceneObject, PriorityQueue<PooledObject, int>> resting = [];
    private readonly Dictionary<string, int> numbers = [];
    private readonly List<PooledObject> all = [];
    private readonly List<ISpawnListener> listeners = [];

    /// <summary>The name of its object, without "Pool" at the end.</summary>
    public string Name
    {
        get
        {
            string name = SceneObject.Name;
            return name.EndsWith(NameEnding, StringComparison.Ordinal) ? name[..^NameEnding.Length] : name;
        }
    }

    protected internal override void OnCreated() => World.Pools.Add(this);

    protected internal override void OnDestroyed() => World.Pools.Remove(this);

    /// <summary>
    /// Spawns a copy of the template below the pool's object. Null when the template is destroyed, or when the copy was
    /// despawned again while its listeners were called.
    /// </summary>
    public SceneObject? Spawn(SceneObject? template, Vector3 position, Quaternion rotation)
    {
        if (!template.IsAlive())
            return null;
        PooledObject item = Take(template);
        int turn = item.BeginTurn();
        item.Wake(position, rotation);
        Tell(item, turn, static (listener, pool) => listener.BeginLife(pool));
        return item.Turn == turn ? item.Root : null;
    }

    /// <summary>Whether the object was spawned by this pool and not despawned since.</summary>
    public bool IsSpawned(SceneObject? item) =>
        item.IsAlive() && item.Pooled is { IsOut: true } pooled && pooled.Root == item && pooled.Pool == this;

    /// <summary>Returns an object to the pool; false when it isn't spawned from this pool.</summary>
    public bool Despawn(SceneObject? item)
    {
        if (!IsSpawned(item))
            return false;
        PooledObject pooled = item!.Pooled!;
        Tell(pooled, pooled.BeginTurn(), static (listener, pool) => listener.EndLife(pool));
        RemoveGuests(item);
        if (pooled.IsWhole)
        {
            pooled.Rest();
            Keep(pooled);
        }
        else
        {
            item.Destroy();
        }
        return true;
    }

    /// <summary>Despawns all objects, in the order in which they were created.</summary>
    public void DespawnAll()
    {
        foreach (PooledObject item in all.ToArray())
            Despawn(item.Root);
    }

    /// <summary>Creates copies until that many are free.</summary>
    public void Preload(SceneObject template, int count)
    {
        PriorityQueue<PooledObject, int> ready = RestingOf(template);
        while (ready.Count < count)
            Keep(Make(template));
    }

    private void Keep(PooledObject item) => RestingOf(item.Template).Enqueue(item, item.Number);

    private PooledObject Take(SceneObject template)
    {
        PriorityQueue<PooledObject, int> ready = RestingOf(template);
        while (ready.TryDequeue(out PooledObject? item, out _))
        {
            if (item.IsWhole)
                return item;
        }
        return Make(template);
    }

    private PooledObject Make(SceneObject template)
    {
        int number = numbers[template.Name] = numbers.GetValueOrDefault(template.Name) + 1;
        SceneObject copy = template.CopyBuilding(Transform);
        copy.Name += $"{Name}{number:000}";
        copy.SetActive(false);
        copy.FinishBuilding();
        all.RemoveAll(static item => item.Root.IsDestroyed);
        var made = new PooledObject(this, template, copy, number);
        all.Add(made);
        return made;
    }

    private PriorityQueue<PooledObject, int> RestingOf(SceneObject template)
    {
        if (!resting.TryGetValue(template, out PriorityQueue<PooledObject, int>? items))
            resting.Add(template, items = new());
        return items;
    }

    /// <summary>
    /// Removes what others added for the life that ends, or it would reappear with the host. Objects of other pools
    /// return to those.
    /// </summary>
    private static void RemoveGuests(SceneObject host)
    {
        for (int i = 0; i < host.Components.Count; i++)
        {
            if (host.Components[i].IsGuest)
                host.Components[i].Destroy();
        }
        for (int i = host.Transform.ChildCount - 1; i >= 0; i--)
        {
            SceneObject child = host.Transform.GetChild(i).SceneObject;
            if (child.Pooled is { } pooled && pooled.Root == child && pooled.Pool.Despawn(child))
                continue;
            RemoveGuests(child);
            if (child.Pooled == null)
                child.Destroy();
        }
    }

    /// <summary>Calls the listeners. Stops when one despawns or respawns the object, which calls them anew.</summary>
    private void Tell(PooledObject item, int turn, Action<Component, SpawnPool> call)
    {
        int first = listeners.Count; // The list is shared with nested calls: a listener may spawn objects itself.
        item.Root.GetComponentsInChildren(listeners, includeInactive: true);
        int end = listeners.Count;
        for (int i = first; i < end && item.Turn == turn; i++)
            call((Component)listeners[i], this);
        listeners.RemoveRange(first, end - first);
    }
}
