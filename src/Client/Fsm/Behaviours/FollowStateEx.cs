/*
 * Init chooses the target once by targetType, and DoAction walks to its current position in each
 * tick, so the path bends as the target moves. PreAction stops holding the state when the target
 * is no longer valid or the character may not move by itself. A target lost on the way isn't
 * replaced until the next entry.
 */
using Engine;
using Lockstep.Math;

/// <summary>Follows an opponent, a friend or its owner until it reaches them.</summary>
public class FollowStateEx : WalkingState
{
    public enum TargetType
    {
        Opponent,
        Friend,
        Owner,
    }

    private Remembered<FightableCharacter> chosen;

    public TargetType targetType;

    public FightableCharacter? target
    {
        get => chosen.OrNone();
        private set => chosen = value;
    }

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        target = FindTarget();
        // Records whom the state follows in its parameters, by network ID; without a target they
        // stay as the base left them.
        if (target != null)
            initParam.intParam = target.networkID;
    }

    public override bool PreAction(Vantrels machine) =>
        base.PreAction(machine) && Targeting.IsValid(target) && character!.autoMovable;

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        if (target is { } followed)
            WalkTo(followed.transform3D.position);
    }

    public override void Dump(JsonObject j)
    {
        base.Dump(j);
        // The position is dumped only while there is a target, so the keys may be absent.
        if (target == null)
            return;
        LVector3 position = target.transform3D.position;
        (j["target.x"], j["target.y"], j["target.z"]) = (position.x, position.y, position.z);
    }

    private FightableCharacter? FindTarget() =>
        targetType switch
        {
            TargetType.Owner => fightableCharacter?.GetOwner(),
            TargetType.Friend => FactionManager.Instance.FindLFriend(
                fightableCharacter,
                null,
                CharacterFindMode.Closest
            ),
            _ => FindOpponent(float.MaxValue, CharacterFindMode.Closest),
        };
}
