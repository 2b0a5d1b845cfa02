using Engine;

/// <summary>
/// How a character turns before an attack. Each character reuses one record: read it at once, never keep it.
/// </summary>
public class PreAttackContext
{
    public enum DirMode
    {
        None,
        Fixed,
        Auto,
    }

    private static readonly Dictionary<int, PreAttackContext> contexts = [];

    private Remembered<FightableCharacter> locked;

    public DirMode dirMode;

    /// <summary>Null if the attack doesn't look for an opponent.</summary>
    public AutoLockInfo? firstLock;

    /// <summary>The opponent that the character has locked, if it found one that still lives.</summary>
    public FightableCharacter? lockedTarget
    {
        get => locked.OrNone();
        set => locked = value;
    }

    public int furyIncReqID;

    static PreAttackContext() => World.SceneUnloaded += contexts.Clear;

    public static PreAttackContext Get(DirMode dirMode, AutoLockInfo? firstLock, int netObjID)
    {
        if (!contexts.TryGetValue(netObjID, out PreAttackContext? context))
            contexts[netObjID] = context = new();
        context.dirMode = dirMode;
        context.firstLock = firstLock;
        context.lockedTarget = null;
        return context;
    }
}
