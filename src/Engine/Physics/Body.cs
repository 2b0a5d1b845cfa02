namespace Engine;

/// <summary>
/// Marks the colliders on this object and below as movable, so that they trigger contacts. The body moves only with its
/// transform: no force or gravity acts on it.
/// </summary>
public sealed class Body : Component
{
    protected internal override void OnEnabled() => World.Physics.BodyCount++;

    protected internal override void OnDisabled() => World.Physics.BodyCount--;
}
