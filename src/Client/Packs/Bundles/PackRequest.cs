using Engine;

namespace KvPackSystem;

/// <summary>The loading of one pack, shared by all records that need it.</summary>
public sealed class PackRequest(string path, ResourceLoader loader)
{
    private readonly List<ABFile> users = [];
    private Task<Pack>? reading;
    private volatile float progress;

    public string Path => path;

    /// <summary>Whether the file has been read, or can't be.</summary>
    public bool IsDone { get; private set; }

    /// <summary>Null until the file is read, and for an invalid one.</summary>
    public Pack? Pack { get; private set; }

    public float Progress => IsDone ? 1f : progress;

    internal bool IsRead => reading is { IsCompleted: true };
    internal bool IsUsed => users.Count > 0;

    internal void AddUser(ABFile user) => users.Add(user);

    /// <summary>The file is unloaded with its last user.</summary>
    internal void RemoveUser(ABFile user)
    {
        if (users.Remove(user) && !IsUsed)
            loader.Forget(this);
    }

    internal void Start() =>
        reading = ResourcePathUtil.IsOurs(path)
            ? Pack.LoadAsync(path, share => progress = share)
            : Task.FromException<Pack>(new UnauthorizedAccessException($"{path} is none of the game's files"));

    /// <summary>Waits for the file instead of coming back in a later frame.</summary>
    internal void FinishNow()
    {
        if (IsDone)
            return;
        if (reading == null)
            Start();
        Finish();
    }

    /// <summary>Registers the assets, then calls the users in the order of their requests.</summary>
    internal void Finish()
    {
        try
        {
            Pack = World.Current.Assets.AddLoaded(reading!.GetAwaiter().GetResult());
        }
        catch (Exception exception)
            when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error(exception.Message, exception);
        }
        IsDone = true;
        foreach (ABFile user in users.ToArray())
        {
            if (user.abRequest == this) // The callback of an earlier user may have disposed this one.
                user.LoadABCompleted();
        }
    }

    /// <summary>Frees the file's bytes. Assets that were taken from it stay.</summary>
    internal void Unload() => Pack?.Unload();
}
