using Engine;
using Korvane;

/// <summary>One effect to be played: which, where, and how it follows something.</summary>
public class FXInfo : IPooledObject
{
    /// <summary>Numbers and names as data knows them.</summary>
    public enum FollowMode
    {
        None,
        Awalys,
        Once,
    }

    /// <summary>The name of the effect's template.</summary>
    public string name = "";

    /// <summary>Without one the effect stays at its place in the world.</summary>
    public Transform? root;

    /// <summary>A place in the world, or the way from the root along the effect's own axes.</summary>
    public Vector3 position;

    /// <summary>Degrees, in addition to the root's rotation.</summary>
    public Vector3 rotation;

    /// <summary>The template's own scale counts unless all three are above 0.</summary>
    public Vector3 scale = Vector3.One;

    public FollowMode posMode = FollowMode.Awalys;
    public FollowMode rotMode = FollowMode.Awalys;

    private bool posFollowed;
    private bool rotFollowed;

    public bool IsValid() => !string.IsNullOrEmpty(name);

    /// <summary>Whose effect it is: somebody at the root or below it, else above it.</summary>
    public ResourceOwner? GetOwner() =>
        root.OrNone()?.SceneObject is { } item
            ? item.GetComponentInChildren<ResourceOwner>(includeInactive: true)
                ?? item.GetComponentInParent<ResourceOwner>()
            : null;

    public void OnEnterPool()
    {
        name = "";
        root = null;
        position = rotation = Vector3.Zero;
        scale = Vector3.One;
        posMode = rotMode = FollowMode.Awalys;
        posFollowed = rotFollowed = false;
    }

    /// <summary>Brings the effect to where it follows its root.</summary>
    public void Update(Transform target)
    {
        bool turns = Follows(rotMode, ref rotFollowed);
        bool moves = Follows(posMode, ref posFollowed);
        Place(target, turns, moves);
    }

    /// <summary>For the time until the first update, so that nothing is left behind elsewhere.</summary>
    internal void Begin(Transform target) => Place(target, rotMode != FollowMode.None, posMode != FollowMode.None);

    private void Place(Transform target, bool turns, bool moves)
    {
        if (turns)
            target.Rotation = root!.Rotation * Quaternion.Euler(rotation);
        if (moves)
            target.Position = root!.Position + target.Rotation * position;
    }

    private static bool Follows(FollowMode mode, ref bool hasFollowed)
    {
        bool follows = mode == FollowMode.Awalys || mode == FollowMode.Once && !hasFollowed;
        hasFollowed |= follows;
        return follows;
    }
}
