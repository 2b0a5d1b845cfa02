using Engine;

/// <summary>The effects and sounds on a character that is hit, by the kind of hit.</summary>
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

/// <summary>The effects and the sound of one kind of hit.</summary>
[Data]
public class HitOnData
{
    public BaseFX[] FXs = [];
    public BaseAudioInfo? audio;
}
