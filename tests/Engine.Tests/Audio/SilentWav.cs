/// <summary>
/// Builds a WAV file in memory from a header of 44 bytes and zeros after it; tests change header
/// fields at fixed offsets and write samples from byte 44 on, so the layout must stay as it is.
/// </summary>
public static class SilentWav
{
    /// <summary>A silent mono file of 8,000 samples of 16 bits a second.</summary>
    public static byte[] Make(float seconds)
    {
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        int size = (int)(seconds * 16000);
        writer.Write("RIFF"u8);
        writer.Write(36 + size);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(8000);
        writer.Write(16000);
        writer.Write((short)2);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(size);
        writer.Write(new byte[size]);
        return file.ToArray();
    }
}
