using Engine;

/// <summary>Fetches small files without holding up the game.</summary>
public static class WebRequestFile
{
    /// <summary>The text of a local file; null, with a word in the log, for one that can't be read.</summary>
    public static async Task<string?> WebRequestGet(string url)
    {
        var uri = new Uri(Path.GetFullPath(url));
        try
        {
            return await File.ReadAllTextAsync(uri.LocalPath);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{exception.Message}\nURL:'{url}'\nUri:'{uri}'");
            return null;
        }
    }
}
