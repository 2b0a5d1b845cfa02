/// <summary>
/// How somebody turns before an attack. There is one record for each character: read it at once, never keep it.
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

    public DirMode dirMode;

    /// <summary>Null for no search of an opponent.</summary>
    public AutoLockInfo? firstLock;

    /// <summary>Filled by the character, if it finds somebody.</summary>
    public FightableCharacter? lockedTarget;
    public int furyIncReqID;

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
