using Engine;

/// <summary>The shapes that a character's body may have.</summary>
public enum CharacterColliderType
{
    Box,
    Capsule,
}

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

    /// <summary>What it hangs on; the character itself where that is left out.</summary>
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

public partial class Character
{
    private readonly List<SceneObject> characterColliderObjs = [];

    /// <summary>The parts of the body, as authored.</summary>
    public CharacterCollider[] characterColliders = [];

    public void CreateCharacterCollider() => CreateCharacterColliderCore(characterColliders, characterColliderObjs);

    /// <summary>Makes the parts described and adds them to a list.</summary>
    public void CreateCharacterColliderCore(CharacterCollider[] colliderInfos, List<SceneObject> colliderObjs)
    {
        foreach (CharacterCollider info in colliderInfos)
        {
            if (!info.collider.IsAlive())
                continue;
            SceneObject part = info.collider.Copy(info.bindPoint ?? Transform);
            part.Transform.LocalPosition = Vector3.Zero;
            part.Transform.LocalRotation = Quaternion.Identity;
            part.Transform.LocalScale = Vector3.One;
            info.Shape(part);
            colliderObjs.Add(part);
        }
    }

    public void EnableCharacterColliders(bool enabled) => EnableCharacterColliders(characterColliderObjs, enabled);

    public void EnableCharacterColliders(List<SceneObject> colliderObjs, bool enabled) =>
        colliderObjs.ForEach(part => part.SetActive(enabled));
}
