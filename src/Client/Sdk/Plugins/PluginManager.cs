using Engine;
using Lua;

/// <summary>The plugins of the build. Scripts call them by name, and register callbacks for their events.</summary>
public static class PluginManager
{
    public const string PLUGIN_NAMESPACE_PREFIX = "KvPlugin.";
    public const string PLUGIN_SUFFIX = "Plugin";
    public const string CALLBACK_KEY = "callback";

    private static readonly Dictionary<string, BasePlugin> plugins = [];

    // By plugin, then by type of event.
    private static readonly Dictionary<string, Dictionary<string, Action<object?>?>> callbacksOf = [];

    static PluginManager() =>
        World.Changed += static () =>
        {
            plugins.Clear();
            callbacksOf.Clear();
        };

    public static bool inited { get; private set; }

    /// <summary>Creates the plugins that the build's settings name.</summary>
    public static void Init()
    {
        foreach (string name in AppData.appDataInfo.plugins)
        {
            Type? type = World.Current.Types.Find(PLUGIN_NAMESPACE_PREFIX + name + PLUGIN_SUFFIX);
            if (type is not { IsAbstract: false } || !type.IsSubclassOf(typeof(BasePlugin)))
            {
                Log.Warning($"Plugin class {name}{PLUGIN_SUFFIX} not found");
                continue;
            }
            var plugin = (BasePlugin)Activator.CreateInstance(type)!;
            plugin.Register(name);
            plugin.Init(null);
            Log.Info($"Plugin {name}{PLUGIN_SUFFIX} Init finished");
        }
        inited = true;
    }

    /// <summary>Null when there is none of that name.</summary>
    public static BasePlugin? GetPluginInstance(string pluginName) =>
        HasPlugin(pluginName) ? plugins[pluginName] : null;

    /// <summary>Sets the callback for the plugin's events of this type, replacing an earlier one.</summary>
    public static void RegisterPluginCallback(string pluginName, string type, FunctionHandle? callback) =>
        RegisterPluginCallback(pluginName, type, ToAction(callback));

    /// <inheritdoc cref="RegisterPluginCallback(string, string, FunctionHandle)"/>
    internal static void RegisterPluginCallback(string pluginName, string type, Action<object?>? action)
    {
        if (HasPlugin(pluginName))
            SetPluginCallback(pluginName, type, action);
    }

    /// <summary>Calls a method of a plugin, or of all plugins if no name is given.</summary>
    /// <param name="data">Its "callback" gets the plugin's events of the type <paramref name="funcName"/>.</param>
    public static object? CallPluginFunction(string? pluginName, string funcName, TableHandle? data) =>
        Call(pluginName, funcName, data, ToAction(data?[CALLBACK_KEY] as FunctionHandle));

    /// <inheritdoc cref="CallPluginFunction(string, string, TableHandle)"/>
    internal static object? CallPluginFunction(
        string? pluginName,
        string funcName,
        IReadOnlyDictionary<string, object?>? dic
    )
    {
        if (string.IsNullOrEmpty(pluginName) || HasPlugin(pluginName))
            return Call(pluginName, funcName, dic, dic?.GetValueOrDefault(CALLBACK_KEY) as Action<object?>);
        Log.Warning($"PluginManager.Call not find plugin: {pluginName}");
        return null;
    }

    /// <summary>Calls a method of all plugins that have it.</summary>
    /// <param name="data">Isn't passed on, since the methods have no parameters.</param>
    /// <returns>How many have it.</returns>
    public static int CallAllPlugin(string funcName, object? data) =>
        plugins.Values.ToArray().Count(plugin => plugin.TryCall(funcName, out _));

    internal static void RegisterPlugin(string pluginName, BasePlugin plugin)
    {
        if (plugins.TryAdd(pluginName, plugin))
            callbacksOf[pluginName] = [];
        else
            Log.Warning($"plugin oberser({pluginName}) registered");
    }

    internal static void UnregisterPlugin(string pluginName)
    {
        plugins.Remove(pluginName);
        callbacksOf.Remove(pluginName);
    }

    internal static void OnPluginCallback(string pluginName, string type, object? data)
    {
        Log.Info($"plugin: {pluginName} OnPluginCallback  callback: {type}  with data: {SdkText.ForLog($"{data}")}");
        if (!callbacksOf.TryGetValue(pluginName, out Dictionary<string, Action<object?>?>? callbacks))
            Log.Warning($"OnPluginCallback not find plugin: {pluginName}");
        else if (callbacks.TryGetValue(type, out Action<object?>? callback))
            Guard.TellFrom(type, callback, data);
        else
            Log.Warning($"plugin: {pluginName} OnPluginCallback not find callback: {type}");
    }

    internal static bool HasPlugin(string? pluginName)
    {
        if (!string.IsNullOrEmpty(pluginName))
            return plugins.ContainsKey(pluginName);
        Log.Warning($"pluginName({pluginName}) cannot be empty or null");
        return false;
    }

    private static void SetPluginCallback(string pluginName, string type, Action<object?>? callback)
    {
        if (string.IsNullOrEmpty(type))
            Log.Warning($"pluginName callback type({type}) cannot be empty or null");
        else
            callbacksOf[pluginName][type] = callback;
    }

    private static object? Call(string? pluginName, string funcName, object? data, Action<object?>? callback)
    {
        int handledTimes = 0;
        if (string.IsNullOrEmpty(pluginName))
        {
            handledTimes = CallAllPlugin(funcName, data);
        }
        else if (HasPlugin(pluginName))
        {
            SetPluginCallback(pluginName, funcName, callback);
            return plugins[pluginName].Call(funcName, data, ref handledTimes);
        }
        Log.Info($"CallPlugin({pluginName}, {funcName}, ...) handled times: {handledTimes}");
        return null;
    }

    private static Action<object?>? ToAction(FunctionHandle? function) =>
        function == null ? null : data => function.Call(data);
}
