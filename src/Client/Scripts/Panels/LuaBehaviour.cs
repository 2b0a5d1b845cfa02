using Engine;
using Lua;

namespace Tarvex;

/// <summary>Calls the functions of the script module with its object's name, for the object's events.</summary>
public class LuaBehaviour : Component, IPauseListener
{
    /// <summary>The callbacks for clicks, by the names of their objects.</summary>
    private readonly Dictionary<string, FunctionHandle> buttons = [];
    private string data = "";
    private Pack? bundle;
    private int goLayer;

    /// <summary>Sets the object's data and its own pack, which is removed with the object.</summary>
    public void OnInit(Pack? bundle, string text)
    {
        this.bundle = bundle;
        data = text;
        Log.Warning($"OnInit---->>>{SceneObject.Name} text:>{data}");
    }

    /// <summary>Loads a template from the object's own pack.</summary>
    public SceneObject? LoadAsset(string name) =>
        bundle?.Files.FirstOrDefault(file => file.Name == name) is { } file
            ? World.Assets.Load(file) as SceneObject
            : null;

    /// <summary>Calls a function with the object on each click on it.</summary>
    /// <exception cref="ArgumentException">Another object of that name has a callback.</exception>
    public void AddClick(SceneObject? go, FunctionHandle? luafunc)
    {
        if (!go.IsAlive() || luafunc == null)
            return;
        if (!buttons.TryAdd(go.Name, luafunc))
            throw new ArgumentException(
                $"{SceneObject.Name}: there is already a callback for an object named \"{go.Name}\". Give each button its own name"
            );
        EventListener.Of(go).OnClick = clicked => luafunc.Call(clicked); // Does nothing once the function is released.
    }

    public void RemoveClick(SceneObject? go)
    {
        if (go.IsAlive() && buttons.Remove(go.Name, out FunctionHandle? luafunc))
            luafunc.Release();
    }

    public void ClearClick()
    {
        foreach (FunctionHandle luafunc in buttons.Values)
            luafunc.Release();
        buttons.Clear();
    }

    /// <summary>Closes what a click beside it would close. Returns whether that was part of the panel.</summary>
    public bool HandleEscapeKeyPress()
    {
        UICloseMask[] masks = SceneObject.GetComponentsInChildren<UICloseMask>();
        foreach (UICloseMask mask in masks)
            mask.Close();
        return Array.Exists(masks, static mask => mask.uiType == UIType.SecondaryUI);
    }

    /// <summary>Hides the object from the panels' cameras by changing its layer; it stays active.</summary>
    public void LayerHide() => SetLayer(GameLayer.ID.Default);

    public void RestoreLayer() => SetLayer(goLayer);

    void IPauseListener.OnPaused(bool paused) => Call("OnApplicationPause", paused);

    /// <summary>A panel whose scripts fail here is deactivated.</summary>
    protected override void OnCreated()
    {
        try
        {
            Call("PreAwake", Transform);
            Call("Awake", Transform);
            Call("PostAwake", Transform);
            goLayer = SceneObject.Layer;
        }
        catch
        {
            SceneObject.SetActive(false);
            throw;
        }
    }

    protected override void OnStart() => Call("Start", Transform);

    protected override void OnEnabled()
    {
        Tell("PreEnable");
        Tell("OnEnable");
        Tell("PostEnable");
    }

    protected override void OnDisabled()
    {
        Tell("PreDisable");
        Tell("OnDisable");
        Tell("PostDisable");
    }

    protected override void OnDestroyed()
    {
        if (bundle != null)
            World.Assets.Remove(bundle, destroyLoaded: true);
        bundle = null;
        Tell("PreDestroy");
        Tell("OnDestroy");
        Tell("PostDestroy");
        ClearClick();
        GCHelper.CollectSoon();
    }

    private void OnClick() => Call("OnClick");

    /// <summary>An error in one function doesn't keep the next from tidying up.</summary>
    private void Tell(string function) => Guard.Run(this, function, static (panel, function) => panel.Call(function));

    private void Call(string function, params object?[] arguments) =>
        Util.CallMethod(SceneObject.Name, function, arguments);

    private void SetLayer(int layer)
    {
        foreach (Transform part in SceneObject.GetComponentsInChildren<Transform>(includeInactive: true))
            part.SceneObject.Layer = layer;
    }
}
