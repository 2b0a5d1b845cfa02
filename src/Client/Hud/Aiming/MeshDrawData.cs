using Engine;

/// <summary>The position and direction of a shape.</summary>
/// <param name="meshParent">The shape moves with it.</param>
public readonly record struct MeshDrawData(Vector3 initDir, Vector3 meshPivotPos, Transform meshParent);
