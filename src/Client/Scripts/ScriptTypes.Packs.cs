/*
 * Gives scripts the types for resources, packs, updates and web requests, by way of Topics.
 * Engine.Routine carries its namespace, as the file imports only KvPackSystem.
 */
using KvPackSystem;

public static partial class ScriptTypes
{
    private static Type[] Packs =>
        [
            typeof(ResourceManager),
            typeof(ResourceType),
            typeof(ABFile),
            typeof(Resource),
            typeof(SceneResource),
            typeof(LuaManager),
            typeof(LuaLooper),
            typeof(Engine.Routine),
            typeof(LauncherManager),
            typeof(UpdateState),
            typeof(VersionCheckResult),
            typeof(ResourceUpdaterHelper),
            typeof(WebRequestFile),
            typeof(HttpHelper),
        ];
}
