using Engine;

/// <summary>Where a shape is drawn, and which way it points.</summary>
/// <param name="meshParent">The shape moves with it.</param>
public readonly record struct MeshDrawData(Vector3 initDir, Vector3 meshPivotPos, Transform meshParent);
