namespace Engine;

/// <summary>A finger or the mouse, and what it does to the objects under it.</summary>
public sealed class UiPointer(int id)
{
    /// <summary>The one of <see cref="Pointer"/>.</summary>
    public int Id { get; } = id;

    /// <summary>In pixels from the lower left of the screen.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The way since the last frame, in pixels.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The way since the press, in pixels.</summary>
    public Vector2 TotalDelta { get; internal set; }

    /// <summary>The camera through which it touches.</summary>
    public UiCamera? Camera { get; internal set; }

    /// <summary>The object under the finger now.</summary>
    public SceneObject? Current { get; internal set; }

    /// <summary>The object that was under it when it went down; null once it is up.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The object that gets the drag. Whoever takes a drag over puts itself here.</summary>
    public SceneObject? Dragged { get; set; }

    public bool IsDragging { get; internal set; }

    /// <summary>Lower it and no click follows this press. A drag does so.</summary>
    public bool AllowsClick { get; set; }

    /// <summary>Whether the finger was lifted in this frame.</summary>
    internal bool IsUp { get; set; }

    /// <summary>The object that the drag last passed over.</summary>
    internal SceneObject? Over { get; set; }

    /// <summary>The surface that scrolls with the drag.</summary>
    internal IDragSurface? Surface { get; set; }
}

/// <summary>Takes drags that begin on objects below it, unless these want them.</summary>
internal interface IDragSurface
{
    /// <summary>The finger came down somewhere on it.</summary>
    void OnTouched();

    bool TakesDrag(Vector2 way);

    void OnDragBegan(UiPointer pointer);

    void OnDragMoved(UiPointer pointer);

    void OnDragEnded(UiPointer pointer);

    void OnWheel(float way);
}

/// <summary>Decides by itself whether a drag on it is its own or a surface's.</summary>
internal interface IDragTaker
{
    bool TakesDrag(UiPointer pointer);
}

/// <summary>Something that the player operates: the keyboard reaches it too, and switched off it hears nothing.</summary>
internal interface IControl;
