/*
 * Defines a round arena for Battleground, which calls Build once, when the model or the obstacles
 * are first needed. Build adds the ground and chalk lines to the model directly, while all other
 * objects go through Put into tiles, which the base class merges into the model afterwards. Border
 * is the measure that everything shares: it cuts and colours the ground, limits the players, and
 * lets OnBorder place planks, benches, tents and trees at a distance beyond the edge. Only the
 * straw bales are registered as obstacles.
 */
using Engine;

namespace Art;

/// <summary>The free-for-all's arena: raked sand between planks, a crown in the centre, spectators around.</summary>
public sealed class FightingRing() : Battleground("scene/ring/FightingRing", seed: 31)
{
    /// <summary>
    /// The planks' width is fitted to this radius and to their number: 2π * 13 / 44 = 1.86 each.
    /// Changing either constant needs new widths in Barrier.
    /// </summary>
    private const float Radius = 13f;
    private const int Planks = 44;

    /// <summary>Degrees from north: cameras look north, and spectators in the south would hide the view.</summary>
    private const float StandsEnd = 118f;

    /// <summary>The height of chalk lines above the ground, which prevents flickering at a distance.</summary>
    private const float Chalk = 0.02f;

    private static readonly Color sand = Palette.Hex("DAB276");

    /// <summary>The positions of the scene's high grass.</summary>
    private static readonly Vector3[] beds = [new(-8f, 0f, 5f), new(7f, 0f, -6f), new(-6f, 0f, -8f)];

    /// <summary>
    /// The height is ignored. Fence keeps players further in: up to 12.1 from the centre in the
    /// north, but 11.4 in the far south.
    /// </summary>
    public override float Border(Vector3 point) => (point with { y = 0f }).Magnitude - Radius;

    protected override void Build(Model model)
    {
        // The ground is cut along the edge and along the inner circle, because ColorAt changes
        // colour there. The radius 4.4 must be the same here, in ColorAt and in Lines.
        model
            .With("Ground", Ground(ColorAt, Border, static point => point.Magnitude - 4.4f), Materials.Ground)
            .With("Lines", Lines(), Materials.Ground);
        // Stands and Surroundings draw from the same seeded Random, so another order, or one more
        // draw, changes the crowd or the trees.
        Beds();
        Barrier();
        Stands();
        Shelters();
        Surroundings();
    }

    /// <summary>
    /// The region depends on the middle and only the shade on the point, since a point on a cut
    /// belongs to both sides.
    /// </summary>
    private Color ColorAt(Vector3 point, Vector3 middle)
    {
        float rough = Noise.Rough(point.x * 0.3f, point.z * 0.3f, 4);
        if (Border(middle) > 0f)
            return Climate.Summer.Grass.To(Climate.Summer.DeepGrass, 0.3f + 0.6f * rough);
        Color ground = sand.Deeper(0.16f * rough);
        return middle.Magnitude < 4.4f ? ground.Deeper(0.1f) : ground;
    }

    /// <summary>The chalk lines, and the crown in the centre.</summary>
    private static Solid Lines()
    {
        var lines = new Solid().Add(Circle(4.4f, 0.2f), Circle(10.8f, 0.26f));
        for (int i = 0; i < 8; i++)
            lines.Add(Solid.Ribbon(0.2f, Toward(0f) * 9.9f, Toward(0f) * 10.7f).Turn(0f, i * 45f, 0f));
        // Raises and paints what has been added so far; the amber parts must follow later to keep
        // their own colour.
        lines.Move(0f, Chalk, 0f).Paint(Palette.Milk);
        Solid crown = Solid
            .Slab(
                Chalk,
                0.02f,
                new(-1f, -0.6f),
                new(1f, -0.6f),
                new(1.25f, 0.7f),
                new(0.55f, 0.15f),
                new(0f, 1f),
                new(-0.55f, 0.15f),
                new(-1.25f, 0.7f)
            )
            .Paint(Palette.Amber);
        return lines.Add(Circle(1.9f, 0.16f).Move(0f, Chalk, 0f).Paint(Palette.Amber), crown);

        // The 49th point repeats the first exactly, thanks to the remainder, and so closes the
        // ring.
        static Solid Circle(float radius, float width) =>
            Solid.Ribbon(width, [.. Enumerable.Range(0, 49).Select(i => Toward(i % 48 * MathF.Tau / 48f) * radius)]);
    }

    private void Beds()
    {
        foreach (Vector3 bed in beds)
        {
            Put(Solid.Lathe(14, (1.85f, 0f), (1.8f, 0.1f), (1.62f, 0.1f), (1.6f, 0.03f)).Paint(Palette.Oak), bed);
            Put(Solid.Lathe(14, (1.62f, 0.03f), (0f, 0.03f)).Paint(Palette.Moss.Deeper(0.2f)), bed);
        }
    }

    /// <summary>Planks in two colours. They are low in the south, where they would hide the view.</summary>
    private void Barrier()
    {
        for (int i = 0; i < Planks; i++)
        {
            float angle = (i + 0.5f) * MathF.Tau / Planks;
            // True beyond about 114 degrees from north, which makes 16 of the 44 planks low.
            float tall = Mathf.Cos(angle) < -0.4f ? 0.5f : 1f;
            Color color = i % 2 == 0 ? Palette.Ruby.Deeper(0.12f) : Palette.Cloth.Deeper(0.05f);
            // The post sits at the plank's end, 0.94 from its middle, and covers the joint with
            // the next one.
            Solid plank = new Solid().Add(
                Solid.Box(1.84f, tall, 0.14f, 0f).Move(0f, tall / 2f, 0f).Paint(color.Deeper(0.2f), color),
                Solid.Box(1.9f, 0.1f, 0.24f, 0f).Move(0f, tall, 0f).Paint(Palette.Oak),
                Solid.Box(0.2f, tall + 0.25f, 0.2f, 0f).Move(0.94f, tall / 2f, 0.1f).Paint(Palette.Bark)
            );
            Put(plank, OnBorder(angle, 0f), angle * Mathf.Rad2Deg);
        }
    }

    /// <summary>Three rows of benches, with gaps where flags stand.</summary>
    private void Stands()
    {
        // Makes 30 sections of 8 degrees, with middles from -114 to 118.
        for (float degrees = -StandsEnd; degrees < StandsEnd; degrees += 8f)
        {
            float angle = (degrees + 4f) * Mathf.Deg2Rad;
            // Every sixth section holds a flag: those that start at -78, -30, 18, 66 and 114
            // degrees.
            if ((int)((degrees + StandsEnd) / 8f) % 6 == 5)
            {
                Color color = degrees < 0f ? Palette.Azure : Palette.Gold;
                (Solid pole, Solid cloth) = Props.Banner(color);
                Put(pole, OnBorder(angle, 0.9f), scale: 1.3f);
                Put(cloth, OnBorder(angle, 0.9f), heading: 180f, scale: 1.3f, Materials.Leaves);
                continue;
            }
            for (int row = 0; row < 3; row++)
            {
                float high = 0.55f + row * 0.55f;
                float back = 1.1f + row * 1.05f;
                // A section of 8 degrees is 0.1396 radians; the factor 0.136 leaves a narrow gap
                // between neighbours.
                Solid bench = Solid.Box((Radius + back) * 0.136f, high, 1f, 0f).Move(0f, high / 2f, 0f);
                Put(
                    bench.Paint(Palette.Bark.Deeper(0.2f), Palette.Oak.Deeper(0.06f * row)),
                    OnBorder(angle, back),
                    angle * Mathf.Rad2Deg
                );
                for (int seat = -1; seat <= 1; seat++)
                {
                    // A seat is taken with a chance of three in four. The half turn lets onlookers
                    // face the centre, as a heading equal to the angle faces outwards.
                    if (Random.NextSingle() < 0.75f)
                        Put(
                            Props.Onlooker(Random),
                            OnBorder(angle + seat * 0.04f, back + 0.1f) + Vector3.Up * high,
                            angle * Mathf.Rad2Deg + 180f
                        );
                }
            }
        }
    }

    /// <summary>Bales of straw to hide behind.</summary>
    private void Shelters()
    {
        (float X, float Z, float Heading)[] bales =
        [
            (7.4f, 6.4f, 40f),
            (-9.8f, -1.6f, 80f),
            (9.6f, -0.6f, 100f),
            (-1.8f, 10f, 10f),
            (1.6f, -9.6f, 170f),
        ];
        // Bales lie about 10 from the centre, which leaves room to walk between them and the
        // fence.
        foreach ((float x, float z, float heading) in bales)
            Stand(Props.StrawBales(), new(x, 0f, z), heading, 0.75f);
    }

    /// <summary>Tents where nobody sits, and trees behind everything.</summary>
    private void Surroundings()
    {
        foreach (float degrees in (float[])[134f, 160f, 203f, 228f])
        {
            // Compares with the exact numbers in the list above, so both must change together.
            Color color = degrees is 134f or 203f ? Palette.Azure : Palette.Ruby;
            Put(Props.Tent(color).Occlude(0.4f, 0.5f, ground: true), OnBorder(degrees * Mathf.Deg2Rad, 4.2f), degrees);
        }
        for (int i = 0; i < 26; i++)
        {
            // Trees are 13.8 degrees apart and shifted by up to a fifth of that. The draw precedes
            // the test, so it happens for skipped trees too. The test leaves out those beyond
            // about 127 degrees from north.
            float angle = (i + Random.Range(-0.2f, 0.2f)) * MathF.Tau / 26f;
            if (Mathf.Cos(angle) > -0.6f)
                Put(
                    Plants.Broadleaf(i, i % 4 == 0 ? Palette.Moss : Palette.Leaf),
                    OnBorder(angle, 6.2f + i % 3 * 1.6f),
                    1.4f
                );
        }
    }
}
