using Engine;

/// <summary>A soft spot on the ground below a character, for those that throw no shadow of their own shape.</summary>
public class Shadow : Component
{
    private const float SizeOfBody = 5f;

    private Vector3 offset;
    private Vector3 initScale;
    private Vector3 newScale = Vector3.One;

    public Character? owner { get; private set; }

    [Unread]
    public float minScaleOnFloat = 0.1f;

    [Unread]
    public float scaleBaseOnFloat = 8f;

    /// <param name="owner">The character that casts it.</param>
    /// <param name="offset">From the character's place, in the shadow's own space.</param>
    /// <param name="baseScale">Its size, which grows with the character's body.</param>
    public void Setup(Character owner, Vector3 offset, float baseScale)
    {
        (this.owner, this.offset) = (owner, offset);
        float radius = owner.bodyRadius;
        float cube = radius * radius * radius;
        float size = radius > 0f ? (radius - cube / (cube + 1f)) * SizeOfBody * baseScale : baseScale;
        initScale = new(size, 1f, size);
        ScaleShadow(1f);
        ResetPosition(owner.Transform.Position);
    }

    public void ScaleShadow(float scale)
    {
        newScale = newScale with { x = initScale.x * scale, z = initScale.z * scale };
        Transform.LocalScale = newScale;
    }

    public void ResetPosition(Vector3 position) =>
        Transform.Position = position + Transform.LocalToWorld.TransformVector(offset);
}
