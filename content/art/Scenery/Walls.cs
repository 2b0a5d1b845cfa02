/*
 * Turns the outline of a place into JSON with box and capsule colliders. Describe and
 * DescribeRound each collect a floor, a closed ring of walls and the obstacles, and Describe adds
 * a ring for the pond. Ring finds the corners of an outline, Wall makes a box from two of them,
 * and Child gives all objects the same form.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace Art;

/// <summary>The invisible walls of a battleground, its pond and its obstacles, as plain colliders.</summary>
public static class Walls
{
    /// <summary>
    /// Walls and pillars both reach from -1 to 3, through the floor, whose top is at 0. Wall and
    /// Pillar each work out this shift themselves, so they have to change together.
    /// </summary>
    private const float Height = 4f;

    public static byte[] Describe(Battleground land)
    {
        var children = new JsonArray { Box("Ground", new(0f, -0.5f, 0f), 0f, new(90f, 1f, 90f)) };
        foreach ((Vector3 from, Vector3 to) in Ring(28, default, land.Fence, 0f))
            children.Add(Wall("Border", from, to, 2f));
        if (land.HasPond)
        {
            // The wall lies on the pond's side of the line, so its outer face is where the field
            // is 0.3.
            foreach ((Vector3 from, Vector3 to) in Ring(18, Land.PondCenter, Land.Pond, 0.3f))
                children.Add(Wall("Shore", from, to, -0.6f));
        }
        foreach (Obstacle obstacle in land.Obstacles)
            children.Add(Pillar(obstacle));
        return JsonSerializer.SerializeToUtf8Bytes(new JsonObject { ["children"] = children });
    }

    /// <summary>The walls of a round place.</summary>
    public static byte[] DescribeRound(float radius, IEnumerable<Obstacle> obstacles)
    {
        var children = new JsonArray { Box("Ground", new(0f, -0.5f, 0f), 0f, new(90f, 1f, 90f)) };
        foreach ((Vector3 from, Vector3 to) in Ring(24, default, point => point.Magnitude - radius, 0f))
            children.Add(Wall("Border", from, to, 2f));
        foreach (Obstacle obstacle in obstacles)
            children.Add(Pillar(obstacle));
        return JsonSerializer.SerializeToUtf8Bytes(new JsonObject { ["children"] = children });
    }

    /// <summary>Straight pieces along the line where a field has a value, seen from a point inside.</summary>
    private static IEnumerable<(Vector3, Vector3)> Ring(int parts, Vector3 center, Func<Vector3, float> field, float at)
    {
        // The array keeps the corners, so each is searched for once although two pieces share it.
        Vector3[] corners =
        [
            .. Enumerable
                .Range(0, parts)
                .Select(i =>
                {
                    (float sin, float cos) = Mathf.SinCos(i * MathF.Tau / parts);
                    Vector3 point = center;
                    // Walks outwards in steps of 0.05 to the first point that reaches the value,
                    // and so passes the line by less than one step. The field has to start below
                    // the value and reach it in each direction, as nothing else ends the loop.
                    while (field(point) < at)
                        point += new Vector3(sin, 0f, cos) * 0.05f;
                    return point;
                }),
        ];
        return corners.Select((corner, i) => (corner, corners[(i + 1) % parts]));
    }

    /// <param name="thick">The thickness away from the centre; negative towards it.</param>
    private static JsonObject Wall(string name, Vector3 from, Vector3 to, float thick)
    {
        Vector3 along = to - from;
        // Points away from the centre just because Ring goes from +z towards +x: from (0, 0, 1) to
        // (1, 0, 0) it gives (1, 0, 1), normalized. Half the thickness along it puts one face of
        // the box on the line.
        Vector3 outward = new Vector3(-along.z, 0f, along.x).Normalized;
        float heading = Mathf.Atan2(along.x, along.z) * Mathf.Rad2Deg;
        Vector3 middle = (from + to) / 2f + outward * (thick / 2f);
        return Box(name, middle + Vector3.Up, heading, new(MathF.Abs(thick), Height, along.Magnitude));
    }

    private static JsonObject Pillar(Obstacle obstacle)
    {
        var capsule = new JsonObject
        {
            ["radius"] = obstacle.Radius,
            ["height"] = Height,
            ["center"] = Numbers(new(0f, Height / 2f - 1f, 0f)),
        };
        return Child("Obstacle", obstacle.Place, 0f, "CapsuleCollider", capsule);
    }

    private static JsonObject Box(string name, Vector3 place, float heading, Vector3 size) =>
        Child(name, place, heading, "BoxCollider", new() { ["size"] = Numbers(size) });

    /// <summary>
    /// A JSON node can have one parent only, so values has to be a new object for each child.
    /// </summary>
    private static JsonObject Child(string name, Vector3 place, float heading, string type, JsonObject values) =>
        new()
        {
            ["name"] = name,
            ["position"] = Numbers(place),
            ["rotation"] = Numbers(new(0f, heading, 0f)),
            ["components"] = new JsonObject { [type] = values },
        };

    private static JsonArray Numbers(Vector3 value) => new(Short(value.x), Short(value.y), Short(value.z));

    /// <summary>
    /// Three decimals keep the output short. NaN and infinity pass through here, but the serializer
    /// throws on them by default.
    /// </summary>
    private static JsonNode Short(float value) => MathF.Round(value, 3);
}
