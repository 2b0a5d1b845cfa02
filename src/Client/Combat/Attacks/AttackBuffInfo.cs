using Engine;

/// <summary>A status effect that an attack brings at one frame, whether it hits or not.</summary>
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

    /// <summary>It ends with the state.</summary>
    public bool removeOnEnd;

    /// <summary>By its row in the tables, at the level of the state's skill.</summary>
    public bool loadPlayerEffectDataFromConfig;

    /// <summary>Who got it last.</summary>
    [NotData]
    public Character? target { get; set; }
}
