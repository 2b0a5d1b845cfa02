using Engine;
using Korvane;

/// <summary>A request to play an effect: its name, its position and how it follows an object.</summary>
public class FXInfo : IPooledObject
{
    /// <summary>Names and values are those used in data files.</summary>
    public enum FollowMode
    {
        None,
        Awalys,
        Once,
    }

    /// <summary>The name of the effect's template.</summary>
    public string name = "";

    /// <summary>The object to follow. Without one, the effect stays where it is.</summary>
    public Transform? root;

    /// <summary>A world position or, with a root, the offset from it along the effect's own axes.</summary>
    public Vector3 position;

    /// <summary>Degrees, in addition to the root's rotation.</summary>
    public Vector3 rotation;

    /// <summary>Ignored, in favour of the template's scale, unless all three components are above 0.</summary>
    public Vector3 scale = Vector3.One;

    public FollowMode posMode = FollowMode.Awalys;
    public FollowMode rotMode = FollowMode.Awalys;

    private bool posFollowed;
    private bool rotFollowed;

    public bool IsValid() => !string.IsNullOrEmpty(name);

    /// <summary>The owner of the effect: searched on the root and its children, then on its parents.</summary>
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

    /// <summary>Moves and rotates the effect with its root.</summary>
    public void Update(Transform target)
    {
        bool turns = Follows(rotMode, ref rotFollowed);
        bool moves = Follows(posMode, ref posFollowed);
        Place(target, turns, moves);
    }

    /// <summary>Sets the pose before the first update, so that the effect leaves no trail from elsewhere.</summary>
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
