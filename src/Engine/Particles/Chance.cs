namespace Engine;

/// <summary>Random numbers for visual effects. The simulation has its own generator.</summary>
internal struct Chance(int seed)
{
    // The multiplication spreads neighbouring seeds; xorshift needs a state other than 0.
    private uint state = (uint)seed * 2654435769 | 1;

    public readonly bool HasSeed => state != 0;

    /// <summary>A number from 0 up to, not including, 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (state >> 8) * (1f / (1 << 24));
    }

    /// <summary>Anywhere inside the ball of radius 1.</summary>
    public Vector3 InBall()
    {
        while (true)
        {
            var point = new Vector3(Next() * 2f - 1f, Next() * 2f - 1f, Next() * 2f - 1f);
            if (point.SqrMagnitude <= 1f)
                return point;
        }
    }
}
