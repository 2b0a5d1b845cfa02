using Engine;
using Lua;

internal enum TroubleKind
{
    /// <summary>A fault of the game itself, most often of a script.</summary>
    Game,

    /// <summary>Missing or damaged files of the game.</summary>
    Files,

    /// <summary>Another window has installed a new version.</summary>
    Update,

    /// <summary>The preferences, which hold the player's settings and progress.</summary>
    Preferences,

    /// <summary>The same, with nothing left to go on with.</summary>
    Lost,

    /// <summary>The disk is full, or may not be written.</summary>
    Disk,
}

/// <summary>An error as the player sees it.</summary>
/// <param name="Detail">The error message, for support.</param>
internal readonly record struct Trouble(TroubleKind Kind, string Detail)
{
    public static Trouble Of(LogEntry entry)
    {
        // If a script called a function that failed, the inner exception has the cause.
        Exception? cause = entry.Exception is LuaException { InnerException: { } inner } ? inner : entry.Exception;
        TroubleKind kind = cause switch
        {
            _ when IsOfUpdate(cause) => TroubleKind.Update,
            LostPreferencesException => TroubleKind.Lost,
            DamagedPreferencesException => TroubleKind.Preferences,
            DataException or InvalidDataException => TroubleKind.Files,
            IOException or UnauthorizedAccessException => TroubleKind.Disk,
            _ => TroubleKind.Game,
        };
        // The log's own text also names the callback that failed, which tells a player little and may differ each time.
        return new(kind, (entry.Exception?.Message ?? entry.Text).Split('\n')[0]);
    }

    private static bool IsOfUpdate(Exception? cause)
    {
        while (cause is not (null or ExchangedPackException))
            cause = cause.InnerException;
        return cause != null;
    }
}
