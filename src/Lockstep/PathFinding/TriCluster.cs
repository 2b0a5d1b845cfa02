using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>Groups neighbouring triangles: most lines pass whole groups, which then need no single tests.</summary>
internal class TriCluster
{
    private const int Few = 16;

    private readonly TriRef[] tris;
    private readonly LVector2 min;
    private readonly LVector2 max;
    private readonly TriCluster? first;
    private readonly TriCluster? second;

    /// <summary>Builds a cluster from triangles, which are reordered.</summary>
    public TriCluster(TriRef[] tris)
    {
        this.tris = tris;
        min = max = tris[0].a;
        foreach (TriRef tri in tris)
        {
            min = LVector2.Min(min, LVector2.Min(tri.a, LVector2.Min(tri.b, tri.c)));
            max = LVector2.Max(max, LVector2.Max(tri.a, LVector2.Max(tri.b, tri.c)));
        }
        if (tris.Length <= Few)
            return;
        LVector2 size = max - min;
        Array.Sort(
            tris,
            size.x > size.y ? static (p, q) => p.a._x.CompareTo(q.a._x) : static (p, q) => p.a._y.CompareTo(q.a._y)
        );
        first = new(tris[..(tris.Length / 2)]);
        second = new(tris[(tris.Length / 2)..]);
    }

    /// <summary>Adds up how many triangles lie on each side of a line and how many are cut.</summary>
    public void Count(SplitPlane plane, Span<int> counts)
    {
        LVector2 dir = plane.dir;
        var leftmost = new LVector2(dir.y > 0 ? min.x : max.x, dir.x > 0 ? max.y : min.y);
        if (plane.SideOf(min + max - leftmost) >= 0)
        {
            counts[(int)ESplitType.Left] += tris.Length;
        }
        else if (plane.SideOf(leftmost) < 0)
        {
            counts[(int)ESplitType.Right] += tris.Length;
        }
        else if (first != null)
        {
            first.Count(plane, counts);
            second!.Count(plane, counts);
        }
        else
        {
            foreach (TriRef tri in tris)
                counts[(int)SplitPlane.GetSplitResult(plane, tri)]++;
        }
    }
}
