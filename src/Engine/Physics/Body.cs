namespace Engine;

/// <summary>
/// Makes the colliders on this object and below it one moving thing, so that triggers notice them. It moves only as its
/// transform is moved: no force or gravity acts on it.
/// </summary>
public sealed class Body : Component
{
    protected internal override void OnEnabled() => World.Physics.BodyCount++;

    protected internal override void OnDisabled() => World.Physics.BodyCount--;
}
