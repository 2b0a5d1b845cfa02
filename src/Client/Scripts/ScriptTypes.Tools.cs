/*
 * Collects general helpers for scripts, such as those for settings, time, JSON, queues and logs,
 * and the UtilEx functions. Topics passes them on to registration.
 */
using Engine;
using Korvane;
using Tarvex;

public static partial class ScriptTypes
{
    /// <summary>
    /// An entry opens the type's public members; those to be withheld are hidden in Register, as
    /// with the Written event of Log.
    /// </summary>
    private static Type[] Tools =>
        [
            typeof(GameManager),
            typeof(MainSettings),
            typeof(NotiData),
            typeof(AppConst),
            typeof(LuaFunctionHelper),
            typeof(MessengerLuaHelper),
            typeof(LuaHelper),
            typeof(LuaTimeHelper),
            typeof(SimpleJsonHelper),
            typeof(UtilEx),
            typeof(TimeInfoManager),
            typeof(SimulatedWork),
            typeof(CustomQueue),
            typeof(QueueHelper),
            typeof(GCHelper),
            typeof(GMOrderManager),
            typeof(CheatHelper),
            typeof(Log),
            typeof(LogEntry),
            typeof(LogLevel),
            typeof(LogManager),
            typeof(ServerConsole),
            typeof(VoiceChatHelper),
        ];
}
