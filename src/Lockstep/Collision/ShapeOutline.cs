using Engine;
using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>Draws the outline of a shape as a single line, for debugging.</summary>
public static class ShapeOutline
{
    private const int RingPieces = 24;

    // Along all edges and back over some; the bits of a corner are its sides on x, y and z. Each corner comes twice, as
    // the end of one edge and the beginning of the next, which keeps the line broad there.
    private static readonly int[] BoxPath =
    [
        .. new[] { 0, 1, 3, 2, 0, 4, 5, 1, 5, 7, 3, 7, 6, 2, 6, 4 }.SelectMany(corner => new[] { corner, corner }),
    ];

    /// <summary>Points of a unit sphere, each with the end of the capsule that it belongs to.</summary>
    private static readonly (Vector3 Point, float End)[] RoundPath = DrawRound();

    /// <summary>The points of the outline; none for shapes that can't be part of a body.</summary>
    public static Vector3[] Of(BaseShape shape) =>
        shape switch
        {
            Sphere ball => Round(ball.c, LVector3.zero, ball.r),
            Capsule capsule => Round(capsule.c, capsule.hDir, capsule.r),
            AABB box => Box(box.c, LAxis3D.identity, box.r),
            OBB box => Box(box.c, box.u, box.e),
            _ => [],
        };

    private static Vector3[] Box(LVector3 c, LAxis3D u, LVector3 e)
    {
        Vector3 x = (u.x * e.x).ToVector3();
        Vector3 y = (u.y * e.y).ToVector3();
        Vector3 z = (u.z * e.z).ToVector3();
        Vector3 middle = c.ToVector3();
        return
        [
            .. BoxPath.Select(corner => middle + x * Side(corner & 1) + y * Side(corner & 2) + z * Side(corner & 4)),
        ];

        static float Side(int bit) => bit == 0 ? -1f : 1f;
    }

    private static Vector3[] Round(LVector3 c, LVector3 half, LFloat r)
    {
        Vector3 middle = c.ToVector3();
        Vector3 end = half.ToVector3();
        Quaternion turn = Quaternion.FromTo(Vector3.Up, end == Vector3.Zero ? Vector3.Up : end);
        return [.. RoundPath.Select(step => middle + end * step.End + turn * step.Point * r.ToFloat())];
    }

    /// <summary>A ring around each end and two rings lengthwise, as one continuous line.</summary>
    private static (Vector3 Point, float End)[] DrawRound()
    {
        (Vector3 x, Vector3 y, Vector3 z) = (Vector3.Right, Vector3.Up, Vector3.Forward);
        const int half = RingPieces / 2;
        return
        [
            .. Arc(x, z, 0, RingPieces, 1f),
            .. Arc(x, y, 0, half, 1f),
            .. Arc(x, y, half, RingPieces, -1f),
            .. Arc(x, z, 0, half / 2, 1f),
            .. Arc(z, y, 0, half, 1f),
            .. Arc(z, y, half, RingPieces, -1f),
            .. Arc(z, x, 0, RingPieces, -1f),
            .. Arc(z, y, 0, 0, 1f),
        ];
    }

    private static IEnumerable<(Vector3 Point, float End)> Arc(
        Vector3 from,
        Vector3 over,
        int first,
        int last,
        float end
    )
    {
        for (int i = first; i <= last; i++)
        {
            (float sin, float cos) = Mathf.SinCos(i * 2f * Mathf.Pi / RingPieces);
            yield return (from * cos + over * sin, end);
        }
    }
}
