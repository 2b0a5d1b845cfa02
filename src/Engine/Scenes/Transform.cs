namespace Engine;

internal interface IMoveWatcher
{
    void OnMoved(Transform transform);
}

/// <summary>The place of a scene object, relative to its parent, and the order of its children.</summary>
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

    /// <summary>Raised by every move of this object or one above it; whoever watches lowers it.</summary>
    [NotData]
    public bool HasChanged
    {
        get => hasChanged;
        set
        {
            hasChanged = value;
            Refresh(); // A stale pose would swallow the next move's notice.
        }
    }

    public Transform? Parent { get; private set; }

    /// <summary>Grows whenever something joins or leaves the tree below, for those that keep what they found there.</summary>
    internal int TreeVersion { get; private set; }

    /// <summary>Grows with every change of the place relative to the parent.</summary>
    internal int LocalVersion { get; private set; }

    /// <summary>Hears every change of the place relative to the parent, as a panel does for what it shows.</summary>
    internal IMoveWatcher? Watcher { get; set; }

    public Transform Root => Parent?.Root ?? this;

    /// <summary>Destroyed children count until they leave at the end of the frame.</summary>
    public int ChildCount => children.Count;

    public Transform GetChild(int index) => children[index];

    /// <summary>Walks the living children.</summary>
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

    /// <summary>The scales multiplied from the root down; exact while no turned parent is stretched.</summary>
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

    /// <summary>Turns and scales a vector from the object's space into the world's.</summary>
    public Vector3 TransformVector(Vector3 vector) => LocalToWorld.TransformVector(vector);

    /// <summary>Turns a direction from the object's space into the world's.</summary>
    public Vector3 TransformDirection(Vector3 direction) => Rotation * direction;

    public Vector3 InverseTransformDirection(Vector3 direction) => Rotation.Inverse * direction;

    /// <summary>Sets place, rotation and scale relative to the parent at once, for bones.</summary>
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
    /// Makes this the last child of <paramref name="parent"/>, or a root object. What is destroyed stays where it is, and
    /// whatever joins it is destroyed as well.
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

    /// <summary>This transform itself counts as its own child.</summary>
    public bool IsChildOf(Transform other) => this == other || Parent != null && Parent.IsChildOf(other);

    [NotData]
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            List<Transform> siblings = Siblings;
            if (!siblings.Remove(this))
                return; // It is gone.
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
        Invalidate(); // One without a place of its own stands where its parent does, and moves with it.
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

    /// <summary>Passes over the destroyed ones. During the walk others may come, and the current one may go.</summary>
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
