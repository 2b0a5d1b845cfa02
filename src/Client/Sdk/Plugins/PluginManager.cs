/// <summary>The plugins that a build brings.</summary>
public static class PluginManager
{
    public const string PLUGIN_NAMESPACE_PREFIX = "KvPlugin.";
    public const string PLUGIN_SUFFIX = "Plugin";
    public const string CALLBACK_KEY = "callback";

    public static void Init() { }
}
