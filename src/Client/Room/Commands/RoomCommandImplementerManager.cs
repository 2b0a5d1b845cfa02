using Engine;

/// <summary>Creates an implementer for each command, and removes it when its work is done.</summary>
public class RoomCommandImplementerManager : Component
{
    private const string RootName = "RoomCommandImplementerRoot";

    // The number of food spawners that are created in advance.
    private const int ReadyFoodSpawners = 200;

    private readonly record struct Work(IRoomCommandImplementer Implementer, RoomCommandHandler? Handler);

    // By the type of command, in the order of the types' first use.
    private readonly OrderedDictionary<int, List<Work>> implementers = [];
    private Transform implementerRoot = null!;
    private KvPackSystem.ObjectPool<SceneObject> foodSpawner = null!;

    public static RoomCommandImplementerManager? Instance => Living<RoomCommandImplementerManager>.Instance;

    /// <summary>Null for a type of command without an implementer.</summary>
    public IRoomCommandImplementer? AssignImplementer(RoomCommandData cmd, RoomCommandHandler handler)
    {
        if (CreateImplementer(cmd.commandType, cmd.handlerID) is not { } implementer)
            return null;
        implementer.Execute(cmd, handler);
        Add(cmd.commandType, new(implementer, handler));
        return implementer;
    }

    /// <summary>Null for a type of command without an implementer.</summary>
    public IRoomCommandImplementer? CreateImplementer(int cmdType, string handlerID)
    {
        if (!implementerRoot.IsAlive())
            return null;
        return cmdType switch
        {
            RoomCommandType.SpawnMonster => CreaterImplementer<MonsterSpawner>(handlerID),
            RoomCommandType.SpawnRandomEffect => CreaterImplementer<StageRandomEffectSpawner>(handlerID),
            RoomCommandType.SpawnFood => TakeFoodSpawner(),
            _ => null,
        };
    }

    public T CreaterImplementer<T>(string handlerID)
        where T : Component, new()
    {
        var made = new SceneObject(NameOf(handlerID));
        made.Transform.SetParent(implementerRoot);
        return made.AddComponent<T>();
    }

    /// <summary>Adds an implementer that was made elsewhere, to be removed when its work is done.</summary>
    public void AddImplementer(int commandType, IRoomCommandImplementer implementer) =>
        Add(commandType, new(implementer, null));

    /// <inheritdoc cref="RemoveUselessImplementers"/>
    public void DoUpdate() => RemoveUselessImplementers();

    /// <summary>Removes the implementers whose work is done.</summary>
    public void RemoveUselessImplementers()
    {
        for (int type = 0; type < implementers.Count; type++)
        {
            List<Work> works = implementers.GetAt(type).Value;
            for (int i = 0; i < works.Count; )
            {
                if (works[i].Implementer.IsFinished())
                    Remove(works, i);
                else
                    i++;
            }
        }
    }

    protected override void OnCreated()
    {
        Living<RoomCommandImplementerManager>.Instance = this;
        implementerRoot = Transform.Find(RootName) ?? MakeRoot();
        foodSpawner = new(null, null, InitFoodSpawner, ReadyFoodSpawners);
    }

    private Transform MakeRoot()
    {
        var root = new SceneObject(RootName);
        root.Transform.SetParent(Transform);
        return root.Transform;
    }

    private void Add(int commandType, Work work)
    {
        if (!implementers.TryGetValue(commandType, out List<Work>? works))
            implementers.Add(commandType, works = []);
        works.Add(work);
    }

    private FoodSpawner TakeFoodSpawner()
    {
        SceneObject item = foodSpawner.Get();
        item.SetActive(true);
        return item.GetComponent<FoodSpawner>()!;
    }

    private void InitFoodSpawner(SceneObject item, int index)
    {
        item.Transform.SetParent(implementerRoot);
        item.Name = NameOf(index);
        item.SetActive(false);
        item.AddComponent<FoodSpawner>();
    }

    private void Remove(List<Work> works, int index)
    {
        (IRoomCommandImplementer implementer, RoomCommandHandler? handler) = works[index];
        works.RemoveAt(index);
        // The pooled spawner may be reused before the handler checks it again.
        handler?.OnImplementerRemoved(implementer);
        implementer.Destroy();
        if (implementer is FoodSpawner food && food.IsAlive())
        {
            food.SceneObject.SetActive(false);
            foodSpawner.Release(food.SceneObject);
        }
    }

    private static string NameOf(object id) => $"Implementer_{id}";
}
