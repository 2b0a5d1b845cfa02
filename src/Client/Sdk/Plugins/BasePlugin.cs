using System.Reflection;
using Engine;
using Lua;

/// <summary>A feature that a build enables by name. Scripts call its public methods without parameters.</summary>
public abstract class BasePlugin
{
    public string pluginName { get; private set; } = "";

    public virtual BasePlugin? currentInstance { get; set; }

    /// <summary>Functions that the plugin lists in the log.</summary>
    protected Dictionary<string, Func<object?, object?>> functionMap { get; } = [];

    public virtual void InitFunctionMap() { }

    public virtual void Init(string? param) { }

    internal void Register(string name)
    {
        pluginName = name;
        currentInstance = this;
        InitFunctionMap();
        PluginManager.RegisterPlugin(name, this);
        LogFunctionMap();
    }

    /// <summary>Calls one of the plugin's own methods; null when it has none of that name.</summary>
    /// <param name="data">Isn't passed on, since the methods have no parameters.</param>
    /// <param name="handledTimes">Isn't changed.</param>
    public object? Call(string funcName, object? data, ref int handledTimes)
    {
        TryCall(funcName, out object? result);
        return result;
    }

    /// <summary>False if the plugin has no such method. Inherited methods of all plugins don't count.</summary>
    internal bool TryCall(string funcName, out object? result)
    {
        MethodInfo? method = GetType().GetMethod(funcName, BindingFlags.Public | BindingFlags.Instance, []);
        bool isOwn = method is { IsGenericMethod: false } && method.DeclaringType!.IsSubclassOf(typeof(BasePlugin));
        result = isOwn ? method!.Invoke(this, BindingFlags.DoNotWrapExceptions, null, null, null) : null;
        return isOwn;
    }

    /// <summary>Reports an event to the callback that is registered for its type.</summary>
    protected void OnCallback(string type, object? data) => PluginManager.OnPluginCallback(pluginName, type, data);

    /// <summary>
    /// Reads a value from a script's table or from a dictionary. Gives the type's default for an absent value, and for
    /// one of another type, which is logged.
    /// </summary>
    protected static T? GetObjectData<T>(object? obj, string key)
    {
        try
        {
            switch (obj)
            {
                case IReadOnlyDictionary<string, object?> record:
                    return record[key] is { } value ? (T)value : default;
                case TableHandle table:
                    return table.Get<T>(key);
            }
            Log.Warning("BasePlugin.GetObjectData error: object is not Dictionary or LuaTable");
        }
        catch (Exception exception) when (exception is KeyNotFoundException or InvalidCastException or LuaException)
        {
            Log.Warning($"BasePlugin.GetObjectData error: {exception.Message}   \n{exception.StackTrace}");
        }
        return default;
    }

    private void LogFunctionMap()
    {
        foreach (string key in functionMap.Keys)
            Log.Info($"plugin: {pluginName} functionMap has function with key: {key}");
    }
}
