using Engine;
using Lockstep.Collision;
using Lockstep.Collision2D;
using Lockstep.Math;
using ColliderProxy = Lockstep.Collision2D.ColliderProxy;
using ECollisionEvent = Lockstep.Collision2D.ECollisionEvent;

/// <summary>
/// Moves a character's body in a collision world on the ground plane, through everything. The characters of the game
/// have a <see cref="SCharacterController"/> instead.
/// </summary>
public class SCharacterController2D : Component
{
    private const int LayerType = 1;

    private readonly List<ColliderProxy> objList = new(10);
    private LVector3 curPos;
    private LFloat curDeg;
    private ColliderProxy? myPro;

    /// <summary>Where the character is on the plane.</summary>
    public CTransform2D transform2D { get; } = new();

    public void DoAwake() { }

    /// <summary>
    /// Takes over the character's position and creates its body, which needs a <see cref="ColliderDataComponent"/>.
    /// </summary>
    public void DoInit()
    {
        KvTransform place = SceneObject.GetOrAddComponent<KvTransform>();
        transform2D.Pos3 = curPos = place.position;
        transform2D.deg = curDeg = place.eulerAngles.y;
        Unlisten();
        myPro = CollisionSystem.CreateColliderProxy(SceneObject, transform2D.pos, LayerType, null);
        if (IsRunning)
            Listen();
    }

    /// <summary>On the plane: the height is 0 afterwards.</summary>
    public void Move(LVector3 delMove)
    {
        curPos = (curPos + delMove).ClearY();
        objList.Clear();
        if (myPro != null)
            Place(myPro.Transform2D);
        Place(transform2D);
    }

    public void MoveReal() { }

    public void FuncCollision(ColliderProxy obj) => objList.Add(obj);

    public void FuncOnTriggerEvent(ColliderProxy other, ECollisionEvent type) { }

    protected override void OnEnabled() => Listen();

    protected override void OnDisabled() => Unlisten();

    private void Listen()
    {
        Unlisten();
        myPro?.OnTriggerEvent += FuncOnTriggerEvent;
    }

    private void Unlisten() => myPro?.OnTriggerEvent -= FuncOnTriggerEvent;

    private void Place(CTransform2D place)
    {
        place.Pos3 = curPos;
        place.deg = curDeg;
    }
}
