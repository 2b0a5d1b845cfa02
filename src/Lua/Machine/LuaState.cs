using System.Text;

namespace Lua;

/// <summary>
/// A script machine: its globals, its settings and the ways to load, run and call scripts. One thread at a time.
/// </summary>
public sealed partial class LuaState
{
    /// <summary>Makes a machine whose globals hold the standard library.</summary>
    public LuaState()
    {
        MainThread = Running = new LuaThread(this);
        ChunkEnvironment = Globals;
        foreach (var name in Names.All)
            pool.Add(name);
        StandardLibrary.Open(this);
    }

    public LuaTable Globals { get; } = new();

    /// <summary>What <c>require</c> has loaded, by module name; scripts see it as <c>package.loaded</c>.</summary>
    public LuaTable LoadedModules { get; } = new();

    /// <summary>Asked for every module that a script requires and that isn't loaded; null if there is none.</summary>
    public Func<string, byte[]?>? ModuleSource { get; set; }

    /// <summary>Receives the lines that scripts <c>print</c>.</summary>
    public Action<string> Output { get; set; } = Console.WriteLine;

    /// <summary>
    /// Gives the metatable of an object of C#, which decides what scripts can do with it: <c>__index</c>,
    /// <c>__newindex</c>, <c>__call</c>, <c>__eq</c>, <c>__lt</c>, <c>__le</c>, <c>__len</c>, <c>__concat</c>,
    /// <c>__tostring</c> and the arithmetic. Without one, scripts can only hold the object and pass it on.
    /// </summary>
    public Func<object, LuaTable?>? HostMetatable { get; set; }

    /// <summary>Tells which objects of C# count as missing, such as destroyed ones: scripts receive nil for them.</summary>
    public Func<object, bool>? IsAbsent { get; set; }

    /// <summary>The coroutine that runs now; calls from C# continue on its stack.</summary>
    public LuaThread Running { get; internal set; }

    internal LuaThread MainThread { get; }

    /// <summary>The metatable that all strings share.</summary>
    internal LuaTable StringMetatable { get; } = new();

    /// <summary>
    /// A global by its dotted name, such as <c>Game.Config.speed</c>. Reading gives nil where a step is missing;
    /// writing makes the missing tables.
    /// </summary>
    public LuaValue this[string path]
    {
        get
        {
            LuaValue value = Globals;
            foreach (string name in path.Split('.'))
            {
                if (
                    value.Content is not LuaTable
                    && MetatableOf(value)?.GetString(Names.Index) is null or { IsNil: true }
                )
                    return default;
                value = Index(value, name);
            }
            return value;
        }
        set
        {
            string[] names = path.Split('.');
            LuaValue table = Globals;
            foreach (string name in names.AsSpan(0, names.Length - 1))
            {
                LuaValue next = Index(table, name);
                if (next.IsNil)
                    SetIndex(table, name, next = new LuaTable());
                table = next;
            }
            SetIndex(table, names[^1], value);
        }
    }

    /// <summary>Makes a C# function known under a dotted global name.</summary>
    public void Define(string path, HostCode code) => this[path] = new HostFunction(code);

    /// <summary>
    /// Compiles a chunk without running it. Its name is what tracebacks show: a file name, or "=text" for anything else.
    /// </summary>
    public LuaFunction Load(ReadOnlySpan<byte> source, string chunkName) =>
        Compile(Encoding.Latin1.GetString(source), NameChunk(chunkName), Globals);

    public LuaFunction Load(string source, string chunkName) =>
        Compile(LuaString.ToBytes(source), NameChunk(chunkName), Globals);

    /// <summary>Compiles and runs a chunk; gives its first result.</summary>
    public LuaValue Run(ReadOnlySpan<byte> source, string chunkName) => Call(Load(source, chunkName));

    public LuaValue Run(string source, string chunkName) => Call(Load(source, chunkName));

    /// <summary>Calls any callable value; gives its first result.</summary>
    public LuaValue Call(LuaValue function, params ReadOnlySpan<LuaValue> arguments)
    {
        var thread = Running;
        int count = thread.Call(function, arguments);
        return count > 0 ? thread.Stack[thread.ResultStart] : default;
    }

    /// <summary>Calls any callable value; gives all its results.</summary>
    public LuaValue[] CallAll(LuaValue function, params ReadOnlySpan<LuaValue> arguments)
    {
        var thread = Running;
        int count = thread.Call(function, arguments);
        return thread.Stack.AsSpan(thread.ResultStart, count).ToArray();
    }

    /// <summary>
    /// Calls any callable value and fills <paramref name="results"/>, nil where it gave fewer; returns their true number.
    /// </summary>
    public int Call(LuaValue function, ReadOnlySpan<LuaValue> arguments, Span<LuaValue> results)
    {
        var thread = Running;
        int count = thread.Call(function, arguments);
        int copied = Math.Min(count, results.Length);
        thread.Stack.AsSpan(thread.ResultStart, copied).CopyTo(results);
        results[copied..].Clear();
        return count;
    }

    /// <summary>An object of C# as scripts receive it: itself, or nil if it is missing or counts as such.</summary>
    public LuaValue Wrap(object? host) =>
        host == null || IsAbsent?.Invoke(host) == true ? default : LuaValue.FromObject(host);

    /// <summary>Reads <c>target[key]</c> as a script would, metatables included.</summary>
    public LuaValue Index(LuaValue target, LuaValue key) => Running.Index(target, key);

    /// <summary>Writes <c>target[key] = value</c> as a script would, metatables included.</summary>
    public void SetIndex(LuaValue target, LuaValue key, LuaValue value) => Running.SetIndex(target, key, value);

    /// <summary>The text that the script function <c>tostring</c> gives.</summary>
    public string ToText(LuaValue value) => Running.ToDisplay(value).ToString();

    /// <summary>The metatable that decides about a value; null for none.</summary>
    public LuaTable? MetatableOf(LuaValue value) =>
        value.Content switch
        {
            LuaTable table => table.Metatable,
            LuaString => StringMetatable,
            Proxy proxy => proxy.Metatable,
            PegPattern pattern => pattern.Metatable,
            null or string or LuaFunction or LuaThread => null,
            var host => HostMetatable?.Invoke(host),
        };

    private static string NameChunk(string name) =>
        LuaString.ToBytes(name.StartsWith('=') || name.StartsWith('@') ? name : "@" + name);
}
