using Engine;

/// <summary>A part of a disc on the ground, around the attacker.</summary>
[Data]
public class SectorInfo : AttackScopeInfo
{
    public float angle;
    public float radius;

    public SectorInfo() { }

    public SectorInfo(float angle, float radius, string materialName)
    {
        this.angle = angle;
        this.radius = radius;
        this.materialName = materialName;
    }

    public SectorInfo(SectorInfo other)
        : this(other.angle, other.radius, other.materialName) { }
}
