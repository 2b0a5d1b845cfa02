using Engine;
using KvPackSystem;

// Screenshots, and textures that cameras render to.
public static partial class UILuaHelper
{
    internal const string PhotoName = "ScreenShot";

    /// <summary>Creates a texture for a camera's picture; <see cref="ReleaseRenderTexture"/> takes it back.</summary>
    /// <param name="antiAliasing">Samples per pixel.</param>
    public static RenderTarget CreateRenderTexture(int width, int height, int antiAliasing) =>
        World.Current.Graphics.TakeTemporary(width, height, samples: Math.Max(antiAliasing, 1));

    public static void ReleaseRenderTexture(RenderTarget? target) => World.Current.Graphics.ReleaseTemporary(target);

    /// <summary>A screenshot of the given width, with the camera's aspect ratio.</summary>
    public static byte[]? BuildScreenShotImageBytes(Camera? camera, int imgWidth, string? encodeType, bool saveToFile)
    {
        if (!camera.IsAlive())
            return null;
        Rect picture = camera.PixelRect;
        int imgHeight = (int)((long)imgWidth * (int)picture.height / Math.Max((int)picture.width, 1));
        return BuildScreenShotImageBytes(camera, imgWidth, Math.Max(imgHeight, 1), encodeType, saveToFile);
    }

    /// <param name="encodeType">"jpg", "tga" or "exr"; anything else gives PNG.</param>
    /// <param name="saveToFile">Also saves it as ScreenShot.jpg, whatever its format.</param>
    public static byte[]? BuildScreenShotImageBytes(
        Camera? camera,
        int imgWidth,
        int imgHeight,
        string? encodeType,
        bool saveToFile
    )
    {
        if (!camera.IsAlive())
            return null;
        byte[] image = Encode(Capture(camera, imgWidth, imgHeight), imgWidth, imgHeight, encodeType);
        if (saveToFile)
            SaveScreenShot(image, encodeType: null);
        return image;
    }

    /// <summary>Saves a screenshot as a file, replacing the last one.</summary>
    /// <param name="encodeType">
    /// The format and the file's extension: "png", "jpg", "tga" or "exr". In capital letters it is the extension only, and
    /// the format is PNG. Anything else saves PNG as ScreenShot.jpg.
    /// </param>
    public static string? BuildScreenShotImagePath(Camera? camera, int imgWidth, string? encodeType) =>
        BuildScreenShotImageBytes(camera, imgWidth, encodeType, saveToFile: false) is { } image
            ? SaveScreenShot(image, encodeType)
            : null;

    /// <summary>Renders the camera's view to the whole picture, whatever its usual viewport.</summary>
    private static byte[] Capture(Camera camera, int width, int height)
    {
        Graphics graphics = camera.World.Graphics;
        (RenderTarget? usualTarget, Rect usualViewport) = (camera.Target, camera.Viewport);
        RenderTarget target = graphics.TakeTemporary(width, height);
        try
        {
            (camera.Target, camera.Viewport) = (target, new(0f, 0f, 1f, 1f));
            camera.Render();
            byte[] pixels = graphics.ReadPixels(target);
            for (int alpha = 3; alpha < pixels.Length; alpha += 4)
                pixels[alpha] = byte.MaxValue;
            return pixels;
        }
        finally
        {
            (camera.Target, camera.Viewport) = (usualTarget, usualViewport);
            graphics.ReleaseTemporary(target);
        }
    }

    private static byte[] Encode(byte[] pixels, int width, int height, string? encodeType) =>
        encodeType switch
        {
            "jpg" => ImageFile.Jpeg(pixels, width, height),
            "tga" => ImageFile.Tga(pixels, width, height),
            "exr" => ImageFile.Exr(pixels, width, height),
            _ => ImageFile.Png(pixels, width, height),
        };

    private static string SaveScreenShot(byte[] image, string? encodeType)
    {
        string folder = World.Current.Paths.PersistentData;
        string extension = encodeType?.ToLowerInvariant() is "png" or "jpg" or "tga" or "exr" ? encodeType : "jpg";
        string path = Path.Combine(folder, $"{PhotoName}.{extension}");
        FilePathUtil.CheckFolder(folder);
        WholeFile.Write(path, image);
        Log.Info($"New screenshot: {path}, size : {image.Length} bytes");
        return path;
    }
}
