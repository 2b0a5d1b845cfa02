/*
 * Searches the compiled calls of the client for paths from scripts and assets to files, programs,
 * the network or the device, and compares the members found with two fixed lists. Each test
 * gathers its starting methods, from the bound script types or from components that assets can
 * call. LeadsOut follows the calls from each start until it meets a type in waysOut or runs out of
 * methods, and it does not enter the types in guards. CallsOf remembers what ReadCalls found,
 * since many paths share methods.
 */
using System.Diagnostics;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using KvPackSystem;

/// <summary>Finds in the compiled code how scripts and assets can access files, the network and the device.</summary>
public class ScriptReachTests
{
    private const BindingFlags AnyMethod =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// The members of bound types that lead to files, programs, the network, the device or unmanaged memory. Before
    /// adding a line, make sure that no hostile script can do harm with it.
    /// </summary>
    private const string Reached = """
        CheatHelper.DumpSceneObjects
        CreatureMeadow.Begin
        GameManager.Init
        HttpHelper.HttpPost
        HttpHelper.IsUrlExist
        HttpHelper.RequestUrl
        HttpHelper.RequestWWW
        KorlinkClient..ctor
        KorlinkClientManager.Disconnect
        KorlinkClientManager.NewClient
        KorlinkClientManager.Notify
        KorlinkClientManager.Request
        KorlinkClientSocketIO..ctor
        KorlinkClientSocketIO.disconnect
        KorlinkClientSocketIO.notify
        KorlinkClientSocketIO.request
        LauncherManager.CheckUpdate
        LauncherManager.FetchServerConfigAsync
        LauncherManager.GotoAppStore
        LauncherManager.Init
        LauncherManager.SetUpdateState
        LauncherManager.StartUpdate
        LuaManager.HotfixModules
        LuaManager.HotfixModulesAndReloadView
        LuaManager.Init
        MeleeStage.PlayTogether
        Resource..ctor
        ResourceManager.Initialize
        ResourceUpdaterHelper.CheckPatchFilesMD5
        ResourceUpdaterHelper.CheckUpdateZip
        ResourceUpdaterHelper.UnzipUpdateZip
        RoomStatic.RunLastStep
        SDKManager.CallSDK
        SceneResource..ctor
        ShareHelper.AddTextureToShare
        ShareHelper.StartShare
        UILuaHelper.BuildScreenShotImageBytes
        UILuaHelper.BuildScreenShotImagePath
        UILuaHelper.CheckFileExists
        UILuaHelper.GetBatteryLevel
        UILuaHelper.SaveLuaStringToFile
        WebRequestFile..ctor
        WebRequestFile.Get
        WebRequestFile.Init
        WebViewManager.LoadWebViewWithUrl
        """;

    /// <summary>
    /// What assets can call in other types, as messages or as a button's calls. The same care applies to these lines.
    /// </summary>
    private const string ReachedByAssets = """
        LockstepHost.OnStageStart
        LockstepManager.CloseLogFile
        LockstepManager.DoUpdate
        LockstepManager.ExecuteOneDefaultFrame
        LockstepManager.OnStageCompleted
        LockstepManager.OnStageStart
        ResourceUpdater.CheckPatchAssetList
        ResourceUpdater.InitAsync
        ResourceUpdater.StartUpdate
        UILauncher.Init
        UILauncher.OnBtnAction
        UILauncher.OnGotoAppStore
        UILauncher.OnTipClickToStart
        """;

    /// <summary>Types that choose their files themselves, or only open files of the game.</summary>
    private static readonly Type[] guards =
    [
        typeof(Assets),
        typeof(AssetFile),
        typeof(Device),
        typeof(Preferences),
        typeof(ResourceLoader),
        typeof(Lockstep.Logging.Debug),
    ];

    /// <summary>
    /// A call counts when one of these types declares the called method. The types of System.Net
    /// need no entry, as IsWayOut knows them by their namespace.
    /// </summary>
    private static readonly Type[] waysOut =
    [
        typeof(File),
        typeof(Directory),
        typeof(FileSystemInfo),
        typeof(DriveInfo),
        typeof(FileStream),
        typeof(StreamWriter),
        typeof(Process),
        typeof(Assembly),
        typeof(AppDomain),
        typeof(Marshal),
        typeof(NativeMemory),
        typeof(NativeLibrary),
        typeof(WebPages),
        typeof(ShareSheet),
        typeof(INativeCalls),
    ];

    /// <summary>
    /// Kept for all searches of one test, so each method's instructions are read only once however
    /// many starts lead to it.
    /// </summary>
    private readonly Dictionary<MethodBase, MethodBase[]> calls = [];

    [Fact]
    public void Scripts_reach_the_machine_through_known_members_only()
    {
        IEnumerable<string> found =
            from type in ScriptTypes.All
            from member in MembersOf(type)
            where LeadsOut(member)
            select $"{member.DeclaringType!.Name}.{member.Name}";
        // The comparison works both ways: a newly reached member fails it, and so does a line that
        // is no longer reached. Overloads share a name, hence Distinct. The lists must stay in
        // ordinal order, and their line breaks come from this source, so it has to be saved with
        // plain \n endings.
        Assert.Equal(Reached, string.Join('\n', found.Distinct().Order(StringComparer.Ordinal)));
    }

    [Fact]
    public void Assets_reach_the_machine_through_known_methods_only()
    {
        // Each type stands for its assembly, whose types are then searched for components. Types
        // bound to scripts are skipped, because the test above covers them.
        Type[] layers = [typeof(Component), typeof(Lockstep.Math.LFloat), typeof(ClientStart)];
        IEnumerable<string> found =
            from type in layers.SelectMany(static layer => layer.Assembly.GetTypes())
            where type.IsSubclassOf(typeof(Component)) && !ScriptTypes.Contains(type)
            from method in type.GetMethods(AnyMethod | BindingFlags.DeclaredOnly)
            where CanBeCalledByAssets(method) && LeadsOut(method)
            select $"{type.Name}.{method.Name}";
        Assert.Equal(ReachedByAssets, string.Join('\n', found.Order(StringComparer.Ordinal)));
    }

    /// <summary>
    /// A method qualifies in two ways. As a message, its name starts with "On" in any case, it
    /// takes at most one parameter and Component has no member of that name; it may then be
    /// private. As a button's call, it is public and takes no parameters, as with
    /// ResourceUpdater.InitAsync. Abstract methods have no code to follow.
    /// </summary>
    private static bool CanBeCalledByAssets(MethodInfo method)
    {
        int parameters = method.GetParameters().Length;
        bool isMessage =
            method.Name.StartsWith("On", StringComparison.OrdinalIgnoreCase)
            && parameters <= 1
            && typeof(Component).GetMember(method.Name, AnyMethod).Length == 0;
        return !method.IsAbstract && (isMessage || method.IsPublic && parameters == 0);
    }

    /// <summary>
    /// Inherited members count too, static ones through FlattenHierarchy. IsOurs then drops those
    /// declared by the platform, such as the methods of object.
    /// </summary>
    private static IEnumerable<MethodBase> MembersOf(Type type)
    {
        const BindingFlags All = BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance;
        return type.GetConstructors()
            .Concat<MethodBase>(type.GetMethods(All | BindingFlags.FlattenHierarchy))
            .Where(static member => IsOurs(member) && !IsHidden(member));
    }

    /// <summary>
    /// These members are not counted as starts for scripts. ScriptFilesTests checks that a script
    /// gets an error when it calls the constructor.
    /// </summary>
    private static bool IsHidden(MethodBase member) =>
        member.DeclaringType == typeof(Preferences)
        && (member.IsConstructor || member.Name == nameof(Preferences.TryTakeTurn));

    /// <summary>
    /// Walks the calls with a stack instead of recursion. If A calls B and B calls File.Delete, the
    /// search from A returns true when it reads B. The start itself is not compared with guards, so
    /// a bound member of a guard type is still examined, but calls into guards end the path.
    /// </summary>
    private bool LeadsOut(MethodBase start)
    {
        var seen = new HashSet<MethodBase> { start };
        for (var open = new Stack<MethodBase>(seen); open.TryPop(out MethodBase? method); )
        {
            foreach (MethodBase called in CallsOf(method))
            {
                // This has to come before the next check, which drops everything from outside our
                // assemblies and so would drop the ways out as well.
                if (IsWayOut(called.DeclaringType!))
                    return true;
                // Add returns false for a method already seen, which keeps recursive calls from
                // going round forever.
                if (IsOurs(called) && !guards.Contains(called.DeclaringType) && seen.Add(called))
                    open.Push(called);
            }
        }
        return false;
    }

    private static bool IsOurs(MethodBase method) =>
        method.DeclaringType?.Assembly.GetName().Name is "Client" or "Engine" or "Lockstep" or "Lua";

    private static bool IsWayOut(Type type) =>
        waysOut.Contains(type) || type.Namespace?.StartsWith("System.Net", StringComparison.Ordinal) == true;

    private MethodBase[] CallsOf(MethodBase method)
    {
        // Methods without a declaring type are left out here, and LeadsOut relies on that when it
        // uses DeclaringType without a null check.
        if (!calls.TryGetValue(method, out MethodBase[]? known))
            calls[method] = known = [.. ReadCalls(method).Where(static called => called.DeclaringType != null)];
        return known;
    }

    /// <summary>
    /// The methods that a method calls or makes delegates of, and the code of its state machine if it has one.
    /// </summary>
    private static IEnumerable<MethodBase> ReadCalls(MethodBase method)
    {
        // The body of an async method or an iterator lives in MoveNext of its state machine, and
        // the method itself only sets that up. Without this step, calls made in such bodies would
        // be missed.
        foreach (StateMachineAttribute parts in method.GetCustomAttributes<StateMachineAttribute>())
            yield return parts.StateMachineType.GetMethod("MoveNext", BindingFlags.NonPublic | BindingFlags.Instance)!;

        foreach ((OpCode code, MemberInfo? member) in Instructions.Of(method))
        {
            // This operand type covers calls, constructors and the loading of a method for a
            // delegate, so a lambda counts as called where it is created, even if it runs later.
            if (code.OperandType == OperandType.InlineMethod)
                yield return (MethodBase)member!;
        }
    }
}
