namespace KvPackSystem;

/// <summary>
/// Scrambles configuration files, so that they can't be read at a glance. That is no protection: it is easily undone.
/// The packer includes this file as well.
/// </summary>
public static class ConfigScrambling
{
    private const byte EncryKey = 0x5D;

    /// <summary>Scrambles bytes, or brings scrambled ones back.</summary>
    public static byte[] Apply(byte[] bytes) => Array.ConvertAll(bytes, static value => (byte)(value ^ EncryKey));
}
