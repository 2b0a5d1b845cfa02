namespace Engine;

/// <summary>
/// An object of a pool, with the data to restore when it is reused. Changes made in <see cref="Component.OnCreated"/>
/// and <see cref="Component.OnStart"/>, which run only once, are part of that data; all other changes are undone, and
/// what others attached is removed.
/// </summary>
internal sealed class PooledObject
{
    /// <summary>A scene object or component, with the field values to restore at the next spawn.</summary>
    private sealed record Part(EngineObject Item, DataType Type, object?[] Data)
    {
        /// <summary>The callbacks that the object's own components have set, such as a button's.</summary>
        public object?[] Callbacks { get; set; } = Type.ReadCallbacks(Item);

        /// <summary>The parent of a scene object below the root.</summary>
        public Transform? Parent { get; set; }
    }

    private static readonly Dictionary<object, object> NothingCopied = new(ReferenceEqualityComparer.Instance);

    private readonly List<Part> parts = [];
    private bool wasAwake;

    /// <summary>What the one-time calls have left for later, see <see cref="Component.AfterSetup"/>.</summary>
    private Action? afterwards;

    public PooledObject(SpawnPool pool, SceneObject template, SceneObject root, int number)
    {
        Number = number;
        Pool = pool;
        Template = template;
        Root = root;
        AddParts(root);
    }

    /// <summary>The copy's number, counted from 1 for each template name in the pool.</summary>
    public int Number { get; }

    public SpawnPool Pool { get; }
    public SceneObject Template { get; }
    public SceneObject Root { get; }

    /// <summary>Increases with each spawn and despawn: odd while the object is spawned.</summary>
    public int Turn { get; private set; }

    public bool IsOut => Turn % 2 == 1;

    /// <summary>True while changes are recorded as part of the data to restore.</summary>
    public bool IsKeeping { get; private set; }

    /// <summary>None of its objects and components was destroyed, so it can be reused.</summary>
    public bool IsWhole => parts.TrueForAll(static part => !part.Item.IsDestroyed);

    /// <summary>Runs a call that a component gets only once, and keeps its changes for later spawns.</summary>
    public static void RunOnce(Component component, Action<Component> call)
    {
        if (OwnerOf(component) is { } pooled)
            pooled.KeepChanges(() => Guard.Run(component, call));
        else
            Guard.Run(component, call);
    }

    /// <summary>The object that keeps the component for all its lives; null for one that others added.</summary>
    public static PooledObject? OwnerOf(Component component) => component.IsGuest ? null : component.SceneObject.Pooled;

    public int BeginTurn() => ++Turn;

    public void Wake(Vector3 position, Quaternion rotation)
    {
        if (wasAwake)
            Restore();
        Root.Transform.SetPose(position, rotation);
        if (wasAwake)
            Root.SetActive(true);
        else
            KeepChanges(() => Root.SetActive(true));
        wasAwake = true;
    }

    /// <summary>Ends a life. Callbacks are restored before the components stop, which may take back their own.</summary>
    public void Rest()
    {
        foreach (Part part in parts)
            part.Type.WriteCallbacks(part.Item, part.Callbacks);
        Root.SetActive(false);
        Root.Transform.SetParent(Pool.Transform, keepWorldPose: false);
    }

    private void Restore()
    {
        foreach (Part part in parts)
        {
            if (part.Parent != null && ((SceneObject)part.Item).Transform is var place && place.Parent != part.Parent)
                place.SetParent(part.Parent, keepWorldPose: false);
            part.Type.Write(part.Item, part.Data, NothingCopied);
            NothingCopied.Clear();
        }
    }

    /// <summary>Reads all data twice, so call it once around several calls.</summary>
    public void KeepChanges(Action run)
    {
        if (IsKeeping)
        {
            run();
            return;
        }
        IsKeeping = true;
        bool wasWhole = IsWhole;
        MarkGuests(Root);
        object?[][] before = [.. parts.Select(part => part.Type.Read(part.Item))];
        object?[][] callbacksBefore = [.. parts.Select(part => part.Type.ReadCallbacks(part.Item))];
        run();
        for (int i = 0; i < before.Length; i++)
        {
            KeepChanges(parts[i], before[i]);
            KeepCallbacks(parts[i], callbacksBefore[i]);
        }
        if (wasWhole) // Else others have destroyed some, and the object can't be reused.
            parts.RemoveAll(static part => part.Item.IsDestroyed);
        AddParts(Root);
        IsKeeping = false;
        Action? calls = afterwards;
        afterwards = null;
        calls?.Invoke();
    }

    /// <summary>Calls back when the one-time calls that are running are over, unless they have ended the life.</summary>
    public void CallAfterwards(Component component, Action call) =>
        afterwards += () =>
        {
            if (IsOut)
                Guard.Run(component, call, static (_, call) => call());
        };

    private static void KeepChanges(Part part, object?[] before)
    {
        object?[] after = part.Type.Read(part.Item);
        for (int i = 0; i < after.Length; i++)
        {
            if (!Equals(before[i], after[i]))
                part.Data[i] = Copy(part.Type.Members[i], after[i]);
        }
        if (part.Parent != null)
            part.Parent = ((SceneObject)part.Item).Transform.Parent;
    }

    private static void KeepCallbacks(Part part, object?[] before)
    {
        object?[] after = part.Type.ReadCallbacks(part.Item);
        for (int i = 0; i < after.Length; i++)
        {
            if (!Equals(before[i], after[i]))
                part.Callbacks[i] = after[i];
        }
    }

    /// <summary>Keeps what others attached so far apart from what a one-time call will attach.</summary>
    private void MarkGuests(SceneObject item)
    {
        foreach (Transform child in item.Transform)
        {
            if (child.SceneObject.Pooled == this)
                MarkGuests(child.SceneObject);
            else if (child.SceneObject.Pooled == null)
                child.SceneObject.IsGuest = true;
        }
    }

    /// <summary>Records new parts: at first all, later those that a component added.</summary>
    public void AddParts(SceneObject item)
    {
        if (item.IsGuest)
            return;
        if (item.Pooled == null)
        {
            item.Pooled = this;
            parts.Add(Remember(item) with { Parent = item == Root ? null : item.Transform.Parent });
        }
        else if (item.Pooled != this)
        {
            return; // Belongs to another pool and is only attached here for now.
        }
        foreach (Component component in item.Components)
        {
            if (!component.IsDestroyed && !component.IsGuest && !parts.Exists(part => part.Item == component))
                parts.Add(Remember(component));
        }
        foreach (Transform child in item.Transform)
            AddParts(child.SceneObject);
    }

    private static Part Remember(EngineObject item)
    {
        DataType type = DataType.Of(item.GetType());
        return new(item, type, [.. type.Read(item).Select((value, i) => Copy(type.Members[i], value))]);
    }

    private static object? Copy(DataMember member, object? value)
    {
        object? copy = member.Type.Copy(value, NothingCopied);
        NothingCopied.Clear();
        return copy;
    }
}
