using System.Buffers.Binary;
using Raylib_cs;

namespace Desktop;

/// <summary>Shows the program's icon beside the window's title and in the task bar.</summary>
internal static class WindowIcon
{
    /// <summary>Where an icon file has the length and the place of its first picture, which is the largest one.</summary>
    private const int FirstLength = 14;

    public static void Show()
    {
        using Stream icon = typeof(WindowIcon).Assembly.GetManifestResourceStream("Icon")!;
        byte[] file = new byte[icon.Length];
        icon.ReadExactly(file);
        int length = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(FirstLength));
        int start = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(FirstLength + sizeof(int)));
        Image picture = Raylib.LoadImageFromMemory(".png", file[start..(start + length)]);
        Raylib.SetWindowIcon(picture);
        Raylib.UnloadImage(picture);
    }
}
