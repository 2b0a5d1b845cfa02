/*
 * Checks FilePathUtil on real files in a temporary folder and on bare path strings. Add creates
 * the files and All lists them in a form that is the same on each platform, so a test can compare
 * whole folders before and after an operation. xUnit makes an instance for each test case, so each
 * has its own folder, which Dispose deletes.
 */
using Engine;

public sealed class FilePathUtilTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("files").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Creates missing parent folders as well. The content is four bytes long, which the length
    /// check below relies on.
    /// </summary>
    private string Add(string path)
    {
        string file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, "text");
        return file;
    }

    /// <summary>
    /// Relative paths with forward slashes in ordinal order, since the order in which a file system
    /// lists its entries isn't fixed.
    /// </summary>
    private string[] All(string below) =>
        [
            .. FilePathUtil
                .GetFileList(Path.Combine(folder, below), null, null)
                .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'))
                .Order(StringComparer.Ordinal),
        ];

    [Fact]
    public void Folders_are_copied_searched_and_cleared()
    {
        foreach (
            string file in (string[])
                ["a/keep.txt", "a/drop.txt", "a/photo.jpg", "a/b/keep.txt", "a/b/x.meta", "a/skip/y.txt"]
        )
            Add(file);
        // The folder skip is left out at the copy, and x.meta is absent from the list of the
        // result too.
        FilePathUtil.CopyDirectory(Path.Combine(folder, "a"), Path.Combine(folder, "c"), ["skip"], false);
        Assert.Equal(["c/b/keep.txt", "c/drop.txt", "c/keep.txt", "c/photo.jpg"], All("c"));
        // The patterns spare only entries directly in the folder: a/b/keep.txt goes together with
        // a/b.
        FilePathUtil.ClearDirectory(Path.Combine(folder, "a"), ["keep.txt", "photo.*"]);
        Assert.Equal(["a/keep.txt", "a/photo.jpg"], All("a"));

        // A read-only file mustn't stop the deletion.
        File.SetAttributes(Path.Combine(folder, "c/keep.txt"), FileAttributes.ReadOnly);
        FilePathUtil.DeleteDirectory(Path.Combine(folder, "c"));
        Assert.Empty(All("c"));
        Assert.False(FilePathUtil.CopyFile(Path.Combine(folder, "gone"), Path.Combine(folder, "d"), true));
        Assert.Equal(
            ("", 4L),
            (FilePathUtil.GetFileMD5("gone"), FilePathUtil.GetFileLen(Path.Combine(folder, "a/keep.txt")))
        );
    }

    /// <summary>
    /// {0} stands for the folder itself. What counts is where the path ends up: a/../b.txt stays
    /// inside, ../b.txt leaves. Backslashes separate too, and the folder alone isn't inside itself.
    /// </summary>
    [Theory]
    [InlineData("a/b.txt", true)]
    [InlineData("a/../b.txt", true)]
    [InlineData("{0}/b.txt", true)]
    [InlineData("../b.txt", false)]
    [InlineData(@"a\..\..\b.txt", false)]
    [InlineData("{0}", false)]
    [InlineData("/{0}/b.txt", false)] // Begins like the path of a network share, which mustn't even be resolved.
    [InlineData(@"\{0}/b.txt", false)]
    public void Untrusted_names_stay_inside_their_folder(string name, bool isInside) =>
        Assert.Equal(isInside, FilePathUtil.FindInside(folder, string.Format(name, folder)) != null);

    [Fact]
    public void Paths_lead_from_one_place_to_another()
    {
        // The first path counts as a folder: one step up from b to a, then down to c\d.txt.
        // Between two drives there is no such way, so that throws.
        Assert.Equal(@"..\c\d.txt", FilePathUtil.RelativePath(@"C:\a\b", @"C:\a\c\d.txt"));
        Assert.Throws<ArgumentException>(() => FilePathUtil.RelativePath(@"C:\a", @"D:\a"));
    }

    /// <summary>
    /// The result ends with a slash and has a space as %20 and # as %23. The %41 in the shared part
    /// must not be read as an A.
    /// </summary>
    [Theory]
    [InlineData("/a/b", "/a/c", "../c/")]
    [InlineData("/a/b/", "/a/b/d/", "d/")]
    [InlineData("/", "/a", "a/")]
    [InlineData("/a/%41", "/a/%41/b c#", "b%20c%23/")]
    public void A_relative_path_is_escaped_as_in_an_address(string parent, string path, string expected) =>
        Assert.Equal(expected, FilePathUtil.GetRelatviePath(Path.GetFullPath(parent), Path.GetFullPath(path)));
}
