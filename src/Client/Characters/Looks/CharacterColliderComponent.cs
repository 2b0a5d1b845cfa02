using Engine;

/// <summary>Says which part of a character's body an object is.</summary>
public class CharacterColliderComponent : Component
{
    [Unread]
    public int ColliderIndex;
    public string ColliderName = "";
    public CharacterColliderType colliderType;

    /// <summary>The engine's collider that belongs to the character's.</summary>
    public Collider? collider { get; private set; }

    protected override void OnCreated() =>
        collider =
            colliderType == CharacterColliderType.Box ? GetComponent<BoxCollider>() : GetComponent<CapsuleCollider>();
}
