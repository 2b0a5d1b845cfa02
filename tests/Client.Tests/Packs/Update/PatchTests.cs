using Engine;
using KvPackSystem;

/// <summary>From the server's version to the files on this machine.</summary>
public class PatchTests : UpdateTest
{
    private static Dictionary<string, string> Files(int count, string content) =>
        Enumerable.Range(0, count).ToDictionary(number => $"android/ui/{number}.ab", number => content + number);

    [Fact]
    public void All_that_changed_arrives_before_anything_is_replaced()
    {
        Describe("program", day: 0, Files(25, "old"));
        Describe("server", day: 1, new(Files(25, "new")) { ["android/scene/arena.ab"] = "walls" });
        Launch();
        Assert.Equal(
            [
                UpdateState.CheckVersionOK,
                UpdateState.Check,
                UpdateState.Prepare,
                UpdateState.Downloading,
                UpdateState.CheckFileSum,
                UpdateState.Completed,
            ],
            states
        );
        Assert.Equal("new24", Read("android/ui/24.ab"));
        Assert.Equal("walls", Read("android/scene/arena.ab"));
        foreach (string list in (string[])["version.xml", "filelist.txt", "android/scene/scene.txt"])
            Assert.Equal(File.ReadAllText(Path.Combine(Home, "server", list)), Read(list));
        Assert.Equal(["filelist.txt", "version.xml"], Directory.GetFiles(Fetched).Select(Path.GetFileName).Order());
        Assert.Equal([Path.Combine(Fetched, "android")], Directory.GetDirectories(Fetched));
        Assert.Equal(
            (26, ResourceUpdater.totalAssetSize),
            (ResourceUpdater.totalAssetCount, ResourceUpdater.completedAssetSize)
        );
    }
}
