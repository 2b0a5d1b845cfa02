namespace Engine;

/// <summary>The coordinate system in which a direction is given.</summary>
public enum Space
{
    World,
    Self,
}
