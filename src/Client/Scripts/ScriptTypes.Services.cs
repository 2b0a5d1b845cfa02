public static partial class ScriptTypes
{
    // What publishers and devices offer.
    private static Type[] Services => [typeof(SDKConstants), typeof(ApplicationHelper)];
}
