using System.Globalization;
using Engine;
using Korvane;
using KvPackSystem;
using Lua;

namespace Tarvex;

/// <summary>Small helpers for scripts: for what Lua lacks, and for access to objects of the client.</summary>
public static class LuaHelper
{
    // These convert any value that can be read as a number; nil is 0.

    public static int GetInt(object? o) => Convert.ToInt32(o, CultureInfo.InvariantCulture);

    public static float GetFloat(object? o) => Convert.ToSingle(o, CultureInfo.InvariantCulture);

    public static double GetDouble(object? o) => Convert.ToDouble(o, CultureInfo.InvariantCulture);

    /// <summary>The type of that name, if it is open to scripts.</summary>
    public static Type? GetType(string classname) =>
        World.Current.Types.Find(classname) is { } type && ScriptTypes.Contains(type) ? type : null;

    public static Component? GetComponent(SceneObject? obj, string classname) =>
        GetType(classname) is { } type ? obj.OrNone()?.GetComponent(type) : null;

    public static Component? GetComponentInChildren(SceneObject? obj, string classname) =>
        GetType(classname) is { } type ? obj.OrNone()?.GetComponentInChildren(type) : null;

    public static Component[]? GetComponentsInChildren(SceneObject? obj, string classname) =>
        GetType(classname) is { } type ? obj.OrNone()?.GetComponentsInChildren(type) : null;

    public static Transform[] GetAllChild(SceneObject obj)
    {
        var children = new List<Transform>();
        foreach (Transform child in obj.Transform)
            children.Add(child);
        return [.. children];
    }

    public static PanelManager? GetPanelManager() => Find<PanelManager>(ManagerName.Panel);

    public static ResourceManager? GetResManager() => Find<ResourceManager>(ManagerName.Resource);

    public static Component? GetNetManager() => Find<Component>(ManagerName.Network);

    public static Component? GetSoundManager() => Find<Component>(ManagerName.Sound);

    public static KorlinkClientManager? GetKorlinkClientManager() =>
        Find<KorlinkClientManager>(ManagerName.KorlinkClient);

    public static PushNotificationManager? GetPushNotificationManager() =>
        Find<PushNotificationManager>(ManagerName.PushNotification);

    public static GameCenterManager? GetGameCenterManager() => Find<GameCenterManager>(ManagerName.GameCenter);

    public static HTMLManager? GetHTMLManager() => Find<HTMLManager>(ManagerName.HTML);

    public static LuaManager? GetLuaManager() => Find<LuaManager>(ManagerName.Lua);

    public static GameManager? GetGameManager() =>
        GameManager.Instance is { mainSettings.testScene: true } game ? game : Find<GameManager>(ManagerName.Game);

    public static Action Action(FunctionHandle func) => func.ToDelegate<Action>();

    /// <summary>Converts a function for the events of an <see cref="EventListener"/>.</summary>
    public static Action<SceneObject> VoidDelegate(FunctionHandle func) => func.ToDelegate<Action<SceneObject>>();

    public static void CallAction(Action? act) => act?.Invoke();

    public static void OnCallLuaFunc(LuaString data, FunctionHandle? func)
    {
        func?.Call(data);
        Log.Warning($"OnCallLuaFunc length:>>{data.Length}");
    }

    public static void OnJsonCallFunc(string data, FunctionHandle? func)
    {
        Log.Warning($"OnJsonCallback data:>>{data} lenght:>>{data.Length}");
        func?.Call(data);
    }

    /// <summary>A text in the player's language, with values inserted. It doesn't follow later changes.</summary>
    public static string GetText(string key, params object[] values) => World.Current.Localization.Get(key, values);

    /// <inheritdoc cref="Room.PauseForMenu"/>
    public static void PauseForMenu(bool paused) => RoomStatic.PauseForMenu(paused);

    /// <summary>For dialogues: stops the AIs and the player's controls, but not the fight's time.</summary>
    public static void PauseGame(bool paused)
    {
        if (paused)
            RoomStatic.Pause();
        else
            RoomStatic.Resume();
    }

    /// <summary>Activates or deactivates an object of the room's scene, if there is one of that name.</summary>
    public static void EnableSceneObject(string objName, bool enabled) =>
        RoomStatic.FindSceneObject(objName)?.SetActive(enabled);

    public static bool IsResourceCached(string name) => true;

    private static T? Find<T>(string key)
        where T : class => AppFacade.Instance.GetManager<T>(key);
}
