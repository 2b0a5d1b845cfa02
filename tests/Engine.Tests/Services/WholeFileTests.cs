using Engine;

public sealed class WholeFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("whole").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void What_can_not_be_finished_leaves_no_trace()
    {
        string path = Path.Combine(folder, "photo.png");
        Directory.CreateDirectory(path); // A file can't replace a folder.
        Assert.ThrowsAny<SystemException>(() => WholeFile.Write(path, [1, 2, 3]));
        Assert.Equal([path], Directory.GetFileSystemEntries(folder));

        Directory.Delete(path);
        WholeFile.Write(path, [1]);
        WholeFile.Write(path, [2], former: path + ".former");
        Assert.Equal([1], File.ReadAllBytes(path + ".former"));
        Assert.Equal([2], File.ReadAllBytes(path));
    }
}
