namespace Engine;

public enum PointerPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
}

/// <summary>
/// A finger on the screen, or the pressed mouse. Positions are in pixels from the lower left; <see cref="Delta"/> is
/// the movement since the last frame.
/// </summary>
public readonly record struct Pointer(int Id, PointerPhase Phase, Vector2 Position, Vector2 Delta);
