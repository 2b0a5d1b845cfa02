namespace Engine;

/// <summary>A finger or the mouse, with the objects that it touches.</summary>
public sealed class UiPointer(int id)
{
    /// <summary>The one of <see cref="Pointer"/>.</summary>
    public int Id { get; } = id;

    /// <summary>In pixels from the lower left of the screen.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The movement since the last frame, in pixels.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The movement since the press, in pixels.</summary>
    public Vector2 TotalDelta { get; internal set; }

    /// <summary>The camera that shows the touched object.</summary>
    public UiCamera? Camera { get; internal set; }

    /// <summary>The object under the finger now.</summary>
    public SceneObject? Current { get; internal set; }

    /// <summary>The object that was pressed; null after the release.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The object that gets the drag events. Code that takes over a drag sets itself here.</summary>
    public SceneObject? Dragged { get; set; }

    public bool IsDragging { get; internal set; }

    /// <summary>Set to false to suppress the click after this press, as a drag does.</summary>
    public bool AllowsClick { get; set; }

    /// <summary>Whether the finger was lifted in this frame.</summary>
    internal bool IsUp { get; set; }

    /// <summary>The object that the drag last passed over.</summary>
    internal SceneObject? Over { get; set; }

    /// <summary>The scroll view that follows the drag.</summary>
    internal IDragSurface? Surface { get; set; }
}

/// <summary>A scroll view: takes drags that begin on objects below it, unless these handle drags themselves.</summary>
internal interface IDragSurface
{
    /// <summary>Called when a finger touches an object on it.</summary>
    void OnTouched();

    bool TakesDrag(Vector2 way);

    void OnDragBegan(UiPointer pointer);

    void OnDragMoved(UiPointer pointer);

    void OnDragEnded(UiPointer pointer);

    void OnWheel(float way);
}

/// <summary>Decides for each drag whether it handles it or leaves it to the scroll view.</summary>
internal interface IDragTaker
{
    bool TakesDrag(UiPointer pointer);
}

/// <summary>A control that can be reached by keyboard. It gets no input events while it is disabled.</summary>
internal interface IControl;
