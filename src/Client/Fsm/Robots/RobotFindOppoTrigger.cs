using Engine;
using Lockstep.Math;

/// <summary>Finds an opponent for a robot, and compares their levels or HP.</summary>
public partial class RobotFindOppoTrigger : DistanceToTargetTrigger
{
    public enum OppoType
    {
        AllOppo,
        Monster,
        RealPlayer,

        /// <summary>An opponent whom a friend fights.</summary>
        FriendAttackingTarget,

        /// <summary>The player whom all others hunt.</summary>
        Devils,
    }

    private readonly Predicate<FightableCharacter> filter;

    /// <summary>The robot's friends as they were when the state began.</summary>
    private readonly List<Remembered<FightableCharacter>> friends = [];
    private readonly List<FightableCharacter> foundFriends = [];

    public OppoType oppoType;

    /// <summary>How the robot has to compare to its opponent, in all of these.</summary>
    public CompareValueInfo[] compareValueInfos = [];

    public RobotFindOppoTrigger() => filter = Filter;

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        friends.Clear();
        foundFriends.Clear();
        if (oppoType == OppoType.FriendAttackingTarget)
            FactionManager.Instance.GetLFriends(characer, foundFriends);
        foreach (FightableCharacter friend in foundFriends)
            friends.Add(friend);
        targetType = oppoType switch
        {
            OppoType.Monster => TargetType.Monster,
            OppoType.RealPlayer => TargetType.RealPlayer,
            _ => TargetType.Opponent,
        };
    }

    public override bool Evaluate(Vantrels machine) => base.Evaluate(machine) && CompareWithOppo();

    /// <summary>Searches all opponents, whichever the robot has locked.</summary>
    protected override void GetOpponents(List<FightableCharacter> characters, bool onlyMonster)
    {
        FactionManager.Instance.GetLOpponents(characer, characters, alwaysGetAll: true, onlyGetMonster: onlyMonster);
        characters.RemoveAll(filter);
    }

    protected override void GetRealPlayerTargets(List<FightableCharacter> characters)
    {
        base.GetRealPlayerTargets(characters);
        characters.RemoveAll(filter);
    }

    /// <summary>True for a target that the search leaves out.</summary>
    private bool Filter(FightableCharacter target) =>
        target.IsValid()
        && (
            target.cloaking
            || oppoType switch
            {
                OppoType.Devils => !RoomStatic.IsDevils(target as Player),
                OppoType.FriendAttackingTarget => !IsFoughtByFriends(target),
                OppoType.RealPlayer => !FactionManager.Instance.IsAgainstFaction(characer!, target)
                    || target.IsInCloakGrass() && !characer!.IsOtherInMyGrass(target.networkID),
                _ => false,
            }
        );

    /// <summary>Whether a friend fights the target. Robots without friends may choose anybody.</summary>
    private bool IsFoughtByFriends(FightableCharacter target)
    {
        foreach (Remembered<FightableCharacter> friend in friends)
        {
            if (friend.OrNone()?.lockedOpponent?.networkID == target.networkID)
                return true;
        }
        return friends.Count == 0;
    }

    private bool CompareWithOppo()
    {
        if (compareValueInfos.Length == 0)
            return true;
        if (!characer!.lockedOpponent.IsAlive())
            return false;
        foreach (CompareValueInfo info in compareValueInfos)
        {
            if (!info.Holds(characer, characer.lockedOpponent))
                return false;
        }
        return true;
    }
}
