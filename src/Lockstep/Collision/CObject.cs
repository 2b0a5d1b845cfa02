using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>A circle in a <see cref="HierachyGrid"/>. Its owner moves it and tells the grid.</summary>
public class CObject
{
    private const int LayerCount = 32;

    private static int lastId;

    public LVector3 pos;
    public LFloat radius;

    /// <param name="layerMaskIdx">From 0 to 31.</param>
    public CObject(byte layerMaskIdx)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(layerMaskIdx, LayerCount);
        this.layerMaskIdx = layerMaskIdx;
        lastId = lastId % int.MaxValue + 1;
        ID = lastId;
    }

    public int ID { get; }

    public byte layerMaskIdx { get; }

    /// <summary>The bit after that of the index; the last index has the first bit.</summary>
    public uint LayerMask => 1u << ((layerMaskIdx + 1) % LayerCount);

    public override int GetHashCode() => ID;

    // Where it lies in its grid.
    public Cell cellPos { get; internal set; }
    public int level => cellPos.z;
    public int bucket { get; internal set; }

    internal HierachyGrid? Grid { get; set; }

    // Its neighbours in the same bucket of the grid.
    internal CObject? Next { get; set; }
    internal CObject? Previous { get; set; }
}
