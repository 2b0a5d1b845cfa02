/*
 * Brings the engine's textures to the GPU, either from an encoded PNG or from raw pixels, and
 * turns the rows over, since OpenGL starts at the bottom. Upload runs when the version differs,
 * Bind before each use; both work on the active texture unit. Encoded pictures draw on a memory
 * budget shared by all textures, and one that is refused or broken becomes a single pink pixel.
 */
using Engine;
using Raylib_cs;
using Silk.NET.OpenGL;
using PixelFormat = Silk.NET.OpenGL.PixelFormat;

namespace Desktop;

/// <summary>A texture on the GPU, its first row at the bottom.</summary>
internal class GpuTexture : GpuResource
{
    /// <summary>
    /// Shared by all textures and grown to the largest upload so far. Its contents last only until
    /// the next TurnRows call, so they must be handed to OpenGL at once.
    /// </summary>
    private static byte[] turnedRows = [];

    /// <summary>The memory that pictures of files may still take, in bytes: small files can hold large pictures.</summary>
    private static long room = 1L << 30;

    /// <summary>
    /// The bytes this texture has taken out of room; Free gives them back.
    /// </summary>
    private long taken;

    /// <summary>
    /// No real setting has the value -1, so the first Bind sees a difference and sets both. This
    /// matters because OpenGL's default filter expects mipmaps, and a texture without them would be
    /// incomplete.
    /// </summary>
    private TextureFilter filter = (TextureFilter)(-1);
    private TextureWrap wrap = (TextureWrap)(-1);

    public uint Id { get; protected set; }

    public void Upload(GL gl, Texture texture)
    {
        // Set before the upload, so a picture that fails is reported once and not tried again
        // until its version changes.
        Version = texture.Version;
        bool isNew = Id == 0;
        if (isNew)
            Id = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, Id);
        if (texture.Encoded != null)
            UploadEncoded(gl, texture);
        else if (texture.Pixels != null)
            UploadPixels(gl, texture, texture.Pixels, isNew);
        if (texture.HasMipmaps)
            gl.GenerateMipmap(TextureTarget.Texture2D);
    }

    /// <summary>Binds the texture to the active unit, and applies its current filter and wrap mode.</summary>
    public void Bind(GL gl, Texture texture)
    {
        gl.BindTexture(TextureTarget.Texture2D, Id);
        // OpenGL keeps these settings with the texture, so they are sent only when they change.
        if (filter != texture.Filter)
        {
            filter = texture.Filter;
            (TextureMinFilter small, TextureMagFilter large) =
                filter == TextureFilter.Point ? (TextureMinFilter.Nearest, TextureMagFilter.Nearest)
                : texture.HasMipmaps ? (TextureMinFilter.LinearMipmapLinear, TextureMagFilter.Linear)
                : (TextureMinFilter.Linear, TextureMagFilter.Linear);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)small);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)large);
        }
        if (wrap != texture.Wrap)
        {
            wrap = texture.Wrap;
            int mode = (int)(wrap == TextureWrap.Repeat ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, mode);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, mode);
        }
    }

    public override void Free(GL gl)
    {
        gl.DeleteTexture(Id);
        room += taken;
        taken = 0;
        (filter, wrap) = ((TextureFilter)(-1), (TextureWrap)(-1)); // Forces the first <see cref="Bind"/> to set both.
    }

    private unsafe void UploadEncoded(GL gl, Texture texture)
    {
        // Comes before decoding, so that a refused picture never takes up its full size in memory.
        if (!TryTakeRoom(texture))
        {
            Refuse(gl, $"Texture {texture.Name} isn't shown: there are too many large pictures");
            return;
        }
        Image image = Raylib.LoadImageFromMemory(".png", texture.Encoded);
        if (image.Data == null)
        {
            Refuse(gl, $"Texture {texture.Name} can't be read: it is no PNG picture, or a broken one");
            return;
        }
        // Guarantees four bytes per pixel, on which the length of the span below relies.
        Raylib.ImageFormat(ref image, Raylib_cs.PixelFormat.UncompressedR8G8B8A8);
        Raylib.ImageFlipVertical(ref image);
        Upload(gl, image.Width, image.Height, new(image.Data, image.Width * image.Height * 4));
        Raylib.UnloadImage(image);
    }

    /// <summary>A picture gets an eighth of the room at most, so that small ones still find some after many large ones.</summary>
    private bool TryTakeRoom(Texture texture)
    {
        // The L makes the product a long, as large sizes would overflow an int.
        long size = 4L * texture.Width * texture.Height;
        // With all the room free, the limit is 128 MiB: 4096 by 8192 pixels just fit, 8192 by 8192
        // don't. What this texture already holds counts as free, since the new picture replaces
        // it.
        if (size > (room + taken) / 8)
            return false;
        room += taken - size;
        taken = size;
        return true;
    }

    private static void Refuse(GL gl, string error)
    {
        Log.Error(error);
        Upload(gl, 1, 1, [255, 0, 153, 255]);
    }

    /// <summary>Uploads the pixels: all of them for a new texture, otherwise only the changed rows.</summary>
    private static void UploadPixels(GL gl, Texture texture, byte[] pixels, bool isNew)
    {
        (int first, int end) = isNew ? (0, texture.Height) : texture.ChangedRows;
        texture.ForgetChangedRows();
        int rowSize = texture.Width * 4;
        ReadOnlySpan<byte> rows = TurnRows(pixels.AsSpan(first * rowSize, (end - first) * rowSize), rowSize);
        if (isNew)
            Upload(gl, texture.Width, texture.Height, rows);
        else
            gl.TexSubImage2D(
                TextureTarget.Texture2D,
                0,
                0,
                texture.Height - end,
                (uint)texture.Width,
                (uint)(end - first),
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                rows
            );
    }

    private static void Upload(GL gl, int width, int height, ReadOnlySpan<byte> pixels) =>
        gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            InternalFormat.Rgba8,
            (uint)width,
            (uint)height,
            0,
            PixelFormat.Rgba,
            PixelType.UnsignedByte,
            pixels
        );

    private static ReadOnlySpan<byte> TurnRows(ReadOnlySpan<byte> pixels, int rowSize)
    {
        if (turnedRows.Length < pixels.Length)
            turnedRows = new byte[pixels.Length];
        // With three rows of 8 bytes, the row at 0 goes to 16, the one at 8 stays and the one at
        // 16 goes to 0.
        for (int from = 0; from < pixels.Length; from += rowSize)
            pixels.Slice(from, rowSize).CopyTo(turnedRows.AsSpan(pixels.Length - rowSize - from));
        // The buffer may be longer than this upload, so only the part just filled is returned.
        return turnedRows.AsSpan(0, pixels.Length);
    }
}
