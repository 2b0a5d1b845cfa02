using Engine;
using Lockstep.Math;

/// <summary>
/// Compares the number of characters near its object, now or in total since the condition last held. Friends and
/// opponents are those of the player on this machine, as in <see cref="RbcRadius"/>.
/// </summary>
public class RbcRadiusCount : RoomBehaviorCondition
{
    public enum TriggerType
    {
        /// <summary>Holds only after all monsters of the commands have appeared.</summary>
        Opponents,
        RealPlayers,
        Friends,

        /// <summary>Counts the opponents' puppets.</summary>
        Puppet,
        Any,
    }

    public enum CalculateType
    {
        RealTime,
        AccumulativeTotal,
    }

    private readonly List<FightableCharacter> targets = [];
    private readonly List<Remembered<FightableCharacter>> triggeredTargets = [];
    private CommandedSpawners monsterSpawners = null!;
    private CharacterZone zone = null!;

    public RoomCommandHandler?[] spawnerHandlers = [];
    public TriggerType triggerType;
    public CalculateType calculateType;

    /// <summary>The number of characters is the left operand.</summary>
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

    /// <summary>False if characters can't be counted yet.</summary>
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
