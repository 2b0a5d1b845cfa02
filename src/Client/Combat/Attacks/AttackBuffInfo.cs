using Engine;

/// <summary>A status effect that an attack gives at one frame, whether it hits or not.</summary>
[Data]
public class AttackBuffInfo
{
    public enum Target
    {
        Self,
        Owner,
        AIAttackTarget,
    }

    public Target targetType;
    public string effectName = "";
    public int startFrame;

    /// <summary>The buff ends with the state that gave it.</summary>
    public bool removeOnEnd;

    /// <summary>Takes the buff's values from its row in the tables, at the level of the state's skill.</summary>
    public bool loadPlayerEffectDataFromConfig;

    private Remembered<Character> receiver;

    /// <summary>The character that got the buff last.</summary>
    [NotData]
    public Character? target
    {
        get => receiver.OrNone();
        set => receiver = value;
    }
}
