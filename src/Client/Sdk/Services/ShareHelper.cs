using Engine;
using Lua;

/// <summary>Lets the player share something: scripts set its parts, then call <see cref="StartShare"/>.</summary>
public static class ShareHelper
{
    private const string PictureName = "Image.png";

    private static ShareRequest? request;
    private static FunctionHandle? callback;

    static ShareHelper() => World.Changed += static () => (request, callback) = (null, null);

    /// <summary>What the player is about to share.</summary>
    public static ShareRequest ShareInstance => request ??= new();

    /// <summary>Starts a new, empty request.</summary>
    /// <param name="shareCb">Called with the name of the result, and with the target that the player chose.</param>
    public static ShareRequest InitShare(FunctionHandle? shareCb)
    {
        request = null;
        SetShareCallBack(shareCb);
        return ShareInstance;
    }

    public static void SetShareCallBack(FunctionHandle? shareCb) => callback = shareCb;

    public static void AddTextureToShare(Texture texture)
    {
        World world = World.Current;
        byte[] picture =
            texture.Encoded
            ?? ImageFile.Png(
                texture is RenderTarget target ? world.Graphics.ReadPixels(target) : texture.Pixels,
                texture.Width,
                texture.Height
            );
        string path = Path.Combine(world.Paths.PersistentData, PictureName);
        Directory.CreateDirectory(world.Paths.PersistentData);
        WholeFile.Write(path, picture);
        AddFileToShare(path, "image/png");
    }

    public static void AddFileToShare(string filePath, string? mime = null) =>
        ShareInstance.Files.Add((filePath, mime ?? ""));

    public static void SetText(string text) => ShareInstance.Text = text;

    public static void SetUrl(string url) => ShareInstance.Url = url;

    public static void SetTitle(string title) => ShareInstance.Title = title;

    public static void StartShare()
    {
        (ShareRequest shared, FunctionHandle? told) = (ShareInstance, callback);
        (request, callback) = (null, null);
        World.Current.ShareSheet.Share(shared, (result, target) => ScriptHelp.Tell(told, $"{result}", target));
    }
}
