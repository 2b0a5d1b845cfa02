/*
 * Adds a strip's measures to the base shape, with a copy constructor that also takes over the
 * material's name.
 */
using Engine;

/// <summary>A strip on the ground.</summary>
[Data]
public class LineInfo : AttackScopeInfo
{
    public float distance;
    public float width;
    public Vector3 dirRotation;

    public LineInfo() { }

    public LineInfo(LineInfo other)
    {
        distance = other.distance;
        width = other.width;
        dirRotation = other.dirRotation;
        materialName = other.materialName;
    }
}
