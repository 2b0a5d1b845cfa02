using Engine;
using KvPackSystem;

/// <summary>A client that does nothing but start and update itself, as fast as it can.</summary>
internal static class UpdatingClient
{
    public const string Version = "VERSION ";

    public static void Run(string home, string server)
    {
        using World world = UpdateTest.MakeWorld(home);
        ClientStart.Prepare(world);
        AppFacade.Instance.AddManager<ResourceUpdater>();
        LauncherManager launcher = AppFacade.Instance.AddManager<LauncherManager>();
        AppData.DoInit($"requestChannelAPIUrl: true\nchannelAPIUrls: [{server}]");

        Task start = ResourceUpdater.Instance.InitAsync();
        while (!start.IsCompleted)
            world.Step();
        ResourceUpdater.Instance.UseNewestPacks();
        // The versions of all files at this start. More than one would mean a half-installed update.
        Console.WriteLine(Version + string.Join(' ', VersionsHere().Distinct()));
        _ = launcher.FetchServerConfigAsync();
        while (
            launcher.updateState
                is not (UpdateState.Completed or UpdateState.CheckVersionFailed or UpdateState.CheckSumFailed)
        )
            world.Step(0.5f);
        Console.WriteLine(launcher.updateState);
    }

    private static IEnumerable<string> VersionsHere() =>
        from number in Enumerable.Range(0, KilledUpdateTests.Files)
        select File.ReadAllText(ResourcePathUtil.GetResFullPath($"ui/{number}.ab", ResourceType.UI));
}
