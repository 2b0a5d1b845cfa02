/*
 * Gives callers the content of a pack or a configuration file in the type they ask for. Pack
 * methods go through LoadMain, which requests the resource and passes on its main asset once
 * loading has ended. The file methods use ConfigLoader directly, so they return no resource that
 * could be retained or released.
 */
using Engine;
using Lua;

namespace KvPackSystem;

// Packs of plain files, and the files of the configuration for scripts.
public partial class ResourceManager
{
    /// <param name="callback">Isn't called when the pack holds something else.</param>
    public Resource? LoadConfigPackage(string name, ResourceType type, Action<byte[]>? callback) =>
        LoadMain<TextAsset>(name, type, text => callback?.Invoke(text.Bytes));

    /// <inheritdoc cref="LoadConfigPackage"/>
    public Resource? LoadConfigBundle(string name, ResourceType type, Action<ConfigHolder>? callback) =>
        LoadMain(name, type, callback);

    /// <inheritdoc cref="LoadConfigPackage"/>
    /// <param name="type">Makes no difference: scripts are always loaded as <see cref="ResourceType.Lua"/>.</param>
    public Resource? LoadLuaPackage(string name, ResourceType type, Action<byte[]>? callback) =>
        LoadConfigPackage(name, ResourceType.Lua, callback);

    /// <inheritdoc cref="LoadLuaPackage"/>
    public Resource? LoadLuaBundle(string name, ResourceType type, Action<LuaHolder>? callback) =>
        LoadMain(name, ResourceType.Lua, callback);

    /// <summary>
    /// The file is loaded as an argument, before Guard is called: this happens even without a
    /// callback, and an exception from the loader reaches the caller. The callback must accept
    /// null.
    /// </summary>
    public void LoadJsonFile(string fileName, Action<JsonObject?>? callback) =>
        Guard.TellFrom(fileName, callback, ConfigLoader.Instance.LoadJsonFile<JsonObject>(fileName));

    public void LoadCSVFileInJson(string fileName, Action<JsonArray>? callback) =>
        Guard.TellFrom(fileName, callback, ConfigLoader.Instance.LoadCSVFileInJson(fileName));

    public void LoadCSVFileInLua(string fileName, Action<TableHandle?>? callback) =>
        Guard.TellFrom(fileName, callback, ConfigLoader.Instance.LoadCSVFileInLua(fileName));

    public void LoadTextFile(string fileName, Action<string>? callback) =>
        Guard.TellFrom(fileName, callback, ConfigLoader.Instance.LoadTxtFile(fileName));

    private Resource? LoadMain<T>(string name, ResourceType type, Action<T>? callback)
        where T : EngineObject =>
        LoadResource(
            name,
            type,
            resource =>
            {
                // A null main asset fails this test too, so a missing pack, or a resource disposed
                // while its callback still waits, ends in the error below.
                if (resource.mainObject is T found)
                    callback?.Invoke(found);
                else
                    Log.Error($"The pack \"{name}\" can't be used: it holds no {typeof(T).Name}");
            }
        );
}
