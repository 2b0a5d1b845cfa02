namespace Engine;

internal interface IMoveWatcher
{
    void OnMoved(Transform transform);
}

/// <summary>A scene object's position, rotation and scale relative to its parent, and its children.</summary>
public sealed class Transform : Component
{
    private readonly List<Transform> children = [];
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix4x4 localToWorld = Matrix4x4.Identity;
    private Quaternion rotation = Quaternion.Identity;
    private bool isStale;
    private bool hasChanged = true;

    /// <summary>Set whenever this object or an ancestor moves. The code that watches it has to reset it.</summary>
    [NotData]
    public bool HasChanged
    {
        get => hasChanged;
        set
        {
            hasChanged = value;
            Refresh(); // While the cached matrix is stale, further moves aren't reported; so it is updated now.
        }
    }

    public Transform? Parent { get; private set; }

    /// <summary>Increases when the hierarchy below changes, so that cached searches can be checked.</summary>
    internal int TreeVersion { get; private set; }

    /// <summary>Increases with every change of the local position, rotation or scale.</summary>
    internal int LocalVersion { get; private set; }

    /// <summary>Notified of every local move; panels use it to update their widgets.</summary>
    internal IMoveWatcher? Watcher { get; set; }

    public Transform Root => Parent?.Root ?? this;

    /// <summary>Destroyed children count until they leave at the end of the frame.</summary>
    public int ChildCount => children.Count;

    public Transform GetChild(int index) => children[index];

    /// <summary>Iterates over the children that aren't destroyed.</summary>
    public ChildEnumerator GetEnumerator() => new(children);

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            localPosition = value;
            MoveLocally();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            MoveLocally();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            localScale = value;
            MoveLocally();
        }
    }

    [NotData]
    public Vector3 LocalEulerAngles
    {
        get => LocalRotation.EulerAngles;
        set => LocalRotation = Quaternion.Euler(value);
    }

    [NotData]
    public Vector3 Position
    {
        get
        {
            ref readonly Matrix4x4 matrix = ref LocalToWorld;
            return new(matrix.m03, matrix.m13, matrix.m23);
        }
        set => LocalPosition = Parent == null ? value : Parent.WorldToLocal.TransformPoint(value);
    }

    [NotData]
    public Quaternion Rotation
    {
        get
        {
            Refresh();
            return rotation;
        }
        set => LocalRotation = Parent == null ? value : Parent.Rotation.Inverse * value;
    }

    [NotData]
    public Vector3 EulerAngles
    {
        get => Rotation.EulerAngles;
        set => Rotation = Quaternion.Euler(value);
    }

    /// <summary>The product of all scales up to the root; inexact if a rotated parent is stretched.</summary>
    public Vector3 LossyScale => Parent == null ? localScale : Vector3.Scale(Parent.LossyScale, localScale);

    [NotData]
    public Vector3 Forward
    {
        get => Rotation * Vector3.Forward;
        set => Rotation = Quaternion.LookRotation(value);
    }

    public Vector3 Right => Rotation * Vector3.Right;
    public Vector3 Up => Rotation * Vector3.Up;

    public ref readonly Matrix4x4 LocalToWorld
    {
        get
        {
            Refresh();
            return ref localToWorld;
        }
    }

    public Matrix4x4 WorldToLocal => LocalToWorld.Inverse;

    public Vector3 TransformPoint(Vector3 point) => LocalToWorld.TransformPoint(point);

    public Vector3 InverseTransformPoint(Vector3 point) => WorldToLocal.TransformPoint(point);

    /// <summary>Transforms a vector from local to world space, with rotation and scale.</summary>
    public Vector3 TransformVector(Vector3 vector) => LocalToWorld.TransformVector(vector);

    /// <summary>Rotates a direction from local to world space.</summary>
    public Vector3 TransformDirection(Vector3 direction) => Rotation * direction;

    public Vector3 InverseTransformDirection(Vector3 direction) => Rotation.Inverse * direction;

    /// <summary>Sets local position, rotation and scale in one call, for bones.</summary>
    internal void SetLocalPose(in BonePose pose)
    {
        localPosition = pose.Position;
        localRotation = pose.Rotation;
        localScale = pose.Scale;
        MoveLocally();
    }

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    /// <summary>
    /// Makes this the last child of <paramref name="parent"/>, or a root object if null. A destroyed object isn't
    /// moved, and an object moved below a destroyed one is destroyed as well.
    /// </summary>
    public void SetParent(Transform? parent, bool keepWorldPose = true)
    {
        if (IsDestroyed)
            return;
        if (parent != null && parent.IsChildOf(this))
            throw new InvalidOperationException(
                $"{parent.SceneObject} is below {SceneObject} and can't become its parent"
            );
        Vector3 position = Position;
        Quaternion turned = Rotation;
        Vector3 scale = LossyScale;

        LeaveParent();
        Parent = parent;
        if (parent == null)
        {
            SceneObject.Scene.AddRoot(SceneObject);
        }
        else
        {
            JoinParent(parent);
            parent.SceneObject.Scene.Claim(SceneObject);
        }

        if (keepWorldPose)
        {
            SetPose(position, turned);
            LocalScale = parent == null ? scale : Vector3.Divide(scale, parent.LossyScale);
        }
        Invalidate();
        SceneObject.RefreshActive();
        if (parent is { IsDestroyed: true })
            SceneObject.Destroy();
    }

    /// <summary>Whether this transform is <paramref name="other"/> or one of its descendants.</summary>
    public bool IsChildOf(Transform other) => this == other || Parent != null && Parent.IsChildOf(other);

    [NotData]
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            List<Transform> siblings = Siblings;
            if (!siblings.Remove(this))
                return; // The object was removed from its parent already.
            siblings.Insert(System.Math.Clamp(value, 0, siblings.Count), this);
            Parent?.NoteTreeChange();
        }
    }

    /// <summary>Follows a path of names such as "Body/Hand" from here; inactive objects count.</summary>
    public Transform? Find(string path)
    {
        int slash = path.IndexOf('/');
        ReadOnlySpan<char> name = slash < 0 ? path : path.AsSpan(0, slash);
        foreach (Transform child in this)
        {
            if (!name.SequenceEqual(child.SceneObject.Name))
                continue;
            Transform? found = slash < 0 ? child : child.Find(path[(slash + 1)..]);
            if (found != null)
                return found;
        }
        return null;
    }

    internal void JoinParent(Transform parent)
    {
        Parent = parent;
        parent.children.Add(this);
        parent.NoteTreeChange();
        Invalidate(); // Without a local move of its own it still gets a new world position from its parent.
    }

    internal void LetChildrenGo()
    {
        foreach (Transform child in children)
            child.SceneObject.LetGo();
        children.Clear();
    }

    internal void LeaveParent()
    {
        if (Parent == null)
        {
            SceneObject.Scene.RemoveRoot(SceneObject);
            return;
        }
        Parent.children.Remove(this);
        Parent.NoteTreeChange();
    }

    private void NoteTreeChange()
    {
        for (Transform? above = this; above != null; above = above.Parent)
            above.TreeVersion++;
    }

    private List<Transform> Siblings => Parent?.children ?? SceneObject.Scene.RootTransforms;

    private void Refresh()
    {
        if (!isStale)
            return;
        isStale = false;
        var local = Matrix4x4.Pose(localPosition, localRotation, localScale);
        localToWorld = Parent == null ? local : Parent.LocalToWorld * local;
        rotation = Parent == null ? localRotation : Parent.Rotation * localRotation;
    }

    private void MoveLocally()
    {
        LocalVersion++;
        Watcher?.OnMoved(this);
        Invalidate();
    }

    private void Invalidate()
    {
        if (isStale && hasChanged)
            return;
        isStale = true;
        hasChanged = true;
        foreach (Transform child in children)
            child.Invalidate();
    }

    /// <summary>Skips destroyed children. Meanwhile children may be added and the current one removed.</summary>
    public struct ChildEnumerator(List<Transform> children)
    {
        private int next;

        public Transform Current { get; private set; } = null!;

        public bool MoveNext()
        {
            if (next > 0 && HasCurrentLeft)
                next--;
            while (next < children.Count)
            {
                Current = children[next++];
                if (!Current.SceneObject.IsDestroyed)
                    return true;
            }
            return false;
        }

        private readonly bool HasCurrentLeft =>
            (next > children.Count || children[next - 1] != Current)
            && (Current.IsDestroyed || Current.Siblings != children);
    }
}
