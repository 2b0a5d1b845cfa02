namespace Lockstep.PathFinding;

/// <summary>Chooses the triangle side whose line splits the triangles best: evenly, and cutting few of them.</summary>
internal static class SplitChoice
{
    /// <summary>The first of the best lines; none if all triangles lie on one side of each.</summary>
    public static SplitPlane? PickSplittingPlane(List<TriRef> tris)
    {
        var cluster = new TriCluster([.. tris]);
        SplitPlane? best = null;
        int bestScore = int.MinValue;
        int perfectScore = Score(tris.Count / 2, tris.Count - tris.Count / 2, cut: 0);
        foreach (TriRef tri in tris)
        {
            foreach (
                SplitPlane plane in (ReadOnlySpan<SplitPlane>)[new(tri.a, tri.b), new(tri.b, tri.c), new(tri.c, tri.a)]
            )
            {
                int score = Score(plane, cluster);
                if (score <= bestScore)
                    continue;
                bestScore = score;
                best = plane;
                if (score == perfectScore)
                    return best;
            }
        }
        return best;
    }

    private static int Score(SplitPlane plane, TriCluster tris)
    {
        Span<int> counts = stackalloc int[3];
        tris.Count(plane, counts);
        (int left, int right, int cut) = (counts[0], counts[1], counts[2]);
        if (cut == 0 && (left == 0 || right == 0))
            return int.MinValue;
        return Score(left, right, cut);
    }

    private static int Score(int left, int right, int cut) =>
        3 * System.Math.Min(left, right) - System.Math.Abs(left - right) - 2 * cut;
}
