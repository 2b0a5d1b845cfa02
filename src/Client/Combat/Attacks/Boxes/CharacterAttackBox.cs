/*
 * Turns the contacts of one attack's box into hits that are spread over simulated steps. Setup
 * registers the collider and its handler; a contact that passes the filters in OnTouched becomes a
 * pooled AttackRequest in the queue. DoUpdate resolves one request per call, and OnRelese resolves
 * the rest before it unregisters the collider. The queue and the list of touched ids last from
 * Setup to OnRelese, so a box must be released before it is set up for another attack.
 */
using System.Text;
using Engine;
using Korvane;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The space in which an attack hits, for as long as it is open.</summary>
public partial class CharacterAttackBox : Component, IDumpsOwner
{
    /// <summary>The number of contacts after which an attack on a single opponent ignores all others.</summary>
    private const int EnoughContacts = 2;

    /// <summary>
    /// Kept in a field so that adding and removing the handler use the same delegate, without a new
    /// allocation per attack.
    /// </summary>
    private readonly FuncOnTriggerEvent onTouched;

    /// <summary>The ids of the colliders that were touched. Each is hit once.</summary>
    private readonly List<int> collidedObjectIDs = [];
    private readonly Queue<AttackRequest> attackRequests = new();

    /// <summary>One for no limit.</summary>
    private LFloat cosLimitAngle = LFloat.one;
    private bool shakable;
    private bool canPauseFrame;

    public CharacterAttackBox() => onTouched = OnTouched;

    [NotData]
    public AttackInfo? attackInfo { get; set; }

    [NotData]
    public CharacterAttackController? attackController { get; set; }

    public KvColliderProxy? colliderProxy { get; private set; }

    private static GameMainCamera Camera => GameMainCamera.Instance;

    /// <summary>Opens the attack box for an attacker.</summary>
    public void Setup(CharacterAttackController? controller, AttackInfo info, AttackEffectItem? effect)
    {
        attackInfo = info;
        attackController = controller;
        if (colliderProxy != null)
        {
            KvPhysicsManager.instance.AddCollider(colliderProxy);
            colliderProxy.OnTriggerEvent += onTouched;
        }
        bool isLimited = info.limitAngle > LFloat.zero && info.limitAngle < LFloat.f180;
        // A limit of 60 degrees gives 0.5, which admits defenders up to 60 degrees to either side.
        // Limits of 0 or less, or of 180 or more, give one and switch the check off.
        cosLimitAngle = isLimited ? MathHelper.CosDegree(info.limitAngle) : LFloat.one;
        // Of the players that an AI plays, only the one on this machine shakes the camera.
        var player = controller?.owner as Player;
        shakable = controller != null && (player == null || player.isSelf || !player.aiEnabled);
        // False too when the owner is not a Player, since the comparison with true fails on null.
        canPauseFrame = player?.isSelf == true;
        if (shakable && info.cameraShake == CameraShakeMode.ShakeOnStart)
            Camera.Shake(info.cameraShakeIntensity);
    }

    /// <summary>Hits one of the characters that were touched.</summary>
    public void DoUpdate()
    {
        // Three queued characters therefore take three calls.
        if (attackRequests.Count > 0)
            Resolve(attackRequests.Dequeue());
    }

    /// <summary>Closes the box. Characters that were touched but not hit yet are hit now.</summary>
    public void OnRelese()
    {
        // Must come before the cleanup below, because the hits still read attackInfo and the
        // collider's position.
        while (attackRequests.Count > 0)
            Resolve(attackRequests.Dequeue());
        // The component is reused with its pooled box, and old ids would keep the next attack from
        // hitting the same colliders.
        collidedObjectIDs.Clear();
        if (colliderProxy == null)
            return;
        KvPhysicsManager.instance.RemoveCollider(colliderProxy);
        colliderProxy.OnTriggerEvent -= onTouched;
    }

    void IDumpsOwner.DumpOwner(StringBuilder sb)
    {
        if (attackController?.owner is not { } owner)
            return;
        BaseState? state = owner.GetCurrentState();
        sb.Append($"[{owner.SceneObject.Name}:{state?.GetType().Name}:{state?.name},");
    }

    protected override void OnCreated() => colliderProxy = GetComponent<KvColliderProxy>();

    private void OnTouched(KvColliderProxy other, ECollisionEvent type)
    {
        if (attackController?.owner is not { } owner || attackInfo == null || other.SceneObject == owner.SceneObject)
            return;
        var touched = other.GetComponent<FightableCharacter>();
        if (attackInfo.attackLockedOpponentOnce && !IsWanted(touched, owner))
            return;
        // Comes after the locked-opponent filter but before the angle and faction checks, so the
        // controller also hears of contacts that lead to no hit.
        attackController.OnAttackBoxTriggered(this, other);
        // Such an attack only notifies both sides; it queues no request and so deals no hit from
        // here.
        if (attackInfo.isTrigger)
        {
            owner.OnAttackBoxTriggered(attackInfo);
            touched?.OnAttackBoxTriggered(attackInfo);
        }
        else if (touched != null && IsInLimitAngle(owner.transform3D, other.KvTransform))
        {
            Request(owner, touched, other.ID);
        }
    }

    /// <summary>
    /// Without a living locked opponent anybody passes, until two colliders have been accepted; a
    /// third contact is then refused.
    /// </summary>
    private bool IsWanted(FightableCharacter? touched, FightableCharacter owner) =>
        (!owner.lockedOpponent.IsAlive() || owner.lockedOpponent == touched)
        && collidedObjectIDs.Count < EnoughContacts;

    private bool IsInLimitAngle(KvTransform attacker, KvTransform defender)
    {
        if (cosLimitAngle >= LFloat.one)
            return true;
        // Height is dropped, so only the horizontal direction counts. A defender exactly at the
        // offset point has no direction to compare and counts as inside.
        LVector3 way = (defender.position - attacker.TransformPoint(attackInfo!.limitAngleOffset)).ClearY();
        return way == LVector3.zero
            || LVector3.Dot(colliderProxy!.KvTransform.forward, way.normalized) >= cosLimitAngle;
    }

    /// <summary>
    /// The id is stored only once the request is valid, so a collider refused now can still be
    /// accepted on a later contact. A refused request goes straight back to the pool.
    /// </summary>
    private void Request(FightableCharacter attacker, FightableCharacter defender, int colliderID)
    {
        if (collidedObjectIDs.Contains(colliderID))
            return;
        AttackRequest request = ObjectPool<AttackRequest>.Claim();
        (request.attacker, request.defender, request.controller) = (attacker, defender, attackController);
        if (request.IsValid())
        {
            collidedObjectIDs.Add(colliderID);
            attackRequests.Enqueue(request);
        }
        else
        {
            ObjectPool<AttackRequest>.Release(request);
        }
    }

    private void Resolve(AttackRequest request)
    {
        DoAttack(request);
        // Also reached when DoAttack returns early. Entering the pool clears the request, so
        // nothing may hold on to it afterwards.
        ObjectPool<AttackRequest>.Release(request);
    }

    private void DoAttack(AttackRequest request)
    {
        // Steps may have passed since the contact, so the defender may have died or vanished
        // meanwhile.
        if (attackInfo is not { } info || request.defender is not { isDead: false } defender)
            return;
        FightableCharacter attacker = request.attacker!;
        if (defender.damageCom is not { } damage)
            return;
        // The AttackInfo is shared by all hits of this attack, so these fields are rewritten for
        // each defender before OnAttacked receives them.
        info.attacker = attacker;
        info.controller = request.controller;
        if (colliderProxy != null)
            info.attackBoxCenterPos = colliderProxy.KvTransform.position;
        AimFlinch(info, attacker, defender);

        (bool isHit, DamageResult? result) = damage.OnAttacked(info);
        if (!isHit)
            return;
        // ShakeOnStart yields false here, as Setup has already handled it.
        if (shakable && ShakesNow(info.cameraShake, result, defender))
            Camera.Shake(info.cameraShakeIntensity);
        if (canPauseFrame && info.pauseFrame)
        {
            attacker.PuaseFrame(info.pauseFramesOnAttack);
            defender.PuaseFrame(info.pauseFramesOnAttack);
        }
    }

    private void AimFlinch(AttackInfo info, FightableCharacter attacker, FightableCharacter defender)
    {
        // The centre is the attacker unless the mode names the box. With the centre at (0, 0, 0)
        // and the defender at (3, 1, 4), the direction becomes (0.6, 0, 0.8).
        info.flinchCenter =
            info.flinchDirMode == AttackInfo.FlinchDirMode.AttackBoxAsCenter && colliderProxy != null
                ? colliderProxy.KvTransform.position
                : attacker.transform3D.position;
        LVector3 way =
            info.flinchDirMode == AttackInfo.FlinchDirMode.SameDirAsAttackBox && colliderProxy != null
                ? colliderProxy.KvTransform.forward
                : defender.transform3D.position - info.flinchCenter;
        info.flinchDirection = way.ClearY().normalized;
    }

    /// <summary>
    /// ShakeOnSuccess needs no DamageResult, while the other two modes fail when it is null.
    /// </summary>
    private static bool ShakesNow(CameraShakeMode mode, DamageResult? result, FightableCharacter defender) =>
        mode switch
        {
            CameraShakeMode.ShakeOnSuccess => true,
            CameraShakeMode.ShakeOnHitSelf => result is { hited: true } && RoomStatic.IsSelfPlayer(defender as Player),
            CameraShakeMode.ShakeOnHitBlock => result is { hitBlock: true },
            _ => false,
        };
}
