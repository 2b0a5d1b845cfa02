using Engine;
using Lockstep.Math;

/// <summary>An aura, a zone or a trap: each character that comes inside gets a status effect, once.</summary>
public class ProjectileStatusEffectState : ProjectileState
{
    public enum TargetType
    {
        /// <summary>A different player on each client, so the status effect may only be a visual one.</summary>
        LocalPlayer,
        OwnerFriend,
        OwnerOpponent,
    }

    public enum DetectShape
    {
        Circle,
        Ring,
        Rectangle,
    }

    /// <summary>Filled only while an aura looks for characters.</summary>
    private static readonly List<FightableCharacter> targets = World.ListUntilChange<FightableCharacter>();

    public TargetType targetType;
    public DetectShape detectShape;
    public LFloat detectionRadius = LFloat.one;
    public LFloat detectionRingMin = LFloat.one;
    public LFloat detectionRingMax = 2;

    /// <summary>How far the rectangle reaches to both sides, and forwards and backwards.</summary>
    public LVector2 detectionRect = new((LFloat)0.1f, (LFloat)0.1f);

    /// <summary>Gives the status effects of the owner's skill instead of <see cref="effectName"/>.</summary>
    public bool getEffectFromOwner;
    public string effectName = "";
    public bool removeOnEnd;
    public bool removeOnAway;

    /// <summary>The distance beyond the shape from which on a character counts as away.</summary>
    public LFloat awayThreshold;

    private readonly AffectedCharacters affected;
    private readonly Predicate<FightableCharacter> isAway;

    public ProjectileStatusEffectState()
    {
        affected = new(TakeBack);
        isAway = DetectOut;
    }

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        affected.Clear();
    }

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        if (removeOnAway)
            affected.ReleaseAway(isAway);
        FindTargets();
        foreach (FightableCharacter character in targets)
        {
            // Adding an effect may end the battle, and this state with it.
            if (isInitialized && MayReceive(character) && Give(character))
                affected.Add(character);
        }
        targets.Clear();
    }

    public override void StateEnded(Vantrels machine)
    {
        affected.ReleaseAll(removeOnEnd);
        base.StateEnded(machine);
    }

    private void FindTargets()
    {
        switch (targetType)
        {
            case TargetType.OwnerOpponent:
                FactionManager.Instance.GetOpponents(Owner, targets, alwaysGetAll: true);
                break;
            case TargetType.OwnerFriend:
                FactionManager.Instance.GetFriends(Owner, targets, includeSelf: true);
                break;
            case TargetType.LocalPlayer when RoomStatic.GetSelfPlayer() is { } self:
                targets.Add(self);
                break;
        }
    }

    private bool MayReceive(FightableCharacter character) =>
        !character.isDead && !affected.Contains(character) && DetectIn(character);

    private bool Give(FightableCharacter character) =>
        getEffectFromOwner
            ? Owner.IsAlive()
                && Owner.GenerateStatusEffectByStateName(
                    projController!.characterStateName,
                    projController.characterWeaponSlot,
                    int.MinValue,
                    int.MaxValue,
                    character
                )
            : character.AddStatusEffect(effectName, Owner.SceneObject);

    private void TakeBack(FightableCharacter character)
    {
        if (!getEffectFromOwner)
            character.RemoveStatusEffect(effectName);
        else
            Owner.RemoveStatusEffectByStateName(
                projController!.characterStateName,
                projController.characterWeaponSlot,
                int.MaxValue,
                character
            );
    }

    private bool DetectIn(FightableCharacter character) =>
        detectShape switch
        {
            DetectShape.Circle => DistanceTo(character) <= detectionRadius,
            DetectShape.Ring => DistanceTo(character) is var distance
                && distance >= detectionRingMin
                && distance <= detectionRingMax,
            DetectShape.Rectangle => IsInRectangle(character, LFloat.zero),
            _ => false,
        };

    private bool DetectOut(FightableCharacter character) =>
        detectShape switch
        {
            DetectShape.Circle => DistanceTo(character) > detectionRadius + awayThreshold,
            DetectShape.Ring => DistanceTo(character) is var distance
                && (distance < detectionRingMin - awayThreshold || distance > detectionRingMax + awayThreshold),
            DetectShape.Rectangle => !IsInRectangle(character, awayThreshold),
            _ => false,
        };

    private LFloat DistanceTo(FightableCharacter character) =>
        LVector3.Distance(Place.position, character.transform3D.position);

    /// <summary>Whether a character is in the rectangle, at any height.</summary>
    private bool IsInRectangle(FightableCharacter character, LFloat margin)
    {
        LVector3 way = LQuaternion.Inverse(Place.rotation) * (character.transform3D.position - Place.position);
        return LMath.Abs(way.x) <= detectionRect.x + margin && LMath.Abs(way.z) <= detectionRect.y + margin;
    }
}
