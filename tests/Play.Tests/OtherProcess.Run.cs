internal static partial class OtherProcess
{
    /// <summary>
    /// The patterns check both the mode and the number of arguments. Whatever fits neither is taken
    /// as a scene and a folder, so a mistyped mode ends there.
    /// </summary>
    private static partial void Run(string[] arguments)
    {
        if (arguments is [MeleeGuest.Mode, string relay, string folder, string frames, string isRestless])
            MeleeGuest.Run(relay, folder, int.Parse(frames), bool.Parse(isRestless));
        else if (arguments is [LaterFightTests.Mode, string home, string first, string later])
            LaterFightTests.Run(home, first, later);
        else
            SameSceneTests.Run(scene: arguments[0], folder: arguments[1]);
    }
}
