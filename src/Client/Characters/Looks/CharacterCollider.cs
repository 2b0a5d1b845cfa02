using Engine;

/// <summary>One part of a character's body, made from a template.</summary>
[Data]
public class CharacterCollider
{
    public enum Direction
    {
        XAxis,
        YAxis,
        ZAxis,
    }

    public CharacterColliderType colliderType;

    /// <summary>The template with the collider; without one there is no such part.</summary>
    public SceneObject? collider;
    public string colliderName = "";

    /// <summary>The transform that the part is attached to; by default that of the character.</summary>
    public Transform? bindPoint;
    public Vector3 center;

    // Of a box.
    public Vector3 size;

    // Of a capsule.
    public float radius;
    public float height;
    public Direction direction;

    internal void Shape(SceneObject part)
    {
        if (colliderType == CharacterColliderType.Box && part.GetComponent<BoxCollider>() is { } box)
        {
            box.Center = center;
            box.Size = size;
        }
        if (colliderType == CharacterColliderType.Capsule && part.GetComponent<CapsuleCollider>() is { } capsule)
        {
            capsule.Center = center;
            capsule.Radius = radius;
            capsule.Height = height;
            capsule.Axis = (CapsuleAxis)direction;
        }
    }
}
