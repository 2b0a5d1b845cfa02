namespace Engine;

/// <summary>Whose axes a direction is meant along.</summary>
public enum Space
{
    World,
    Self,
}
