namespace Engine;

/// <summary>How a capsule sticks in something: it is free after a move by <see cref="Depth"/> along the normal.</summary>
/// <param name="Point">The obstacle's point nearest to the capsule's axis.</param>
internal readonly record struct Penetration(Vector3 Point, Vector3 Normal, float Depth);
