using Engine;

/// <summary>What shows and sounds on somebody who is hit, by the kind of hit.</summary>
[Data]
public class HitOnInfo
{
    public HitOnData normal = new();
    public HitOnData crit = new();

    [Unread]
    public HitOnData block = new();
    public HitOnData parry = new();
    public HitOnData breakAttack = new();
    public HitOnData backAttack = new();

    public bool isValid => normal.FXs.Length > 0 || normal.audio != null;
}

/// <summary>What one kind of hit looks and sounds like.</summary>
[Data]
public class HitOnData
{
    public BaseFX[] FXs = [];
    public BaseAudioInfo? audio;
}
