/// <summary>A page of the documentation that a test writes.</summary>
internal static class WrittenPage
{
    /// <summary>Fails if the page has another text, after writing it anew.</summary>
    public static void Check(string path, string text)
    {
        string file = Sources.PathOf(path);
        bool isCurrent = File.Exists(file) && File.ReadAllText(file) == text;
        if (!isCurrent)
            File.WriteAllText(file, text);
        Assert.True(isCurrent, $"{path} was older than the code. It is new now: read it and run the test again.");
    }
}
