/*
 * Checks that an assembly carries the SHA-256 checksums of its source files as a resource, and
 * that the digest over several assemblies depends on which they are but not on their order.
 */
using System.Security.Cryptography;
using Engine;

public class BuiltCodeTests
{
    [Fact]
    public void Each_assembly_notes_the_checksums_of_its_files()
    {
        using var notes = new StreamReader(typeof(BuiltCodeTests).Assembly.GetManifestResourceStream("CodeChecksums")!);
        // One source file serves as a sample. The hex digits may differ in case.
        string checksum = Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(Sources.PathOf("tests/Sources.cs"))));
        Assert.Contains(checksum, notes.ReadToEnd(), StringComparison.OrdinalIgnoreCase);
    }

    [Fact]
    public void Other_code_has_another_digest_whatever_the_order()
    {
        string digest = BuiltCode.MakeDigest([typeof(World).Assembly, typeof(BuiltCodeTests).Assembly]);
        Assert.Equal(digest, BuiltCode.MakeDigest([typeof(BuiltCodeTests).Assembly, typeof(World).Assembly]));
        Assert.NotEqual(digest, BuiltCode.MakeDigest([typeof(World).Assembly]));
    }
}
