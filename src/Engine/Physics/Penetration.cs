namespace Engine;

/// <summary>How deep a capsule is in an obstacle. Moving it by <see cref="Depth"/> along the normal frees it.</summary>
/// <param name="Point">The obstacle's point nearest to the capsule's axis.</param>
internal readonly record struct Penetration(Vector3 Point, Vector3 Normal, float Depth);
