using Engine;
using Lockstep.Math;

/// <summary>
/// Holds when characters are near its object. Friends and opponents are those of the player on this machine: in battles
/// with several players use <see cref="TriggerType.RealPlayers"/> or <see cref="TriggerType.Any"/>.
/// </summary>
public class RbcRadius : RoomBehaviorCondition
{
    public enum TriggerType
    {
        RealPlayers,
        Self,
        Friends,
        SelfAndFriends,
        Opponents,
        Any,
    }

    public enum TriggerMode
    {
        Any,
        All,
    }

    private readonly List<FightableCharacter> validCharacters = [];
    private CharacterZone zone = null!;

    public TriggerType triggerType;
    public TriggerMode triggerMode;
    public LFloat activeRadius;

    public override bool Evaluate()
    {
        Collect();
        validCharacters.RemoveAll(static character => !character.IsAlive() || !character.IsValid());
        int near = 0;
        foreach (FightableCharacter character in validCharacters)
            near += zone.Contains(character) ? 1 : 0;
        bool holds = triggerMode switch
        {
            TriggerMode.Any => near > 0,
            TriggerMode.All => near > 0 && near == validCharacters.Count,
            _ => false,
        };
        validCharacters.Clear();
        return holds;
    }

    protected override void OnCreated() => zone = new(this, activeRadius, "rbc radius");

    private void Collect()
    {
        Player? self = RoomStatic.GetSelfPlayer();
        switch (triggerType)
        {
            case TriggerType.RealPlayers:
                validCharacters.AddRange(RoomStatic.GetRealPlayers());
                break;
            case TriggerType.Self when self != null:
                validCharacters.Add(self);
                break;
            case TriggerType.Friends or TriggerType.SelfAndFriends:
                FactionManager.Instance.GetFriends(self, validCharacters, triggerType == TriggerType.SelfAndFriends);
                break;
            case TriggerType.Opponents:
                FactionManager.Instance.GetOpponents(self, validCharacters);
                break;
            case TriggerType.Any:
                validCharacters.AddRange(RoomStatic.GetFightableCharacters());
                break;
        }
    }
}
