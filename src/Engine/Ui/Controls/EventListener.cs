/*
 * Turns messages sent to a scene object, such as the "OnSubmit" of an input field, into delegate
 * calls, so that other code can react to them without a component class of its own. Of fetches or
 * adds the listener, the caller sets the callbacks it needs, and OnMessage later picks one by the
 * message's name and argument type. Callbacks that aren't set are skipped.
 */
namespace Engine;

/// <summary>
/// Forwards the input events of one object to callbacks. There is one callback for each event; it gets the object as
/// its first argument.
/// </summary>
public sealed class EventListener : Component, IMessageReceiver
{
    /// <summary>
    /// Holds one delegate, like the properties below. Callers of Of share the object's listener, so
    /// plain assignment replaces what another caller has set, while += adds to it.
    /// </summary>
    public Action<SceneObject>? OnSubmit { get; set; }
    public Action<SceneObject>? OnClick { get; set; }
    public Action<SceneObject>? OnDoubleClick { get; set; }
    public Action<SceneObject, bool>? OnHover { get; set; }
    public Action<SceneObject, bool>? OnPress { get; set; }
    public Action<SceneObject, bool>? OnSelect { get; set; }
    public Action<SceneObject, float>? OnScroll { get; set; }
    public Action<SceneObject>? OnDragStart { get; set; }
    public Action<SceneObject, Vector2>? OnDrag { get; set; }
    public Action<SceneObject>? OnDragOver { get; set; }
    public Action<SceneObject>? OnDragOut { get; set; }
    public Action<SceneObject>? OnDragEnd { get; set; }
    public Action<SceneObject, SceneObject>? OnDrop { get; set; }
    public Action<SceneObject, Key>? OnKey { get; set; }
    public Action<SceneObject, bool>? OnTooltip { get; set; }

    /// <summary>The object was hidden, perhaps while it was held down.</summary>
    public Action<SceneObject>? OnDisable { get; set; }

    /// <summary>The listener of an object, made when there is none.</summary>
    public static EventListener Of(SceneObject item) => item.GetOrAddComponent<EventListener>();

    void IMessageReceiver.OnMessage(string name, object? argument)
    {
        // Name and argument type must both match. An unknown name, or a missing or differently
        // typed argument where a case names a type, is ignored without an error.
        switch (name, argument)
        {
            case ("OnSubmit", _):
                OnSubmit?.Invoke(SceneObject);
                break;
            case ("OnClick", _):
                OnClick?.Invoke(SceneObject);
                break;
            case ("OnDoubleClick", _):
                OnDoubleClick?.Invoke(SceneObject);
                break;
            case ("OnHover", bool isOver):
                OnHover?.Invoke(SceneObject, isOver);
                break;
            case ("OnPress", bool isPressed):
                OnPress?.Invoke(SceneObject, isPressed);
                break;
            case ("OnSelect", bool isSelected):
                OnSelect?.Invoke(SceneObject, isSelected);
                break;
            // Needs a boxed float: a sender that passes the int 1 instead of 1f reaches no
            // callback.
            case ("OnScroll", float way):
                OnScroll?.Invoke(SceneObject, way);
                break;
            case ("OnDragStart", _):
                OnDragStart?.Invoke(SceneObject);
                break;
            case ("OnDrag", Vector2 way):
                OnDrag?.Invoke(SceneObject, way);
                break;
            case ("OnDragOver", _):
                OnDragOver?.Invoke(SceneObject);
                break;
            case ("OnDragOut", _):
                OnDragOut?.Invoke(SceneObject);
                break;
            case ("OnDragEnd", _):
                OnDragEnd?.Invoke(SceneObject);
                break;
            // A type pattern doesn't match null, so the callback isn't called without a dropped
            // object.
            case ("OnDrop", SceneObject dropped):
                OnDrop?.Invoke(SceneObject, dropped);
                break;
            case ("OnKey", Key key):
                OnKey?.Invoke(SceneObject, key);
                break;
            case ("OnTooltip", bool isShown):
                OnTooltip?.Invoke(SceneObject, isShown);
                break;
        }
    }

    /// <summary>
    /// Comes from the component's own override, not from a message; OnMessage has no case for it.
    /// </summary>
    protected internal override void OnDisabled() => OnDisable?.Invoke(SceneObject);
}
