namespace KvPackSystem;

/// <summary>
/// Keeps configuration files from being read at a glance. It protects nothing: anybody can undo it. The packer applies the
/// same, so both share this file.
/// </summary>
public static class ConfigScrambling
{
    private const byte EncryKey = 0x5D;

    /// <summary>Scrambles bytes, or brings scrambled ones back.</summary>
    public static byte[] Apply(byte[] bytes) => Array.ConvertAll(bytes, static value => (byte)(value ^ EncryKey));
}
