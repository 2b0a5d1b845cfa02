using Engine;

namespace Art;

/// <summary>A meadow on which it is spring, summer, autumn and winter at once, around a calendar of stone.</summary>
public sealed class YearMeadow() : Battleground("scene/trials/YearMeadow", seed: 8)
{
    private const float CalendarRadius = 3.4f;

    /// <summary>The seasons counter-clockwise as seen from above, starting in the south-west.</summary>
    private enum Season
    {
        Summer,
        Autumn,
        Winter,
        Spring,
    }

    private static readonly Climate[] climates = [Climate.Summer, Climate.Autumn, Climate.Snow, Climate.Spring];

    /// <summary>The lantern that stands on the calendar in winter.</summary>
    public override IEnumerable<Obstacle> Furniture => [new(new(0f, 0f, 1f), 0.36f, 1f)];

    public override float Border(Vector3 point) => Oblong(point, halfWidth: 13f, south: -12.5f, north: 19.5f);

    protected override Climate ClimateAt(Vector3 place) => climates[(int)SeasonAt(place)];

    protected override void Build(Model model)
    {
        model
            .With("Ground", Ground(ColorAt, Land.Sunny, East, North), Materials.Ground)
            .With("Calendar", Calendar(), Materials.Ground);
        Edge();
        Sights();
        Meadow();
    }

    private static Season SeasonAt(Vector3 place) =>
        (North(place) > 0f, East(place) > 0f) switch
        {
            (false, false) => Season.Summer,
            (false, true) => Season.Autumn,
            (true, true) => Season.Winter,
            (true, false) => Season.Spring,
        };

    /// <summary>Positive on the side of autumn and winter.</summary>
    private static float East(Vector3 place) => place.x + Wave(place.z, place.Magnitude);

    /// <summary>Positive on the side of winter and spring.</summary>
    private static float North(Vector3 place) => place.z - Wave(place.x, place.Magnitude);

    /// <summary>Makes the border between seasons wavy, except on the calendar, where it is straight.</summary>
    private static float Wave(float along, float far) =>
        Mathf.InverseLerp(CalendarRadius, 8f, far) * Mathf.Sin(along * 0.55f);

    private Color ColorAt(Vector3 point, Vector3 middle)
    {
        Color grass = Land.GrassAt(ClimateAt(middle), point, middle);
        return SeasonAt(middle) == Season.Winter ? grass.To(Palette.Sky, 0.16f).Deeper(0.08f) : grass;
    }

    /// <summary>A quarter for each season, a mark for each month, and the sun in the middle.</summary>
    private static Solid Calendar()
    {
        Color stone = Palette.Hex("A99FA6");
        Color[] tints = [Palette.Amber, Palette.Chestnut, Palette.Azure, Palette.Rose];
        Solid disc = Solid
            .Lathe(48, (CalendarRadius, 0f), (CalendarRadius - 0.08f, 0.02f), (2.7f, 0.02f), (1.1f, 0.02f), (0f, 0.02f))
            .Cut(East)
            .Cut(North)
            .PaintRegions(
                (_, middle) =>
                    middle.Magnitude is > 1.1f and < 2.7f
                        ? stone.To(tints[(int)SeasonAt(middle)], 0.45f)
                        : stone.Deeper(middle.Magnitude < 1.1f ? 0.2f : 0f)
            );
        for (int i = 0; i < 12; i++)
        {
            Vector3 way = Toward(i * MathF.Tau / 12f);
            float inner = i % 3 == 0 ? 1.1f : 2.75f;
            disc.Add(
                Solid.Ribbon(0.13f, way * inner, way * 3.25f).Move(0f, 0.035f, 0f).Paint(Palette.Milk.Deeper(0.1f)),
                Solid.Ribbon(0.16f, way * 0.5f, way * 0.95f).Move(0f, 0.035f, 0f).Paint(Palette.Gold)
            );
        }
        return disc.Add(Solid.Lathe(16, (0.42f, 0.035f), (0f, 0.035f)).Paint(Palette.Gold));
    }

    /// <summary>A fence, and behind it bushes and trees as the season has them.</summary>
    private void Edge()
    {
        const int Parts = 48;
        for (int i = 0; i < Parts; i++)
        {
            float angle = i * MathF.Tau / Parts;
            Vector3 from = OnBorder(angle, 0.2f);
            Vector3 along = OnBorder(angle + MathF.Tau / Parts, 0.2f) - from;
            Put(
                Props.Fence(i).Scale(along.Magnitude / 2f, 1f, 1f),
                from + along / 2f,
                Mathf.Atan2(-along.z, along.x) * Mathf.Rad2Deg
            );
            Vector3 place = OnBorder(angle, 1.6f + i % 3 * 1.6f);
            if (place.z > -9f)
                Put(TreeAt(place, i), place, Random.Range(1.1f, 1.5f));
            else if (i % 2 == 0)
                Put(Plants.Bush(i, Palette.Moss, berries: true), place, i * 40f, 1.2f, Materials.Leaves);
        }
    }

    private Tree TreeAt(Vector3 place, int seed) =>
        SeasonAt(place) switch
        {
            Season.Winter when Border(place) < 0f => Plants.Fir(seed, Palette.Fir, Plants.Headroom),
            Season.Winter => Plants.Fir(seed, Palette.Fir),
            Season.Spring => Plants.Broadleaf(seed, Palette.Rose),
            _ => Plants.Broadleaf(seed, Palette.Leaf),
        };

    /// <summary>A tree and a typical object for each season, placed so that they are visible from the centre.</summary>
    private void Sights()
    {
        foreach ((float x, float z) in ((float, float)[])[(-9.6f, -6f), (10.4f, -8.6f), (9f, 8.4f), (-8.4f, 9f)])
        {
            var place = new Vector3(x, 0f, z);
            Put(TreeAt(place, (int)x + 20), place, 1.15f);
            Block(place, 0.35f, 2f);
        }
        Stand(Props.StrawBales(), new(-4.4f, 0f, -8.1f), 30f, 0.75f);
        Stand(Props.Pumpkins(), new(4f, 0f, -8f), 0f, 0.7f);
        Stand(Props.Snowman(), new(4.4f, 0f, 10.2f), 190f, 0.6f);
    }

    /// <summary>Flowers in spring and summer, fallen leaves in autumn, and nothing on the snow.</summary>
    private void Meadow()
    {
        for (int i = 0; i < 240; i++)
        {
            var place = new Vector3(Random.Range(-12f, 12f), 0f, Random.Range(-11f, 18f));
            Season season = SeasonAt(place);
            if (
                season == Season.Winter
                || place.Magnitude < CalendarRadius + 0.3f
                || Border(place) > 0f
                || IsBlocked(place, 0.2f)
            )
                continue;
            Solid plant =
                i % 2 == 0 ? Plants.Tuft(i, 4)
                : season == Season.Autumn ? Props.FallenLeaf(Random)
                : Plants.Flower(i, ColorOf(season, i));
            Put(plant, place, i * 40f, 1.2f, Materials.Grass);
        }
    }

    private static Color ColorOf(Season season, int flower) =>
        season == Season.Spring ? Palette.Rose
        : flower % 4 == 1 ? Palette.Milk
        : Palette.Gold;
}
