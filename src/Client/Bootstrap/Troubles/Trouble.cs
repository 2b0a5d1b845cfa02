using Engine;
using Lua;

internal enum TroubleKind
{
    /// <summary>Something in the game itself, most often a script.</summary>
    Game,

    /// <summary>Files that came with the game.</summary>
    Files,

    /// <summary>Another window has brought a new version meanwhile.</summary>
    Update,

    /// <summary>The preferences: what the game remembers of the player.</summary>
    Preferences,

    /// <summary>The disk is full, or may not be written.</summary>
    Disk,
}

/// <summary>An error as the player hears of it.</summary>
/// <param name="Detail">For those who can help him.</param>
internal readonly record struct Trouble(TroubleKind Kind, string Detail)
{
    public static Trouble Of(LogEntry entry)
    {
        // What a script called may have failed.
        Exception? cause = entry.Exception is LuaException { InnerException: { } inner } ? inner : entry.Exception;
        TroubleKind kind = cause switch
        {
            _ when IsOfUpdate(cause) => TroubleKind.Update,
            DamagedPreferencesException => TroubleKind.Preferences,
            DataException or InvalidDataException => TroubleKind.Files,
            IOException or UnauthorizedAccessException => TroubleKind.Disk,
            _ => TroubleKind.Game,
        };
        // The log also says whose turn it was, which tells a player little and may change from time to time.
        return new(kind, (entry.Exception?.Message ?? entry.Text).Split('\n')[0]);
    }

    private static bool IsOfUpdate(Exception? cause)
    {
        while (cause is not (null or ExchangedPackException))
            cause = cause.InnerException;
        return cause != null;
    }
}
