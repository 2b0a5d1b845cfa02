/*
 * Times the loading of a generated navigation mesh and the search for ways on it, once per cell
 * size. Describe writes the mesh as JSON, DoInit loads it into the static NavMeshManager, and Find
 * searches the mesh that was loaded last, so the load has to come before the searches.
 */
using Engine;
using Lockstep.Math;
using Lockstep.PathFinding;

/// <summary>
/// A navigation mesh of 10,000 triangles with holes. Goals: loading in less than 2 s, and a path across it in less than
/// 1 ms, without allocations.
/// </summary>
public class NavMeshBenchmark : IBenchmark
{
    /// <summary>
    /// Cells along each side. Of the 74 * 74 = 5476 cells, Describe leaves out 498 as holes; the
    /// other 4978 give two triangles each, 9956 in all.
    /// </summary>
    private const int Cells = 74;

    public void Run()
    {
        Log.Enabled = false;
        foreach (int size in (int[])[5000, 20000])
        {
            string text = Describe(size);
            Measure.Report(
                $"cells of {(LFloat)size / LFloat.Precision}: load",
                1,
                _ => NavMeshManager.DoInit(text),
                rounds: 3
            );
            int triangles = NavMeshManager.NavMesh!.GetGraph().GetNodes().Count;
            var end = LVector3.FromRaw(size * Cells, 0, size * Cells);
            Measure.Report(
                $"a way across {triangles} triangles",
                3,
                Times(() => Find(LVector3.zero, end)),
                rounds: 100
            );
            Measure.Report(
                "a way of ten cells",
                1000,
                Times(() => Find(end * LFloat.half, end * LFloat.FromRaw(6000)))
            );
        }
        Log.Enabled = true;
    }

    private static void Find(LVector3 from, LVector3 to) =>
        TrianglePointPath.Release(NavMeshManager.FindPath(from, to));

    private static Action<int> Times(Action run) =>
        calls =>
        {
            for (int i = 0; i < calls; i++)
                run();
        };

    private static string Describe(int size)
    {
        var random = new Lockstep.Math.Random(1);
        // Shifts a grid line by at most a quarter of a cell, so that neighbouring lines stay at
        // least half a cell apart and no triangle turns over.
        int Place(int line) => line * size + random.Range(-size / 4, size / 4);
        // Vertices are numbered along z, 75 to each line of x. Cell 74, the first of the second
        // line, thus starts at vertex 75 and has the triangles 75, 76, 151 and 75, 151, 150.
        var data = new NavMeshData
        {
            pathVertices =
            [
                .. Enumerable
                    .Range(0, (Cells + 1) * (Cells + 1))
                    .Select(i => LVector3.FromRaw(Place(i / (Cells + 1)), 0, Place(i % (Cells + 1)))),
            ],
            pathTriangles =
            [
                .. Enumerable
                    .Range(0, Cells * Cells)
                    .Where(cell => cell % 11 != 5)
                    .Select(cell => cell / Cells * (Cells + 1) + cell % Cells)
                    .SelectMany(a => new[] { a, a + 1, a + Cells + 2, a, a + Cells + 2, a + Cells + 1 }),
            ],
        };
        return Lockstep.Util.JsonUtil.ToJson(data);
    }
}
