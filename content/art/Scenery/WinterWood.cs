/*
 * Describes a snowy battleground through fields, functions that are negative inside a shape and
 * positive outside it. Border, Pond and Trodden draw the outlines, ColorAt colours the ground by
 * them, and OnBorder places things along the edge. Build makes the ground first, then the woods,
 * drifts and camp. Cracks, Woods and Drifts draw from the same inherited Random, so a change in
 * their order or in the number of draws moves what comes later.
 */
using Engine;

namespace Art;

/// <summary>A clearing in a snowy wood, with a path around a frozen pond between watch fires.</summary>
public sealed class WinterWood() : Battleground("scene/wood/WinterWood", seed: 12)
{
    /// <summary>
    /// The middle of the path around the pond, and also where the path from the south joins it.
    /// </summary>
    private const float RoundAt = 7.3f;

    /// <summary>The watch fires. The scene has a template of the same name for the objects at each of them.</summary>
    public static readonly (string Name, Vector3 Place)[] WatchFires =
    [
        ("West", new(-7.2f, 0f, 1.6f)),
        ("East", new(7.4f, 0f, 0.4f)),
        ("North", new(0.4f, 0f, 7.4f)),
    ];

    /// <summary>
    /// Lies beyond the border, about 15.9 from the centre. Woods keeps its firs away from here.
    /// </summary>
    private static readonly Vector3 hut = new(6.2f, 0f, 14.6f);

    private static readonly Color snow = Palette.Hex("E0EAF6");
    private static readonly Color trodden = Palette.Hex("A9A7C4");
    private static readonly Color ice = Palette.Hex("5F9DBB");

    public override IEnumerable<Obstacle> Furniture =>
        WatchFires.Select(static fire => new Obstacle(fire.Place, 0.48f, 1f));

    /// <summary>
    /// The edge swings between 13 and 15.4 from the centre. The angle is 0 in the north and grows
    /// towards the east. Its factors have to be whole numbers, or the outline would not close in
    /// the south, where the angle jumps from pi to -pi.
    /// </summary>
    public override float Border(Vector3 point)
    {
        float angle = Mathf.Atan2(point.x, point.z);
        return (point with { y = 0f }).Magnitude
            - 14.2f
            - 0.8f * Mathf.Sin(3f * angle + 0.6f)
            - 0.4f * Mathf.Sin(7f * angle);
    }

    protected override Climate ClimateAt(Vector3 place) => Climate.Snow;

    protected override void Build(Model model)
    {
        // The fields given to Ground are the lines at which ColorAt changes colour. A new limit
        // there needs its field here too.
        model
            .With("Ground", Ground(ColorAt, Trodden, Pond, static point => Pond(point) - 0.5f), Materials.Ground)
            .With("Cracks", Cracks(), Materials.Ground);
        Woods();
        Drifts();
        Camp();
    }

    /// <summary>Negative on the ice.</summary>
    private static float Pond(Vector3 point)
    {
        float angle = Mathf.Atan2(point.x, point.z);
        return (point with { y = 0f }).Magnitude
            - 4.5f
            - 0.45f * Mathf.Sin(2f * angle + 0.8f)
            - 0.3f * Mathf.Sin(5f * angle);
    }

    /// <summary>Negative on trodden snow: around the pond, at the fires, and on the path from the south.</summary>
    private static float Trodden(Vector3 point)
    {
        float wander = 0.4f * Noise.At(point.x * 0.4f, point.z * 0.4f, 6);
        float round = MathF.Abs(point.Magnitude - RoundAt) - 0.75f;
        // The larger of two fields is negative just where both are, here within 0.8 of a winding
        // line and south of -7.3. At z = -10 the line is at x = -0.88, so the path runs from -1.68
        // to -0.08.
        float south = MathF.Max(MathF.Abs(point.x - Mathf.Sin((point.z + RoundAt) * 0.4f)) - 0.8f, point.z + RoundAt);
        float fires = WatchFires.Min(fire => Vector3.Distance(fire.Place, point)) - 1.9f;
        // The smallest field joins the shapes into one. The noise then shifts their common edge,
        // so that it looks worn.
        return MathF.Min(fires, MathF.Min(round, south)) - wander;
    }

    private static Color ColorAt(Vector3 point, Vector3 middle)
    {
        float rough = Noise.Rough(point.x * 0.35f, point.z * 0.35f, 3);
        // The middle decides the kind of ground, so that a face does not mix two, while the point
        // decides the shade. Ice darkens from the shore inwards: at -1.75, halfway to -3.5, by
        // 0.15. The pond is tested first and so wins over the path.
        if (Pond(middle) < 0f)
            return ice.Deeper(0.3f * Mathf.InverseLerp(0f, -3.5f, Pond(point))).To(Palette.Steel, 0.25f * rough);
        if (Pond(middle) < 0.5f)
            return snow.To(Palette.Sky, 0.3f);
        return Trodden(middle) < 0f ? trodden.Deeper(0.16f * rough) : snow.Deeper(0.16f * rough);
    }

    private Solid Cracks()
    {
        var cracks = new Solid();
        for (int i = 0; i < 7; i++)
        {
            float angle = i * MathF.Tau / 7f;
            var path = new Vector3[5];
            // The points lie at 0.5, 1.35, 2.2, 3.05 and 3.9 from the centre, each a little off
            // the angle, which makes the crack jagged.
            for (int k = 0; k < path.Length; k++)
                path[k] = Toward(angle + Random.Range(-0.16f, 0.16f)) * (0.5f + k * 0.85f);
            cracks.Add(Solid.Ribbon(0.07f, path));
        }
        return cracks.Move(0f, 0.015f, 0f).Paint(Palette.Hex("BFE3EE"));
    }

    private void Woods()
    {
        for (int i = 0; i < 66; i++)
        {
            float angle = (i + Random.Range(-0.3f, 0.3f)) * MathF.Tau / 66f;
            // The remainder spreads the firs over three rows, 0.9, 2.9 and 4.9 behind the border.
            Vector3 place = OnBorder(angle, 0.9f + i % 3 * 2f);
            // Smaller to the south, because cameras look north.
            float size = Mathf.Lerp(0.6f, 1.6f, Mathf.InverseLerp(-13f, 0f, place.z));
            // South of -13 just the nearest row is planted. The last factor is drawn only for firs
            // that are placed, so moving the hut also changes the trees after it.
            if ((place.z > -13f || i % 3 == 0) && Vector3.Distance(place, hut) > 3.4f)
                Put(Plants.Fir(i, Palette.Fir), place, size * Random.Range(0.8f, 1.2f));
        }
        foreach ((float x, float z) in ((float, float)[])[(9.6f, -6.8f), (-10f, -5.4f), (-7f, 9.4f), (9f, 6.4f)])
        {
            var place = new Vector3(x, 0f, z);
            // These four stand inside the border and so are blocked as well. The cast cuts 9.6 to
            // 9, which gives the first and the last the same number, 59.
            Put(Plants.Fir((int)x + 50, Palette.Fir, Plants.Headroom), place, 1.2f);
            Block(place, 0.4f, 2f);
        }
    }

    /// <summary>Snow that the wind has heaped up, where nobody walks.</summary>
    private void Drifts()
    {
        for (int i = 0; i < 34; i++)
        {
            float size = Random.Range(1.4f, 2.8f);
            Solid drift = Solid.Gem(1).Scale(size, size * 0.3f, size * 0.7f).Paint(snow.Deeper(0.1f), snow);
            float angle = i * MathF.Tau / 34f;
            // The heading equals the angle on the border, so the long side of the drift lies along
            // the edge.
            Put(drift, OnBorder(angle, Random.Range(0.3f, 1.4f)), angle * Mathf.Rad2Deg);
        }
    }

    /// <summary>The camp of the watch: a hut with a light, firewood, and a snowman.</summary>
    private void Camp()
    {
        (Solid house, Solid light) = Buildings.TownHouse(Palette.Oak, Palette.Chestnut);
        Put(house.Occlude(0.4f, 0.5f, ground: true), hut, 200f);
        // The light is a mesh of its own because it glows, and needs the same place and heading as
        // the house to stay in its windows.
        Put(light, hut, 200f, material: Materials.Glow);
        foreach (
            (float x, float z, float heading) in ((float, float, float)[])
                [(-10.9f, 3.8f, 70f), (11f, 2.6f, 110f), (3.9f, 10.9f, 20f)]
        )
            Stand(Props.Firewood(), new(x, 0f, z), heading, 0.8f);
        Stand(Props.Snowman(), new(-4.4f, 0f, -9.6f), 200f, 0.6f);
    }
}
