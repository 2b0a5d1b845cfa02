using Engine;

namespace Art;

/// <summary>Hair on heroes' heads. Directions are given as on a <see cref="Skull"/>: degrees to the right and up from the nose.</summary>
public static class Hairdo
{
    private static readonly Skull Skull = Hero.Skull;

    /// <summary>
    /// Thick hair that falls from the crown all around the head, in strands with a tip each. Where two of them part, skin shows
    /// up to the given height above the higher tip.
    /// </summary>
    public static Solid Falling(
        (float Right, float Up) crown,
        float parting,
        params (float Right, float Up, float Lift)[] tips
    )
    {
        const int Rows = 5;
        Vector3 top = Way(crown.Right, crown.Up);
        return Solid
            .Grid(
                Rows,
                tips.Length * 2,
                (row, column) =>
                {
                    (float right, float up, float lift) = tips[column / 2 % tips.Length];
                    bool isParting = column % 2 == 1;
                    if (isParting)
                    {
                        (float nextRight, float nextUp, float nextLift) = tips[(column / 2 + 1) % tips.Length];
                        right += Mathf.Repeat(nextRight - right, 360f) / 2f;
                        up = MathF.Max(up, nextUp) + parting;
                        lift = MathF.Min(lift, nextLift) * 0.7f;
                    }
                    // The lowest row bends inwards to the skin, so that the inside of the hair isn't visible.
                    if (row == 0)
                        return Skull.At(right, up + 5f, -0.01f);
                    float t = (row - 1f) / (Rows - 1f);
                    float thick = Mathf.Lerp(lift, 0.05f, t) + Mathf.Sin(t * MathF.PI) * (isParting ? 0.005f : 0.025f);
                    Vector3 way = Vector3.Lerp(Way(right, up), top, t).Normalized;
                    return Skull.At(
                        Mathf.Atan2(way.x, way.z) * Mathf.Rad2Deg,
                        Mathf.Asin(Math.Clamp(way.y, -1f, 1f)) * Mathf.Rad2Deg,
                        thick
                    );
                }
            )
            .Flip();
    }

    /// <summary>Single locks, each from where it grows to where it points, with its tip's lift off the head and its width.</summary>
    public static Solid Locks(
        float arch,
        params (float Right, float Up, float ToRight, float ToUp, float Lift, float Width)[] locks
    )
    {
        var hair = new Solid();
        foreach ((float right, float up, float toRight, float toUp, float lift, float width) in locks)
        {
            Vector3 root = Skull.At(right, up, 0.02f);
            Vector3 tip = Skull.At(toRight, toUp, lift);
            Vector3 middle = (root + tip) / 2f;
            hair.Add(Lock(root, middle + (middle - Skull.Center).Normalized * (arch + lift * 0.35f), tip, width));
        }
        return hair;
    }

    /// <summary>From its root over a middle to its tip: broad and flat, with a ridge along its back.</summary>
    private static Solid Lock(Vector3 root, Vector3 middle, Vector3 tip, float width)
    {
        const int Rows = 3;
        Vector3 bend = middle * 2f - (root + tip) / 2f;
        return Solid.Grid(
            Rows,
            4,
            (row, side) =>
            {
                float t = (float)row / Rows;
                Vector3 along = Vector3.Lerp(bend - root, tip - bend, t).Normalized;
                Vector3 spot = Vector3.Lerp(Vector3.Lerp(root, bend, t), Vector3.Lerp(bend, tip, t), t);
                Vector3 back = spot - Skull.Center;
                back = (back - along * Vector3.Dot(back, along)).Normalized;
                Vector3 across = Vector3.Cross(back, along);
                float wide = width * Mathf.Pow(1f - t, 0.7f) * (row == 0 ? 0.85f : 1f);
                return (side % 4) switch
                {
                    0 => spot + back * (wide * 0.55f),
                    1 => spot + across * wide,
                    2 => spot - back * (wide * 0.3f),
                    _ => spot - across * wide,
                };
            }
        );
    }

    private static Vector3 Way(float right, float up)
    {
        (float side, float front) = Mathf.SinCos(right * Mathf.Deg2Rad);
        (float high, float level) = Mathf.SinCos(up * Mathf.Deg2Rad);
        return new(side * level, high, front * level);
    }
}
