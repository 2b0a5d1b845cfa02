using Engine;
using Lua;

// Callbacks of widgets.
public static partial class UILuaHelper
{
    // These convert functions for the events of an EventListener.

    public static Action<SceneObject> VoidDelegate(FunctionHandle func) => func.ToDelegate<Action<SceneObject>>();

    public static Action<SceneObject, bool> BoolDelegate(FunctionHandle func) =>
        func.ToDelegate<Action<SceneObject, bool>>();

    public static Action<SceneObject, float> FloatDelegate(FunctionHandle func) =>
        func.ToDelegate<Action<SceneObject, float>>();

    public static Action<SceneObject, Vector2> VectorDelegate(FunctionHandle func) =>
        func.ToDelegate<Action<SceneObject, Vector2>>();

    public static Action<SceneObject, SceneObject> ObjectDelegate(FunctionHandle func) =>
        func.ToDelegate<Action<SceneObject, SceneObject>>();

    public static Action<SceneObject, Key> KeyCodeDelegate(FunctionHandle func) =>
        func.ToDelegate<Action<SceneObject, Key>>();

    /// <summary>Adds a callback for changes of the value, beside existing ones.</summary>
    public static void OnSliderValueChanged(EngineObject? obj, Action<ProgressBar>? f)
    {
        if (obj.Part<ProgressBar>() is { } slider)
            slider.Changed += f;
    }

    /// <summary>Calls back when the player has finished dragging, with the view's speed.</summary>
    /// <param name="func">
    /// If the view snaps to its children, it is called when one has reached the centre, with the values of the two
    /// scroll bars.
    /// </param>
    public static void OnScrollViewDragFinished(EngineObject? obj, Action<float, float>? func)
    {
        if (obj.Part<ScrollView>() is not { } view)
            return;
        if (view.SceneObject.GetComponentInChildren<CenterOnChild>() is { } center)
            center.Finished = () => func?.Invoke(ValueOf(view.HorizontalBar), ValueOf(view.VerticalBar));
        else
            view.DragFinished = () => func?.Invoke(view.Momentum.x, view.Momentum.y);

        static float ValueOf(ScrollBar? bar) => bar.OrNone()?.Value ?? 0f;
    }

    public static void OnInputSubmit(EngineObject? obj, Action? func)
    {
        if (obj.Whole() is { } item)
            item.GivePart<UIInputHelper>().onSubmit = () => func?.Invoke();
    }

    /// <summary>Lays out a list before it shows next, and calls back after that.</summary>
    public static void Reposition(EngineObject? obj, Action? onReposition)
    {
        if (obj.Whole() is { } list)
            UIUtils.Reposition(list, onReposition);
    }

    public static void RepositionImmediately(EngineObject? obj, Action? onReposition)
    {
        if (obj.Whole() is { } list)
            UIUtils.Reposition(list, onReposition, immediately: true);
    }

    /// <summary>Calls back with the centre and size of the widgets below an object, in another one's space.</summary>
    public static void GetBounds(EngineObject? relativeTo, EngineObject? content, Action<Vector3, Vector3>? callback)
    {
        if (relativeTo.Whole() is not { } viewer || content.Whole() is not { } shown)
            return;
        Bounds box = viewer.World.Ui.GetBounds(viewer.Transform, shown.Transform);
        callback?.Invoke(box.center, box.Size);
    }

    /// <summary>Calls back for each active object whose name has this prefix. Doesn't search below those.</summary>
    public static void GetChildrenByNamePrefix(EngineObject? root, string? prefix, Action<SceneObject>? callback)
    {
        if (root.Whole() is not { ActiveInHierarchy: true } item || string.IsNullOrEmpty(prefix) || callback == null)
            return;
        if (item.Name.StartsWith(prefix, StringComparison.Ordinal))
            callback(item);
        else
            Array.ForEach(
                Tarvex.LuaHelper.GetAllChild(item),
                child => GetChildrenByNamePrefix(child, prefix, callback)
            );
    }
}
