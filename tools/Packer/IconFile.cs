/*
 * Writes a Windows .ico file: a header, one directory entry per size, then the PNG pictures in the
 * same order, all put together in memory before anything goes to the path.
 */
using Art;
using Engine;

/// <summary>The program's icon, in the sizes in which Windows shows it. It begins with the largest one.</summary>
public static class IconFile
{
    private const int HeaderLength = 6;
    private const int EntryLength = 16;
    private const short Icon = 1;
    private const short BitsPerPixel = 32;

    private static readonly int[] sizes = [256, 64, 48, 32, 24, 16];

    public static void Write(string path)
    {
        byte[][] pictures = [.. sizes.Select(static size => Portraits.Icon(size).ToPng())];
        var content = new MemoryStream();
        var file = new BinaryWriter(content);
        file.Write((short)0);
        file.Write(Icon);
        file.Write((short)sizes.Length);
        // Where the first picture begins, behind the header and all entries: 6 + 16 * 6 = 102.
        // Each entry moves it on by its picture's length, so the entries and pictures must keep
        // one order.
        int place = HeaderLength + EntryLength * sizes.Length;
        foreach ((int size, byte[] picture) in sizes.Zip(pictures))
        {
            file.Write((byte)size); // 0 means 256.
            file.Write((byte)size);
            file.Write((short)0);
            file.Write((short)1);
            file.Write(BitsPerPixel);
            file.Write(picture.Length);
            file.Write(place);
            place += picture.Length;
        }
        foreach (byte[] picture in pictures)
            file.Write(picture);
        WholeFile.Write(path, content.ToArray());
    }
}
