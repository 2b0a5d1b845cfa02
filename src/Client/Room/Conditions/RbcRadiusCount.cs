using Engine;
using Lockstep.Math;

/// <summary>
/// Compares how many characters are near its object, or have been there since it held last. Who is a friend or an opponent
/// depends on the player on this machine, as for <see cref="RbcRadius"/>.
/// </summary>
public class RbcRadiusCount : RoomBehaviorCondition
{
    public enum TriggerType
    {
        /// <summary>Not before all monsters of the commands are there.</summary>
        Opponents,
        RealPlayers,
        Friends,

        /// <summary>Counts the puppets of the opponents.</summary>
        Puppet,
        Any,
    }

    public enum CalculateType
    {
        RealTime,
        AccumulativeTotal,
    }

    private readonly List<FightableCharacter> targets = [];
    private readonly List<FightableCharacter> triggeredTargets = [];
    private CommandedSpawners monsterSpawners = null!;
    private CharacterZone zone = null!;

    public RoomCommandHandler?[] spawnerHandlers = [];
    public TriggerType triggerType;
    public CalculateType calculateType;

    /// <summary>The number of characters stands on the left.</summary>
    public CompareType compareType;
    public LFloat activeRadius;
    public int triggerCount;

    public override void Clear() => monsterSpawners.Clear();

    public override bool Evaluate()
    {
        targets.Clear();
        if (!Collect())
            return false;
        if (calculateType == CalculateType.RealTime)
            triggeredTargets.Clear();
        foreach (FightableCharacter target in targets)
        {
            if (target.IsAlive() && target.IsValid() && zone.Contains(target) && !triggeredTargets.Contains(target))
                triggeredTargets.Add(target);
        }
        if (!Compare(triggeredTargets.Count, compareType, triggerCount))
            return false;
        triggeredTargets.Clear();
        return true;
    }

    protected override void OnCreated()
    {
        monsterSpawners = new(this, spawnerHandlers);
        zone = new(this, activeRadius, "rbc radius count");
    }

    /// <summary>False when there is nobody to count yet.</summary>
    private bool Collect()
    {
        Player? self = RoomStatic.GetSelfPlayer();
        switch (triggerType)
        {
            case TriggerType.Opponents:
                FactionManager.Instance.GetOpponents(self, targets);
                return monsterSpawners.IsAllSpawned;
            case TriggerType.RealPlayers:
                targets.AddRange(RoomStatic.GetRealPlayers());
                return true;
            case TriggerType.Friends:
                FactionManager.Instance.GetFriends(self, targets);
                return true;
            case TriggerType.Puppet:
                FactionManager.Instance.GetOpponents(self, targets);
                targets.RemoveAll(static target => target is not Puppet);
                return true;
            case TriggerType.Any:
                targets.AddRange(RoomStatic.GetFightableCharacters());
                return true;
            default:
                return false;
        }
    }
}
