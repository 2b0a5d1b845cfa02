using Lockstep.Math;

namespace Lockstep.Collision2D;

/// <summary>Begins at a point and goes on without end; the length of its direction is the unit of distances along it.</summary>
public struct Ray2D(LVector2 origin, LVector2 direction)
{
    public LVector2 origin = origin;
    public LVector2 direction = direction;

    public readonly EShape2D TypeId => EShape2D.Ray;
}
