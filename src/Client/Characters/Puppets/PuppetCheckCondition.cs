using Engine;

/// <summary>Which puppets a status effect looks for.</summary>
[Data]
public class PuppetCheckCondition
{
    /// <summary>The kinds of puppet that count; none for all.</summary>
    public int[] puppetIDs = [];
    public CheckOption checkType;

    /// <summary>The radius around the character that checks.</summary>
    public float checkRadius;
    public PuppetFactionType faction;
}
