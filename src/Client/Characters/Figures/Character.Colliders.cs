using Engine;

// The character's body parts as colliders of the engine.
public partial class Character
{
    private readonly List<SceneObject> characterColliderObjs = [];
    private readonly List<SceneObject> defenceColliderObjs = [];

    /// <summary>The parts of the body, as authored.</summary>
    public CharacterCollider[] characterColliders = [];
    public CharacterCollider[] characterDefenceColliders = [];

    /// <summary>A switch of the authoring tool, which stands in template data.</summary>
    [Unread]
    public bool enableColliderGizmos;

    public void CreateCharacterCollider() => CreateCharacterColliderCore(characterColliders, characterColliderObjs);

    public void CreateDefenceCollider() => CreateCharacterColliderCore(characterDefenceColliders, defenceColliderObjs);

    /// <summary>Makes the parts described and adds them to a list.</summary>
    public void CreateCharacterColliderCore(CharacterCollider[] colliderInfos, List<SceneObject> colliderObjs)
    {
        for (int i = 0; i < colliderInfos.Length; i++)
        {
            CharacterCollider info = colliderInfos[i];
            if (!info.collider.IsAlive())
                continue;
            SceneObject part = info.collider.Copy();
            part.Transform.AttachToParent(info.bindPoint ?? Transform);
            info.Shape(part);
            colliderObjs.Add(part);
            if (part.GetComponent<CharacterColliderComponent>() is { } label)
                (label.ColliderName, label.ColliderIndex) = (info.colliderName, i);
        }
    }

    public void EnableCharacterColliders(bool enabled) => EnableCharacterColliders(characterColliderObjs, enabled);

    public void EnableCharacterColliders(List<SceneObject> colliderObjs, bool enabled) =>
        colliderObjs.ForEach(part => part.SetActive(enabled));

    /// <summary>Switches the named colliders of the character on or off. All others stay as they are.</summary>
    public void EnableCharacterColliders(List<string> colliderNames, bool enabled)
    {
        foreach (SceneObject part in characterColliderObjs)
        {
            if (
                part.GetComponent<CharacterColliderComponent>() is { } label
                && colliderNames.Contains(label.ColliderName)
            )
                part.SetActive(enabled);
        }
    }

    /// <summary>The parts go with the life in which they were made.</summary>
    private void ForgetColliders()
    {
        characterColliderObjs.Clear();
        defenceColliderObjs.Clear();
    }

    // These do nothing, but scripts call them: the parts are created from their descriptions.

    public void CreateCharacterColliders() { }

    public void LoadCharacterColliders() { }

    public void UnloadCharacterColliders(SceneObject? prefabInstance = null) { }
}
