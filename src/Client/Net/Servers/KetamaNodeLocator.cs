using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace KetamaHash.Utils;

/// <summary>
/// A consistent hash ring of the published Ketama kind: each server has many points on it, and a key belongs to the
/// next point. So adding or removing a server moves few keys.
/// </summary>
public sealed class KetamaNodeLocator
{
    private const int PointsPerDigest = 4;

    private readonly SortedList<uint, string> ketamaNodes = [];

    public KetamaNodeLocator(IEnumerable<string> nodes, int nodeCopies)
    {
        foreach (string node in nodes)
        {
            for (int i = 0; i < nodeCopies / PointsPerDigest; i++)
            {
                byte[] digest = HashAlgorithm.computeMd5($"{node}{i}");
                for (int n = 0; n < PointsPerDigest; n++)
                    ketamaNodes[HashAlgorithm.hash(digest, n)] = node;
            }
        }
        if (ketamaNodes.Count == 0)
            throw new ArgumentException("There is no server to choose");
    }

    public string GetPrimary(string key) => GetNodeForKey(HashAlgorithm.hash(HashAlgorithm.computeMd5(key), 0));

    /// <summary>The server of the first point at or after the hash; past the last point it is the first one.</summary>
    public string GetNodeForKey(uint hash)
    {
        int low = 0;
        int high = ketamaNodes.Count;
        while (low < high)
        {
            int middle = (low + high) / 2;
            if (ketamaNodes.GetKeyAtIndex(middle) < hash)
                low = middle + 1;
            else
                high = middle;
        }
        return ketamaNodes.GetValueAtIndex(low % ketamaNodes.Count);
    }
}

/// <summary>The numbers by which servers and players are placed on the ring.</summary>
public static class HashAlgorithm
{
    public static byte[] computeMd5(string text) => MD5.HashData(Encoding.UTF8.GetBytes(text));

    public static uint hash(byte[] digest, int n) => BinaryPrimitives.ReadUInt32LittleEndian(digest.AsSpan(4 * n));
}
