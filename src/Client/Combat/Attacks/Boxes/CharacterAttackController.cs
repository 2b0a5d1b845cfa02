using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Opens the boxes of a character's attacks and lets them hit.</summary>
public class CharacterAttackController : Component, ISpawnListener
{
    /// <summary>
    /// A box with the attack that asked for it, for other rooms. The controller itself keeps each
    /// <see cref="CharacterAttackBox"/>.
    /// </summary>
    public class AttackBoxContext
    {
        public AttackInfo? requester;
        public SceneObject? attackBox;
    }

    /// <summary>In the order in which they were opened.</summary>
    private readonly List<CharacterAttackBox> attackBoxes = [];

    // The effects and sounds of hits, for attacks that have none of their own.
    public SceneObject? hitOnEffectProvider;
    public SceneObject? hitOnEffectOnParriedProvider;

    [NotData]
    public HitOnInfo hitOnInfo = new();

    [NotData]
    public HitOnInfo hitOnInfoOnParried = new();

    /// <summary>Effects that aren't in the tables, by number.</summary>
    [NotData]
    public Dictionary<int, AttackEffectItem> attackEffects { get; } = [];

    [NotData]
    public FightableCharacter? owner { get; set; }

    /// <summary>The place that the attack boxes follow.</summary>
    [NotData]
    public KvTransform transform3D { get; set; } = null!;

    public virtual void DoAwake() { }

    public virtual void Reset() { }

    /// <summary>
    /// Runs at the start of the owner's turn in a simulated step: each box hits one of the characters that it touched.
    /// </summary>
    public virtual void DoUpdate(LFloat deltaTime)
    {
        for (int i = attackBoxes.Count - 1; i >= 0; i--)
        {
            // A hit may close boxes.
            if (i < attackBoxes.Count)
                attackBoxes[i].DoUpdate();
        }
    }

    public virtual HitOnInfo GetHitOnInfo() =>
        GameGlobalSettings.Instance?.GetHitOnInfo(owner?.weaponType ?? WeaponType.None) ?? hitOnInfo;

    public virtual HitOnInfo GetHitOnInfoOnParried() =>
        GameGlobalSettings.Instance?.GetHitOnInfoOnParried(owner?.weaponType ?? WeaponType.None) ?? hitOnInfoOnParried;

    public virtual string GetCurrentCharacterStateName() => owner?.GetCurrentStateName() ?? "";

    public virtual CharacterEnhancement GetAttackingEnhancement() =>
        owner?.attackingEnhancement ?? CharacterEnhancement.Default;

    /// <summary>Called for each contact of a box, also with objects that can't be hit.</summary>
    public virtual void OnAttackBoxTriggered(CharacterAttackBox box, KvColliderProxy other) { }

    public AttackEffectItem? GetAttackEffect(int effectID) => attackEffects.GetValueOrDefault(effectID);

    /// <summary>Opens the box of an attack.</summary>
    public void BeginAttack(AttackInfo info)
    {
        if (!SetupAttackBox(info))
            return;
        CharacterAttackBox box = info.attackBox!.GetOrAddComponent<CharacterAttackBox>();
        box.Setup(this, info, GetAttackEffect(info.effectID));
        attackBoxes.Add(box);
    }

    /// <summary>Closes the box of an attack. Characters that were touched but not hit yet are hit now.</summary>
    public void EndAttack(AttackInfo info)
    {
        // Cleared first, since a last hit may start the attack again, with another box.
        SceneObject? box = info.attackBox;
        info.attackBox = null;
        ReleaseAttackBox(box);
    }

    /// <summary>Takes a box out of the pool and gives it the attack's shape and place; false when there is none.</summary>
    public bool SetupAttackBox(AttackInfo info)
    {
        SceneObject? box = info.attackBox = GetAttackBox(info);
        if (box == null)
            return false;
        box.Layer = AttackBoxLayerToLayer.Get(info.attackBoxLayer);
        box.SetActive(true);
        var place = box.GetComponent<KvTransform>();
        place?.Identity();
        Attach(box, place, info.targetToAttach);
        LVector3 offset = Shape(box, info);
        if (place == null)
            return true;
        if (!info.targetToAttach.IsAlive())
            place.localPosition += offset;
        place.Rotate(info.boxRotation);
        if (info.boxRotation != LVector3.zero)
            box.GetComponent<KvColliderProxy>()?.UpdateRotation(place.forward, place.up);
        return true;
    }

    public SceneObject? GetAttackBox(AttackInfo info) =>
        info.attackBoxType switch
        {
            AttackBoxType.Sphere => AttackBoxPool.Instance.SpawnAttackBoxSphere(),
            AttackBoxType.Box => AttackBoxPool.Instance.SpawnAttackBoxCube(),
            _ => null,
        };

    public void ReleaseAttackBox(SceneObject? attackBox)
    {
        var box = attackBox.OrNone()?.GetComponent<CharacterAttackBox>();
        // Removed from the list first, since the last hits may try to close the box again.
        if (box == null || !attackBoxes.Remove(box))
            return;
        box.OnRelese();
        AttackBoxPool.Instance.UnspawnAttackBox(attackBox);
    }

    public void ClearAttackBoxList()
    {
        for (int i = attackBoxes.Count - 1; i >= 0; i--)
        {
            if (i < attackBoxes.Count)
                ReleaseAttackBox(attackBoxes[i].SceneObject);
        }
        attackBoxes.Clear();
    }

    public virtual void OnSpawned(SpawnPool pool) { }

    public virtual void OnDespawned(SpawnPool? pool) => ClearAttackBoxList();

    protected override void OnCreated()
    {
        owner = GetComponent<FightableCharacter>();
        transform3D = SceneObject.GetOrAddComponent<KvTransform>();
        CharacterUtils.SetupHitOnInfo(hitOnInfo, hitOnEffectProvider);
        CharacterUtils.SetupHitOnInfo(hitOnInfoOnParried, hitOnEffectOnParriedProvider ?? hitOnEffectProvider);
    }

    private void Attach(SceneObject box, KvTransform? place, Transform? target)
    {
        if (target.IsAlive())
        {
            box.Transform.AttachToParent(target, AttachScaleMode.KeepSelfScale);
            Log.Warning("in fixpoint, do not attach target");
            return;
        }
        box.Transform.AttachToParent(Transform, AttachScaleMode.KeepSelfScale);
        place?.KvParent = transform3D;
    }

    /// <summary>
    /// Sizes the box and returns the offset of its centre. The box extends forwards and up from the attack's offset.
    /// </summary>
    private static LVector3 Shape(SceneObject box, AttackInfo info)
    {
        bool isSphere = info.attackBoxType == AttackBoxType.Sphere;
        var body = box.GetComponent<KvColliderProxy>();
        if (body == null)
            Log.Warning($"Cannot find {(isSphere ? "sphere" : "box")} collider in [{box.Name}]");
        else if (isSphere)
            body.radius = info.sphereRadius;
        else
            body.size = info.boxSize;
        LVector3 reach = isSphere
            ? new(LFloat.zero, info.sphereRadius, info.sphereRadius)
            : new(LFloat.zero, info.boxSize.y * LFloat.half, info.boxSize.z * LFloat.half);
        return info.boxOffset + reach;
    }
}
