/*
 * Encodes four-byte pixels as PNG into memory owned by the window library, then writes that block
 * to disk with .NET, so a failed write surfaces as an ordinary exception.
 */
using Raylib_cs;

namespace Desktop;

internal static class Png
{
    /// <summary>Writes pixels of four bytes each, from the top row down.</summary>
    public static unsafe void Write(string path, byte[] pixels, int width, int height)
    {
        // The library gets a bare pointer, so pixels must hold width * height * 4 bytes: 24 for a
        // 3 x 2 picture.
        fixed (byte* start = pixels)
        {
            var image = new Image
            {
                Data = start,
                Width = width,
                Height = height,
                Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            };
            int size = 0;
            using var type = new AnsiBuffer(".png");
            sbyte* file = (sbyte*)Raylib.ExportImageToMemory(image, type.AsPointer(), &size);
            if (file == null)
                throw new IOException($"Can't make a picture of {width} x {height} pixels");
            try
            {
                File.WriteAllBytes(path, new ReadOnlySpan<byte>(file, size));
            }
            finally
            {
                // The library allocated this block, so the library must free it, even when the
                // write throws.
                Raylib.MemFree(file);
            }
        }
    }
}
