/*
 * Builds the gate as one model whose stones, doors and veil ride on separate bones, so that the
 * motions can swing the doors and scale the veil while the ring stands still. The parts are
 * modelled at their final places around a centre at the height Middle, which the bones share, so a
 * change to Radius or Middle moves meshes and bones together. MistWall is a model of its own, and
 * Moon gives a crescent that also serves as the sign on a door.
 */
using Engine;

namespace Art;

/// <summary>A ring of old stones with two doors, which lead to another time.</summary>
public static class MoonGate
{
    private const int Sides = 28;
    private const float Radius = 1.62f;
    private const float Middle = 1.58f;

    private static readonly Color stone = Palette.Hex("B9AFC0");

    public static Model Make()
    {
        // The doors' bones sit at x = -1.5 and 1.5, near the outer edges, so the halves swing open
        // from the middle like a pair of gates.
        Rig rig = new Rig()
            .Bone("Ring", null, 0f, 0f, 0f)
            .Bone("DoorL", "Ring", -Radius + 0.12f, Middle, 0f)
            .Bone("DoorR", "Ring", Radius - 0.12f, Middle, 0f)
            .Bone("Veil", "Ring", 0f, Middle, 0f)
            .Point("HudPivot", null, 0f, 3.8f, 0f);
        Solid doors = new Solid().Add(Door(isMoon: true).Ride("DoorL"), Door(isMoon: false).Ride("DoorR"));
        // The doors get their shading before they join the stones, so it doesn't darken them for a
        // ring from which they swing away.
        return new Model("MoonGate", rig)
            .With("Stones", Stones().Occlude(0.45f, 0.35f, ground: true).Add(doors.Occlude(0.3f, 0.2f)))
            .With("Stones", Veil().Ride("Veil"), Materials.Glow)
            .With(
                new Motion("Closed", 0.4f) { Stays = true }.Sheet("scale Veil 0: .01 .01 .01"),
                new Motion("Opened", 1.6f) { Stays = true }.Sheet(
                    """
                    turn  DoorL 0: 0 0 0 | .2: 0 -3 0 | 1.1: 0 112 0 | 1.35: 0 102 0 | 1.6: 0 105 0
                    turn  DoorR 0: 0 0 0 | .2: 0 3 0 | 1.1: 0 -112 0 | 1.35: 0 -102 0 | 1.6: 0 -105 0
                    scale Veil  0: .01 .01 .01 | .25: .1 .1 1 | 1: 1.04 1.04 1 | 1.3: .97 .97 1 | 1.6: 1 1 1
                    """
                )
            );
    }

    /// <summary>The wall of mist around a circle, to whose size it is scaled. It fades out upwards.</summary>
    public static Model MistWall()
    {
        // The remainder in OnCircle's argument gives the last column the position of the first,
        // which closes the wall. Its radius is 1, so the scale equals the circle's radius.
        const int Parts = 64;
        (float Height, float Alpha)[] rows = [(0f, 0.75f), (0.35f, 0.5f), (1.1f, 0.22f), (2.4f, 0f)];
        Solid wall = Solid
            .Grid(rows.Length - 1, Parts, (row, side) => OnCircle(side % Parts, Parts, 1f, rows[row].Height))
            .Smooth()
            .Paint(point => Palette.Lilac.To(Palette.Violet, 0.3f) with { a = AlphaAt(point.y) });
        return new Model("MistWall").With("Mesh", wall, Materials.Mist);

        // Finds the row from which a corner came by its height, for example 0.22 at 1.1. The 0.01
        // absorbs rounding; above the last row the default gives 0.
        float AlphaAt(float height) => Array.Find(rows, row => row.Height >= height - 0.01f).Alpha;
    }

    private static Solid Stones()
    {
        var ring = new Solid();
        for (int i = 0; i < Sides; i++)
        {
            float angle = (i + 0.5f) * 360f / Sides;
            // An equal share of the circle is about 0.41; the factor makes it 0.93, 0.98 or 1.03
            // of that, so some joints gape and others close. Remainders of i vary the stones
            // without a random source.
            float width = 2f * MathF.PI * (Radius + 0.2f) / Sides * (0.93f + 0.05f * (i * 7 % 3));
            ring.Add(
                Solid
                    .Box(width, 0.42f + 0.05f * (i * 5 % 3), 0.62f + 0.06f * (i * 3 % 4), 0.05f)
                    .Move(0f, Radius + 0.2f, 0f)
                    .Turn(0f, 0f, angle)
                    .Paint(stone.Deeper(0.05f * (i * 11 % 4)), stone.Lighter(0.1f + 0.06f * (i * 5 % 3)))
            );
        }
        // Has to follow the loop, since the stones are turned around the origin. What is added
        // afterwards isn't lifted by this, so the gems make the same move themselves.
        ring.Move(0f, Middle, 0f);
        foreach (float side in (float[])[-1f, 1f])
            ring.Add(
                Props.Rock(side < 0f ? 61 : 62, 1.1f, 0.85f, 1.2f).Move(side * 1.75f, 0f, 0f),
                Solid
                    .Gem(1)
                    .Scale(0.15f)
                    .Move(0f, Radius + 0.2f, -0.36f)
                    .Turn(0f, 0f, side * 45f)
                    .Move(0f, Middle, 0f)
                    .Paint(Palette.Gold, Palette.Lemon)
            );
        Solid step = Solid.Box(2.9f, 0.12f, 1.5f, 0.04f).Move(0f, 0.05f, 0f).Paint(stone.Deeper(0.15f), stone);
        return ring.Add(step).Ride("Ring");
    }

    /// <summary>One half of the disc. Seen from the south, one half shows a moon and the other a sun.</summary>
    private static Solid Door(bool isMoon)
    {
        float side = isMoon ? -1f : 1f;
        // Runs along the arc from top to bottom, and the straight edge closes the outline. The
        // minimum of 0.015 keeps that edge off the centre line, which leaves a slit of 0.03
        // between the doors.
        Vector2[] half =
        [
            .. Enumerable
                .Range(0, 13)
                .Select(i =>
                {
                    (float sin, float cos) = Mathf.SinCos(i * MathF.PI / 12f);
                    return new Vector2(side * MathF.Max(0.015f, sin * (Radius - 0.02f)), cos * (Radius - 0.02f));
                }),
        ];
        Color leaf = isMoon ? Palette.Navy : Palette.Hex("8C5B6E");
        Solid door = Solid.Plate(0.14f, 0.03f, 0.1f, half).Paint(leaf.Deeper(0.15f), leaf.Lighter(0.18f));
        Solid sign = isMoon ? Moon() : Solid.Star(0.42f, 0.05f, 0.6f);
        return door.Add(sign.Move(side * 0.72f, 0.1f, -0.09f).Paint(Palette.Gold, Palette.Lemon)).Move(0f, Middle, 0f);
    }

    /// <summary>A disc without the part that a second one covers.</summary>
    public static Solid Moon()
    {
        IEnumerable<Vector2> outer = Arc(0.42f, 0f, 40f, 320f);
        // Runs against the direction of the outer arc, so that the two join into one outline. On
        // the left the arcs lie at x = -0.42 and -0.096, where the crescent is thickest.
        IEnumerable<Vector2> inner = Arc(0.296f, 0.2f, 286f, 74f);
        return Solid.Plate(0.05f, 0.01f, 0.04f, [.. outer, .. inner]);

        static IEnumerable<Vector2> Arc(float radius, float aside, float from, float to) =>
            Enumerable
                .Range(0, 13)
                .Select(i =>
                {
                    (float sin, float cos) = Mathf.SinCos(Mathf.Lerp(from, to, i / 12f) * Mathf.Deg2Rad);
                    return new Vector2(aside + cos * radius, sin * radius);
                });
    }

    /// <summary>
    /// Painted before the move, because the colour depends on the distance from the origin: lilac
    /// in the centre, azure towards the rim.
    /// </summary>
    private static Solid Veil() =>
        Solid
            .Lathe(24, (Radius - 0.05f, 0f), (1.1f, 0.03f), (0.5f, 0.05f), (0f, 0.05f))
            .Turn(-90f, 0f, 0f)
            .Paint(point =>
                Palette.Azure.To(Palette.Lilac.Lighter(0.4f), 1f - new Vector2(point.x, point.y).Magnitude / Radius)
            )
            .Move(0f, Middle, 0f);

    private static Vector3 OnCircle(int part, int parts, float radius, float height)
    {
        (float sin, float cos) = Mathf.SinCos(part * MathF.Tau / parts);
        return new(sin * radius, height, cos * radius);
    }
}
