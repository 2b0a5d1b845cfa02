using Engine;
using Lockstep.Math;

namespace Lockstep.Collision;

public enum TransformSpace
{
    World,
    Self,
}

/// <summary>
/// Where a simulated object is. The simulation reads and writes this alone; the engine's transform follows it for
/// display, a little later.
/// </summary>
/// <remarks>
/// With a parent, the local values count, and the setters of world values don't convert: a written position becomes the
/// local one, a written rotation has no effect. Code that attaches objects relies on that.
/// </remarks>
[FrameOrder(FrameOrder.DisplayTransforms)]
public partial class KvTransform : Component
{
    /// <summary>The displayed transform moves smoothly instead of jumping each step.</summary>
    public bool IsInterpolate = true;

    /// <summary>The display follows at all.</summary>
    public bool canSetPostion = true;

    // Settings of the authoring tool, which are present in scene data.
    public bool canDebug;
    public bool debugMove;

    // Scripts and data use these field names. The world values are only used without a parent.
    public LVector3 _localPosition;
    public LQuaternion _localRotation = LQuaternion.identity;
    public LVector3 _position;
    public LQuaternion _rotation;
    public LVector3 _scale = LVector3.one;
    public LVector3 _lossyScale = LVector3.one;

    /// <summary>The fields above are authored. Otherwise they are copied from the engine's transform once.</summary>
    public bool _serialized;

    private bool initialized;

    // New objects set it without a report to SimulatedState: panels may create some, too, which aren't simulated.
    private KvTransform? kvParent;

    /// <summary>The transform to which this one is attached; needn't be the engine's parent object.</summary>
    public KvTransform? KvParent
    {
        get => kvParent;
        set
        {
            SimulatedState.Touch("A place");
            kvParent = value;
        }
    }

    /// <summary>A position, rotation and scale in world space.</summary>
    private readonly record struct Place(LVector3 Position, LQuaternion Rotation, LVector3 Scale);

    private Place InWorld
    {
        get
        {
            if (!KvParent.IsAlive())
                return new(_position, _rotation, _lossyScale);
            Place parent = KvParent.InWorld;
            LQuaternion turned = parent.Rotation * _localRotation;
            LVector3 scaled = parent.Scale * ScaleUnder(parent.Scale);
            return new(parent.Position + turned * _localPosition * scaled, turned, scaled);
        }
    }

    private LVector3 ScaleUnder(LVector3 parent) => new(_scale.x / parent.x, _scale.y / parent.y, _scale.z / parent.z);

    [NotData]
    public LVector3 position
    {
        get => KvParent.IsAlive() ? InWorld.Position : _position;
        set
        {
            SimulatedState.Touch("A place");
            _position = _localPosition = value;
        }
    }

    [NotData]
    public LVector3 Pos3
    {
        get => position;
        set => position = value;
    }

    [NotData]
    public LVector3 localPosition
    {
        get => KvParent.IsAlive() ? _localPosition * scale : _localPosition;
        set
        {
            SimulatedState.Touch("A place");
            _localPosition = value;
        }
    }

    [NotData]
    public LQuaternion rotation
    {
        get => KvParent.IsAlive() ? KvParent.rotation * _localRotation : _rotation;
        set
        {
            SimulatedState.Touch("A direction");
            _rotation = value;
        }
    }

    [NotData]
    public LQuaternion localRotation
    {
        get => _localRotation;
        set
        {
            SimulatedState.Touch("A direction");
            _localRotation = value;
        }
    }

    [NotData]
    public LVector3 scale
    {
        get => KvParent.IsAlive() ? ScaleUnder(KvParent.globalScale) : _scale;
        set
        {
            SimulatedState.Touch("A scale");
            _scale = value;
        }
    }

    [NotData]
    public LVector3 globalScale
    {
        get => KvParent.IsAlive() ? InWorld.Scale : _lossyScale;
        set
        {
            SimulatedState.Touch("A scale");
            _lossyScale = value;
        }
    }

    public LVector3 forward => rotation * LVector3.forward;
    public LVector3 right => rotation * LVector3.right;
    public LVector3 up => rotation * LVector3.up;

    /// <summary>How far the object is turned around each axis, in degrees.</summary>
    public LVector3 eulerAngles => rotation.eulerAngles;

    /// <summary>Always 0, whatever scripts set. Use <see cref="eulerAngles"/> for the rotation.</summary>
    [NotData]
    public LFloat deg
    {
        get => LFloat.zero;
        set { }
    }

    /// <summary>Copies the engine's transform, unless the values were authored.</summary>
    public void Initialize()
    {
        if (initialized)
            return;
        initialized = true;
        kvParent = FindParent();
        if (!_serialized)
            TakeEnginePlace();
    }

    /// <summary>Copies the engine's position and rotation, as after a spawn from a pool.</summary>
    public void TakePlace()
    {
        kvParent = FindParent();
        _localPosition = Transform.LocalPosition.ToLVector3();
        _localRotation = Transform.LocalRotation.ToLQuaternion();
        _position = Transform.Position.ToLVector3();
        _rotation = Transform.Rotation.ToLQuaternion();
    }

    /// <summary>Resets position, rotation and scale, and attaches to the engine's parent object.</summary>
    public void Identity()
    {
        KvParent = FindParent();
        _localPosition = _position = LVector3.zero;
        _localRotation = _rotation = LQuaternion.identity;
        _scale = _lossyScale = LVector3.one;
    }

    protected override void OnCreated() => Initialize();

    private KvTransform? FindParent() => Transform.Parent?.GetComponent<KvTransform>();

    private void TakeEnginePlace()
    {
        TakePlace();
        _scale = Transform.LocalScale.ToLVector3();
        _lossyScale = Transform.LossyScale.ToLVector3();
        _serialized = true;
    }
}
