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

    /// <summary>The grid that it lies in, if any, and where.</summary>
    internal HierachyGrid? Grid { get; set; }
    internal Cell Cell { get; set; }

    // Its neighbours in the same bucket of the grid.
    internal CObject? Next { get; set; }
    internal CObject? Previous { get; set; }
}
