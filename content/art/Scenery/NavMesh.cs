/*
 * Turns a battleground into JSON for path finding. The constructor collects points along the
 * border, the pond and around obstacles; Describe joins them into triangles and keeps those with a
 * walkable middle. RoomAt measures the room left for the centre of a figure, and both points and
 * triangles are judged by it. The triangles refer to points by index, so the list must not change
 * between joining and writing.
 */
using System.Text.Json;
using Engine;

namespace Art;

/// <summary>The navmesh of a battleground: triangles between its border, its pond and its obstacles.</summary>
public sealed class NavMesh
{
    /// <summary>Figures keep this distance. The largest have a radius of 0.8 and need room at corners.</summary>
    private const float AgentRadius = 1f;
    /// <summary>
    /// Coordinates are written as whole numbers: -19.5 becomes -195000.
    /// </summary>
    private const int RawUnit = 10000;

    private readonly List<Vector3> points = [];
    private readonly Battleground land;
    private readonly Obstacle[] obstacles;

    private NavMesh(Battleground land)
    {
        this.land = land;
        obstacles = [.. land.Obstacles, .. land.Furniture];
        AddLine(40, default, point => -land.Fence(point) - AgentRadius);
        if (land.HasPond)
            AddLine(20, Land.PondCenter, point => Land.Pond(point) - 0.3f - AgentRadius);
        for (int i = 0; i < obstacles.Length; i++)
        {
            float radius = obstacles[i].Radius + AgentRadius;
            AddRing(obstacles[i].Place, radius, sides: radius < 0.8f ? 6 : 8, turn: i * 0.77f);
        }
    }

    public static byte[] Describe(Battleground land)
    {
        var mesh = new NavMesh(land);
        // A Delaunay triangulation also fills the obstacles and the pond, so those triangles have
        // to be dropped here.
        Delaunay.Face[] faces = [.. Delaunay.Join(mesh.points).Where(mesh.IsWalkable)];
        return JsonSerializer.SerializeToUtf8Bytes(
            new
            {
                mapID = 1,
                agentRadius = Raw(AgentRadius),
                startX = Raw(-Land.Half),
                startZ = Raw(-Land.Half),
                endX = Raw(Land.Half),
                endZ = Raw(Land.Half),
                pathTriangles = faces.SelectMany(static face => new[] { face.A, face.B, face.C }),
                pathVertices = mesh.points.Select(static point => new
                {
                    x = Raw(point.x),
                    y = 0,
                    z = Raw(point.z),
                }),
            }
        );
    }

    /// <summary>Adds points along the line where the free room ends, as seen from a centre.</summary>
    private void AddLine(int parts, Vector3 center, Func<Vector3, float> room)
    {
        // From the arena's centre the walk leaves free ground, from the pond's centre it enters
        // it; either way it stops at the first change. The room has to change its sign along every
        // ray, or the walk won't end.
        bool startsFree = room(center) > 0f;
        for (int i = 0; i < parts; i++)
        {
            (float sin, float cos) = Mathf.SinCos((i + 0.1f) * MathF.Tau / parts);
            Vector3 point = center;
            while (room(point) > 0f == startsFree)
                point += new Vector3(sin, 0f, cos) * 0.02f;
            AddFree(point);
        }
    }

    /// <summary>
    /// For a radius of 1.5 and 8 sides the corners lie 1.62 from the centre.
    /// </summary>
    private void AddRing(Vector3 center, float radius, int sides, float turn)
    {
        // Makes the polygon's sides touch the circle, not its corners.
        float reach = radius / Mathf.Cos(MathF.PI / sides);
        for (int i = 0; i < sides; i++)
        {
            (float sin, float cos) = Mathf.SinCos(turn + i * MathF.Tau / sides);
            AddFree(center + new Vector3(sin, 0f, cos) * reach);
        }
    }

    private void AddFree(Vector3 point)
    {
        // Drops points inside another obstacle's margin or beyond the border. The tolerance keeps
        // those that AddLine's steps of 0.02 carried slightly too far.
        if (RoomAt(point) > -0.05f)
            points.Add(point);
    }

    private bool IsWalkable(Delaunay.Face face)
    {
        (Vector3 a, Vector3 b, Vector3 c) = (points[face.A], points[face.B], points[face.C]);
        return RoomAt((a + b + c) / 3f) > 0f;
    }

    /// <summary>The distance from a point to the nearest obstacle or border.</summary>
    private float RoomAt(Vector3 point) =>
        obstacles
            .Select(obstacle => Vector3.Distance(obstacle.Place, point) - obstacle.Radius)
            .Append(-land.Fence(point))
            .Append(land.HasPond ? Land.Pond(point) - 0.3f : float.MaxValue)
            .Min() - AgentRadius;

    private static int Raw(float value) => (int)MathF.Round(value * RawUnit);
}
