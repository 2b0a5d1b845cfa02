/*
 * Copies each authored collider object to its bind point, shapes the copy and keeps it in a list,
 * through which the whole set is switched on and off. Callers can pass their own descriptions and
 * list to manage a separate set. Each call appends new copies and leaves the earlier ones in
 * place.
 */
using Engine;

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
            // A part without a bind point hangs on the character itself.
            SceneObject part = info.collider.Copy(info.bindPoint ?? Transform);
            // Drops the authored pose; Shape comes after this, so that its changes aren't reset.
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
