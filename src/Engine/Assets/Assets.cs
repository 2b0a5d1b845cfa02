namespace Engine;

/// <summary>
/// Everything that comes from packs, by type and name. An asset is loaded when it is first asked for and then kept.
/// </summary>
public sealed partial class Assets
{
    public const string SceneKind = "scene";
    internal const string FontKind = "font";
    internal const string TemplateKind = "template";

    private sealed record Kind(string Name, Func<AssetFile, EngineObject> Read, Func<string, EngineObject?> StandIn);

    private readonly World world;
    private readonly Dictionary<Type, Kind> kinds = [];
    private readonly Dictionary<string, Kind> kindsByName = [];
    private readonly Dictionary<(string Kind, string Name), AssetFile> files = [];
    private readonly Dictionary<string, Pack> packs = [];

    internal Assets(World world)
    {
        this.world = world;
        RegisterOwnKinds();
    }

    /// <summary>The names of all scenes that <see cref="World.LoadScene"/> can load, sorted.</summary>
    public IEnumerable<string> SceneNames =>
        files
            .Keys.Where(static file => file.Kind == SceneKind)
            .Select(static file => file.Name)
            .Order(StringComparer.Ordinal);

    /// <summary>All known assets, loaded or not, in no particular order.</summary>
    public IEnumerable<AssetFile> Files => files.Values;

    /// <summary>Says how assets of a type are made from files of a kind.</summary>
    /// <param name="read">May throw for a file that is damaged: it then counts as missing.</param>
    /// <param name="standIn">Makes a replacement for a missing asset; without it callers get null.</param>
    public void Register<T>(string kind, Func<AssetFile, T> read, Func<string, T?>? standIn = null)
        where T : EngineObject => kinds[typeof(T)] = kindsByName[kind] = new(kind, read, name => standIn?.Invoke(name));

    /// <summary>Adds all packs below a folder. An asset replaces one of the same name from an earlier pack.</summary>
    public void AddPacks(string folder)
    {
        if (!Directory.Exists(folder))
            return;
        string[] paths = Directory.GetFiles(folder, "*" + Pack.Extension, SearchOption.AllDirectories);
        Array.Sort(paths, StringComparer.Ordinal);
        foreach (string path in paths)
        {
            try
            {
                Add(Pack.Open(path));
            }
            catch (Exception exception)
                when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
            {
                Log.Exception(exception, "A pack is left out");
            }
        }
    }

    public void Add(Pack pack)
    {
        packs[pack.Path] = pack;
        bool isFetched = world.Paths.IsPersistent(pack.Path);
        foreach (AssetFile file in pack.Files)
        {
            if (isFetched && file.Kind == FontKind)
                KeepOwnFont(file);
            else
                files[(file.Kind, file.Name)] = file;
        }
    }

    /// <summary>
    /// Adds a pack that was loaded as a whole. If it is known already, the known one takes over its bytes and keeps the assets
    /// that were made of it.
    /// </summary>
    /// <returns>The pack that is known from now on.</returns>
    /// <exception cref="ExchangedPackException">The known pack has other content than the loaded one.</exception>
    public Pack AddLoaded(Pack loaded)
    {
        if (packs.TryGetValue(loaded.Path, out Pack? known))
        {
            if (known.Stamp != loaded.Stamp)
                throw new ExchangedPackException(loaded.Path);
            known.TakeContent(loaded);
            return known;
        }
        Add(loaded);
        return loaded;
    }

    /// <summary>
    /// Forgets what a pack holds. Assets that were loaded from it stay with those who use them, unless they are destroyed.
    /// </summary>
    public void Remove(Pack pack, bool destroyLoaded = false)
    {
        packs.Remove(pack.Path);
        foreach (AssetFile file in pack.Files)
        {
            if (files.GetValueOrDefault((file.Kind, file.Name)) == file)
                files.Remove((file.Kind, file.Name));
            if (!destroyLoaded || file.IsMissing) // A missing asset's stand-in may be shared with other files.
                continue;
            if (file.Asset is SceneObject template)
                template.DestroyNow();
            else
                file.Asset?.IsDestroyed = true;
        }
    }

    /// <summary>
    /// Adds packs that replace others while the game runs. Assets that may refer to replaced ones are read again when
    /// they are next asked for. Who has an asset already keeps it.
    /// </summary>
    internal void Renew(string folder)
    {
        AddPacks(folder);
        foreach (AssetFile file in packs.Values.SelectMany(static pack => pack.Files).Where(static file => file.IsData))
            (file.Asset, file.IsMissing) = (null, false);
    }

    /// <summary>Adds one that was made while the game runs.</summary>
    public void Add<T>(string name, T asset)
        where T : EngineObject
    {
        string kind = KindOf(typeof(T)).Name;
        files[(kind, name)] = new(kind, name) { Asset = asset };
    }

    /// <summary>Whether an asset of that name is known and not missing. Doesn't load it.</summary>
    public bool Has<T>(string name)
        where T : EngineObject =>
        files.TryGetValue((KindOf(typeof(T)).Name, name), out AssetFile? file) && !file.IsMissing;

    /// <summary>
    /// The asset of that name; templates are assets of type <see cref="SceneObject"/>. A missing or damaged one is logged
    /// once, and a stand-in takes its place where the type has one.
    /// </summary>
    public T? Find<T>(string name)
        where T : EngineObject => (T?)Find(typeof(T), name);

    public EngineObject? Find(Type type, string name)
    {
        Kind kind = KindOf(type);
        if (!files.TryGetValue((kind.Name, name), out AssetFile? file))
        {
            Log.Error($"There is no {kind.Name} \"{name}\"");
            files.Add((kind.Name, name), file = new(kind.Name, name) { IsMissing = true, Asset = kind.StandIn(name) });
        }
        EngineObject? asset = Load(file);
        if (asset == null || type.IsInstanceOfType(asset))
            return asset;
        Log.Error($"{file} is a {asset.GetType().Name}, not a {type.Name}");
        return null;
    }

    /// <summary>Loads a pack's entry. Errors are handled as by <see cref="Find{T}"/>.</summary>
    public EngineObject? Load(AssetFile file)
    {
        if (file.IsMissing)
            return file.Asset;
        try
        {
            return Read(file);
        }
        catch (DataException exception)
        {
            Log.Error(exception.Message, exception);
            file.IsMissing = true;
            return file.Asset = kindsByName.GetValueOrDefault(file.Kind)?.StandIn(file.Name);
        }
    }

    internal ReadAhead StartReading() => new(files.Values.Where(IsUnread));

    internal AssetFile? FindScene(string name) => files.GetValueOrDefault((SceneKind, name));

    /// <summary>Resolves a name in a data file. Throws for templates only; other assets have stand-ins.</summary>
    internal EngineObject? FindForData(string name, Type type)
    {
        if (name == "")
            return null;
        if (type == typeof(SceneObject))
            return GetTemplate(name);
        if (typeof(Component).IsAssignableFrom(type))
        {
            return GetTemplate(name).GetComponent(type)
                ?? throw new DataException($"the template \"{name}\" has no {type.Name}");
        }
        return FindKind(type) == null ? throw new DataException($"no file holds a {type.Name}") : Find(type, name);
    }

    /// <summary>The template that another is based on. Throws while it is still loading itself.</summary>
    internal SceneObject GetFinishedTemplate(string name) =>
        files.TryGetValue((TemplateKind, name), out AssetFile? file) && file.IsLoading
            ? throw new DataException($"the template \"{name}\" would be made of itself")
            : GetTemplate(name);

    private SceneObject GetTemplate(string name)
    {
        if (!files.TryGetValue((TemplateKind, name), out AssetFile? file) || file.IsMissing && file.Asset == null)
            throw new DataException($"there is no template \"{name}\"");
        DataException error;
        try
        {
            return (SceneObject)Read(file);
        }
        catch (DataException exception)
        {
            error = exception;
        }
        // Not thrown in the catch block, which still holds the stack of the failed load: a row of them would use it up.
        throw new DataException($"the template \"{name}\" can't be used: {error.Message}", error);
    }

    private EngineObject Read(AssetFile file)
    {
        if (file.Asset.IsAlive())
            return file.Asset;
        if (!kindsByName.TryGetValue(file.Kind, out Kind? kind))
            throw new DataException($"{file}: nothing reads files of kind \"{file.Kind}\"");
        if (file.IsLoading)
            throw new DataException($"{file} needs itself");
        file.IsLoading = true;
        try
        {
            return file.Asset = NameErrors(file, () => kind.Read(file));
        }
        catch
        {
            file.Asset = null;
            throw;
        }
        finally
        {
            file.IsLoading = false;
        }
    }

    /// <summary>
    /// Letters are drawn by native code, where a crafted font could read or write anywhere. So the program's font of
    /// that name takes the place of a fetched one, or else another one of the program's.
    /// </summary>
    private void KeepOwnFont(AssetFile fetched)
    {
        AssetFile? own = files
            .Values.Where(static file => file is { Kind: FontKind, IsMissing: false })
            .MinBy(file => (file.Name != fetched.Name, file.Name));
        if (own == null)
            return;
        files[(FontKind, fetched.Name)] = own;
        if (own.Checksum != fetched.Checksum)
            Log.Warning($"{fetched} isn't used, since only fonts of the program itself are: {own} takes its place");
    }

    private static bool IsUnread(AssetFile file) => !file.IsMissing && !file.Asset.IsAlive();

    private Kind KindOf(Type type) =>
        FindKind(type) ?? throw new InvalidOperationException($"Nothing is registered that reads a {type.Name}");

    private Kind? FindKind(Type? type)
    {
        for (; type != null; type = type.BaseType)
        {
            if (kinds.TryGetValue(type, out Kind? kind))
                return kind;
        }
        return null;
    }
}
