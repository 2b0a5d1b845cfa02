internal static partial class OtherProcess
{
    /// <summary>
    /// Needs two arguments, home before server; with fewer, indexing throws.
    /// </summary>
    private static partial void Run(string[] arguments) => UpdatingClient.Run(home: arguments[0], server: arguments[1]);
}
