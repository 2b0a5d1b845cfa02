using Engine;
using Lua;

/// <summary>The plugins that a build brings. Scripts call them by name and hear what they tell.</summary>
public static class PluginManager
{
    public const string PLUGIN_NAMESPACE_PREFIX = "KvPlugin.";
    public const string PLUGIN_SUFFIX = "Plugin";
    public const string CALLBACK_KEY = "callback";

    private static readonly Dictionary<string, BasePlugin> pluginDic = [];

    // By plugin, then by what it tells.
    private static readonly Dictionary<string, Dictionary<string, FunctionHandle?>> callbackDic = [];

    public static bool inited { get; private set; }

    /// <summary>Makes the plugins that the build names.</summary>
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
        HasPlugin(pluginName) ? pluginDic[pluginName] : null;

    /// <summary>The function hears all that the plugin tells of this type, in place of the one before.</summary>
    public static void RegisterPluginCallback(string pluginName, string type, FunctionHandle? callback)
    {
        if (HasPlugin(pluginName))
            SetPluginCallback(pluginName, type, callback);
    }

    /// <summary>Calls a method of a plugin; of all of them where no name is given.</summary>
    /// <param name="data">Its "callback" hears what the plugin tells under the method's name.</param>
    public static object? CallPluginFunction(string? pluginName, string funcName, TableHandle? data)
    {
        object? result = null;
        int handledTimes = 0;
        if (string.IsNullOrEmpty(pluginName))
        {
            handledTimes = CallAllPlugin(funcName, data);
        }
        else if (HasPlugin(pluginName))
        {
            SetPluginCallback(pluginName, funcName, data?[CALLBACK_KEY] as FunctionHandle);
            pluginDic[pluginName].TryCall(funcName, out result);
            return result;
        }
        Log.Info($"CallPlugin({pluginName}, {funcName}, ...) handled times: {handledTimes}");
        return null;
    }

    /// <summary>Calls a method of all plugins that have it.</summary>
    /// <param name="data">Isn't handed on: the methods of plugins take nothing.</param>
    /// <returns>How many have it.</returns>
    public static int CallAllPlugin(string funcName, object? data) =>
        pluginDic.Values.ToArray().Count(plugin => plugin.TryCall(funcName, out _));

    internal static void RegisterPlugin(string pluginName, BasePlugin plugin)
    {
        if (pluginDic.TryAdd(pluginName, plugin))
            callbackDic[pluginName] = [];
        else
            Log.Warning($"plugin oberser({pluginName}) registered");
    }

    internal static void UnregisterPlugin(string pluginName)
    {
        pluginDic.Remove(pluginName);
        callbackDic.Remove(pluginName);
    }

    internal static void OnPluginCallback(string pluginName, string type, object? data)
    {
        Log.Info($"plugin: {pluginName} OnPluginCallback  callback: {type}  with data: {SdkText.ForLog($"{data}")}");
        if (!callbackDic.TryGetValue(pluginName, out Dictionary<string, FunctionHandle?>? callbacks))
            Log.Warning($"OnPluginCallback not find plugin: {pluginName}");
        else if (callbacks.TryGetValue(type, out FunctionHandle? callback))
            callback?.Call(data);
        else
            Log.Warning($"plugin: {pluginName} OnPluginCallback not find callback: {type}");
    }

    private static bool HasPlugin(string? pluginName)
    {
        if (!string.IsNullOrEmpty(pluginName))
            return pluginDic.ContainsKey(pluginName);
        Log.Warning($"pluginName({pluginName}) cannot be empty or null");
        return false;
    }

    private static void SetPluginCallback(string pluginName, string type, FunctionHandle? callback)
    {
        if (string.IsNullOrEmpty(type))
            Log.Warning($"pluginName callback type({type}) cannot be empty or null");
        else
            callbackDic[pluginName][type] = callback;
    }
}
