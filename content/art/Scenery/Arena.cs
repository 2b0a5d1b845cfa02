/*
 * Builds the arena's scenery and records its obstacles. Build adds ground and pond, then runs one
 * method per group of scenery; these place solids with Put and, where something should be in the
 * way, record a circle with Block. Meadow has to run last, since it asks IsBlocked where there is
 * still room. Land supplies the shape of the place: Border is negative inside the arena, and Pond
 * rises from the pond's centre outwards. Random numbers are used up in the order of the calls, so
 * an extra draw in one method shifts the layout of what follows.
 */
using Engine;

namespace Art;

/// <summary>The arena: a sunny glade with old ruins, walled in by mossy rocks and woods.</summary>
public sealed class Arena(string path, Climate climate) : Battleground(path, seed: 20)
{
    /// <summary>Kept free of plants, because scenes place objects there.</summary>
    private static readonly Vector3[] Clearings = [new(-10f, 0f, 0.4f), new(11.6f, 0f, 4.6f), new(7.6f, 0f, 8.4f)];

    public override bool HasPond => true;

    public override float Border(Vector3 point) => Land.Border(point);

    /// <summary>
    /// The whole arena shares one climate, so the place makes no difference.
    /// </summary>
    protected override Climate ClimateAt(Vector3 place) => climate;

    protected override void Build(Model model)
    {
        model
            .With("Ground", Land.Ground(climate), Materials.Ground)
            .With("Pond", Land.Water(climate), climate.IsFrozen ? Materials.Ground : Materials.Water);
        Pavement();
        Rocks();
        Woods();
        Ruins();
        Camps();
        Shore();
        Meadow();
    }

    /// <summary>Rings of flagstones with a star in the middle.</summary>
    private void Pavement()
    {
        Color stone = Palette.Hex("E4DACB");
        Color joint = Palette.Hex("A89C98");
        (float From, float To, int Count)[] rings = [(1.35f, 2.15f, 9), (2.2f, 3f, 14), (3.05f, 3.85f, 19)];
        foreach ((float from, float to, int count) in rings)
        {
            for (int i = 0; i < count; i++)
            {
                // Each slab covers 94% of its share of the ring: with 9 slabs that is 37.6 of 40
                // degrees, which leaves a joint of 2.4. The term from * 40 turns the rings by 54,
                // 88 and 122 degrees, so they do not all start at the same angle.
                float start = (i + 0.035f * 9f / count) * 360f / count + from * 40f;
                float end = start + 360f / count * 0.94f;
                // The extra corner halfway along the outer edge makes it bulge. Without it, the
                // straight edge of a slab in the ring of 9 would cut in to about 0.95 of the outer
                // radius.
                Solid slab = Solid
                    .Slab(
                        0.022f,
                        0.05f,
                        Polar(start, from),
                        Polar(end, from),
                        Polar(end, to),
                        Polar((start + end) / 2f, to * 1.01f),
                        Polar(start, to)
                    )
                    .Move(0f, Random.Range(-0.008f, 0.002f), 0f);
                Color top = stone.Deeper(Random.Range(0f, 0.14f)).To(Palette.Sand, Random.Range(0f, 0.25f));
                // Edges fade into the joints, since thin hard lines would break up into dashes at a distance.
                Put(slab.Paint(joint, top), default);
            }
        }
        Solid center = Solid
            .Lathe(16, (1.3f, 0f), (1.27f, 0.018f), (0f, 0.018f))
            .Smooth(25f)
            .Paint(Palette.Hex("8FA6C9"));
        Put(center, default);
        // A quarter turn lays the star flat, and the lift to 0.02 brings it above the disc, whose
        // top is at 0.018.
        Put(
            Solid.Star(1.1f, 0.016f, 0.46f).Turn(90f, 0f, 0f).Move(0f, 0.02f, 0f).Paint(Palette.Gold.Lighter(0.2f)),
            default
        );

        // Stepping stones along the paths.
        for (int i = 0; i < 64; i++)
        {
            // Four stones share each step: the first two lie north and south, the others east and
            // west. For i = 5, i / 4 is 1, so along is about 5.55, side is -5.55, and the curve
            // gives 1.6 * sin(-1.17) = -1.47 before the sideways scatter.
            float along = 4.6f + i / 4 * 0.95f + Random.Range(-0.2f, 0.2f);
            float aside = Random.Range(-0.75f, 0.75f);
            float bend = i % 4 < 2 ? 1.6f : 1.9f;
            float side = i % 2 == 0 ? along : -along;
            float middle = bend * Mathf.Sin(side * (i % 4 < 2 ? 0.21f : 0.19f)) + aside;
            Vector3 place = i % 4 < 2 ? new(middle, 0f, side) : new(side, 0f, middle);
            if (Land.Pond(place) < 1f || Land.Border(place) > 1f)
                continue;
            float size = Random.Range(0.3f, 0.55f);
            Solid step = Solid
                .Lathe(6, (size, 0f), (size * 0.9f, 0.024f), (0f, 0.026f))
                .Scale(1f, 1f, Random.Range(0.7f, 1f))
                .Paint(stone.Deeper(Random.Range(0.05f, 0.2f)));
            Put(step, place, Random.Range(0f, 360f));
        }

        // Counts degrees from the x axis, whereas Ruins and AtShore count their angles from z.
        static Vector2 Polar(float degrees, float radius)
        {
            (float sin, float cos) = Mathf.SinCos(degrees * Mathf.Deg2Rad);
            return new(cos * radius, sin * radius);
        }
    }

    /// <summary>The boulders around the arena, with gaps only where the paths run out between two pillars.</summary>
    private void Rocks()
    {
        for (int i = 0; i < 64; i++)
        {
            float angle = i * MathF.Tau / 64f;
            Vector3 place = OnBorder(angle, 0.9f + Random.Range(-0.1f, 0.5f));
            float size = Random.Range(2f, 3f);
            float tall = Random.Range(1.3f, 2.5f);
            Put(
                Props.Rock(100 + i, size, tall, size * 0.9f).Occlude(0.4f, 0.7f, ground: true),
                place,
                Random.Range(0f, 360f)
            );
            if (i % 4 == 0)
            {
                float small = Random.Range(0.5f, 0.9f);
                Put(
                    Props.Rock(300 + i, small, small * 0.8f, small).Occlude(0.4f, 0.4f, ground: true),
                    OnBorder(angle + 0.03f, -0.5f),
                    Random.Range(0f, 360f)
                );
            }
        }
        (float X, float Z, float Size)[] lone =
        [
            (-8f, 12.5f, 1.9f),
            (13.5f, 7f, 1.7f),
            (-14.5f, -5.5f, 1.8f),
            (5.5f, -15.5f, 1.5f),
        ];
        foreach ((float x, float z, float size) in lone)
        {
            // Rock number and heading follow from the position, so moving a rock also changes its
            // look: x = -8 gives number 144 and -320 degrees.
            var place = new Vector3(x, 0f, z);
            Vector3 beside = place + new Vector3(size * 0.62f, 0f, 0.3f);
            Put(
                Props.Rock((int)(x * 7f + 200f), size, size * 0.9f, size * 0.85f).Occlude(0.4f, 0.6f, ground: true),
                place,
                x * 40f
            );
            Put(
                Props
                    .Rock((int)(z * 7f + 400f), size * 0.45f, size * 0.4f, size * 0.45f)
                    .Occlude(0.4f, 0.4f, ground: true),
                beside,
                z * 40f
            );
            Block(place, size * 0.5f, 2f);
            Block(beside, size * 0.22f, 1f);
        }
    }

    private void Woods()
    {
        Color[] greens = [Palette.Leaf, Palette.Hex("5DAF4A"), Palette.Hex("A6CC4A"), Palette.Moss];
        for (int i = 0; i < 52; i++)
        {
            float angle = (i + Random.Range(-0.3f, 0.3f)) * MathF.Tau / 52f;
            // The remainder of i makes three staggered rows, beginning at offsets of 2.8, 4.9 and
            // 7 from the border, each loosened by up to 0.8.
            float back = 2.8f + i % 3 * 2.1f + Random.Range(0f, 0.8f);
            Vector3 place = OnBorder(angle, back) + Vector3.Up * 0.3f;
            if (place.z < -Land.Half)
                continue; // Cameras look north, so trees here would hide the view.
            // The fir test comes first, so among the multiples of 11 only 0, 22 and 44 can become
            // rose trees; 11 and 33 are firs.
            Tree tree = i % 5 is 1 or 3
                ? Plants.Fir(i, Palette.Fir.To(Palette.Moss, Random.NextSingle() * 0.4f))
                : Plants.Broadleaf(i, i % 11 == 0 ? Palette.Rose : greens[i % 4]);
            Put(tree, place, Random.Range(1.15f, 1.6f));
        }
        (float X, float Z, int Kind)[] inside =
        [
            (-11f, 9f, 0),
            (8.5f, 12.5f, 1),
            (-10.5f, -12f, 2),
            (15f, -2.8f, 0),
            (-15.5f, 3.5f, 1),
            (3.9f, -13.2f, 2),
        ];
        foreach ((float x, float z, int kind) in inside)
        {
            var place = new Vector3(x, 0f, z);
            Put(
                kind == 2
                    ? Plants.Fir((int)x + 50, Palette.Fir, Plants.Headroom)
                    : Plants.Broadleaf((int)x + 50, kind == 1 ? Palette.Rose : Palette.Leaf),
                place,
                1.1f
            );
            // Blocks a circle around the trunk, not all the ground under the crown.
            Block(place, 0.35f, 2f);
        }
    }

    /// <summary>
    /// Broken columns around the square. The two in the south are low and further away, because cameras look north and
    /// the controls cover that part of the screen.
    /// </summary>
    private void Ruins()
    {
        // The order matches the angles 45, 135, 225 and 315 degrees from north. The cosine is
        // negative for the middle two, so these low columns stand at 7.2 instead of 5.5.
        float[] heights = [2.5f, 0.7f, 0.65f, 1f];
        for (int i = 0; i < 4; i++)
        {
            (float sin, float cos) = Mathf.SinCos((45f + i * 90f) * Mathf.Deg2Rad);
            Vector3 place = new Vector3(sin, 0f, cos) * (cos < 0f ? 7.2f : 5.5f);
            Put(Props.Column(i + 3, heights[i]).Occlude(0.4f, 0.4f, ground: true), place, i * 30f);
            Block(place, 0.45f, heights[i]);
        }
        // The column is made standing, so it is turned onto its side and pulled back by half its
        // length of 1.6. That centres it on its place, where a circle of 0.8 covers it.
        Solid fallen = Props.Column(9, 1.6f).Turn(90f, 0f, 0f).Move(0f, 0.3f, -0.8f);
        Put(fallen.Occlude(0.4f, 0.4f, ground: true), new(-7.2f, 0f, -5.2f), 35f);
        Block(new(-7.2f, 0f, -5.2f), 0.8f, 0.6f);
    }

    /// <summary>
    /// The two sides' corners: boxes between two flags, from which fences lead to the rocks; and lanterns along the paths.
    /// </summary>
    private void Camps()
    {
        foreach (
            (Vector3 camp, Color color, float heading) in ((Vector3, Color, float)[])
                [(new(-13f, 0f, 14f), Palette.Azure, 140f), (new(14f, 0f, 13.5f), Palette.Ruby, 220f)]
        )
        {
            // The offsets below are in the camp's own axes and turn brings them into the arena's,
            // so heading alone swings the whole camp around.
            Quaternion turn = Quaternion.Euler(0f, heading, 0f);
            (Solid pole, Solid cloth) = Props.Banner(color);
            foreach (float side in (float[])[-1f, 1f])
            {
                Vector3 place = camp + turn * new Vector3(side * 1.6f, 0f, 0f);
                Put(pole, place, heading);
                Put(cloth, place, heading, material: Materials.Leaves);
                Block(place, 0.2f, 2f);
                // The direction is about 1 long (0.83 and 0.56 squared add up to 1.0), which
                // FenceOff needs because it measures distances along it.
                FenceOff(place, turn * new Vector3(side * 0.83f, 0f, -0.56f));
            }
            Box(Props.Crate(), camp + turn * new Vector3(-0.6f, 0f, -1f), heading + 12f, 0.55f);
            Box(Props.Crate().Scale(0.8f), camp + turn * new Vector3(0.45f, 0f, -1.4f), heading - 20f, 0.45f);
            Box(Props.Barrel(), camp + turn * new Vector3(1.3f, 0f, -0.9f), heading, 0.4f);
            // Rests on the first crate, so it gets neither ground shading nor a circle of its own.
            Put(
                Props.Crate().Scale(0.7f).Occlude(0.4f, 0.3f),
                camp + turn * new Vector3(-0.5f, 0.82f, -1f),
                heading + 40f
            );
        }
        (Solid post, Solid light) = Props.Lantern();
        (float X, float Z, float Heading)[] posts =
        [
            (3.1f, 8.2f, 180f),
            (-2f, -8.8f, 0f),
            (8.6f, 3.7f, 90f),
            (-8.8f, -3.9f, 270f),
            (2.2f, 15.6f, 180f),
            (-15.8f, 2.2f, 90f),
        ];
        foreach ((float x, float z, float heading) in posts)
        {
            var place = new Vector3(x, 0f, z);
            Put(post, place, heading);
            Put(light, place, heading, material: Materials.Glow);
            Block(place, 0.2f, 2f);
        }

        void Box(Solid solid, Vector3 place, float heading, float radius)
        {
            Put(solid.Occlude(0.4f, 0.35f, ground: true), place, heading);
            Block(place, radius, 1f);
        }
    }

    /// <summary>A fence from a place to the border, so that nobody hides behind a camp where no monster fits in.</summary>
    private void FenceOff(Vector3 from, Vector3 way)
    {
        const float Part = 1.9f;
        // A positive turn about the vertical axis takes x towards -z, hence the minus sign. A way
        // of (0, 0, -1) gives 90 degrees.
        float heading = Mathf.Atan2(-way.z, way.x) * Mathf.Rad2Deg;
        // Tests a point near the part's beginning: the first part sits at 1.14 and is tested at
        // 0.38. The last one may therefore run past the border instead of leaving a gap. Both
        // loops end only once the border is reached, so way has to lead outwards.
        for (float far = Part * 0.6f; Border(from + way * (far - Part * 0.4f)) < 0f; far += Part)
            Put(Props.Fence((int)(far * 9f)).Occlude(0.35f, 0.3f, ground: true), from + way * far, heading);
        // Circles of radius 0.25 set 0.6 apart leave gaps of only 0.1 between them.
        for (float far = 0.6f; Border(from + way * far) < 0f; far += 0.6f)
            Block(from + way * far, 0.25f, 1f);
    }

    private void Shore()
    {
        for (int i = 0; i < 26; i++)
        {
            float angle = i * MathF.Tau / 26f + Random.Range(-0.08f, 0.08f);
            Vector3 edge = AtShore(angle, Random.Range(0.25f, 0.6f));
            float size = Random.Range(0.25f, 0.75f);
            if (i % 3 != 2)
                Put(
                    Props.Rock(500 + i, size, size * 0.7f, size, mossy: false).Occlude(0.35f, 0.3f, ground: true),
                    edge,
                    i * 50f
                );
            if (i % 4 == 1)
                Put(Plants.Reeds(i), AtShore(angle, -0.35f), i * 70f, material: Materials.Grass);
            // A frozen pond skips the draw for the pad's place as well, so what is drawn
            // afterwards, such as the meadow, comes out differently. The height is set by hand
            // because AtShore keeps that of the pond's centre.
            if (i % 3 == 0 && !climate.IsFrozen)
                Put(
                    Plants.LilyPad(i, i % 2 == 0),
                    AtShore(angle, Random.Range(-2.6f, -1f)) with
                    {
                        y = Land.WaterLevel + 0.02f,
                    },
                    i * 33f
                );
        }
    }

    /// <summary>Bushes, tufts and flowers wherever there is room.</summary>
    private void Meadow()
    {
        for (int i = 0; i < 420; i++)
        {
            // Each round draws exactly two numbers whether or not a plant results, so rejecting
            // one place leaves the others where they are.
            var place = new Vector3(Random.Range(-18.5f, 18.5f), 0f, Random.Range(-18.5f, 18.5f));
            float patch = Noise.At(place.x * 0.25f, place.z * 0.25f, 12);
            if (
                !Land.IsFree(place, 0.25f)
                || Clearings.Any(clear => Vector3.Distance(clear, place) < 1.2f)
                || IsBlocked(place, 0.2f)
            )
                continue;
            // Every third round is meant for a flower and stays empty where patch is 0.5 or less,
            // rather than growing a tuft. With patch at 0.6, i = 6 gives a milk-coloured flower
            // and i = 9 a violet one.
            if (i % 3 == 0 && patch > 0.5f)
                Put(
                    Plants.Flower(
                        i,
                        patch > 0.68f ? Palette.Rose
                            : i % 2 == 0 ? Palette.Milk
                            : Palette.Violet.Lighter(0.3f)
                    ),
                    place,
                    scale: 1.3f,
                    material: Materials.Grass
                );
            else if (i % 3 != 0)
                Put(Plants.Tuft(i, 4), place, scale: 1.2f, material: Materials.Grass);
        }
        (float X, float Z)[] bushes =
        [
            (-4.6f, 10.5f),
            (11f, 9.2f),
            (-12.8f, -9f),
            (-5.5f, -15f),
            (16f, 4.6f),
            (6f, 6.4f),
            (-16.5f, 9f),
            (15.8f, -15f),
            (-6.3f, 6.2f),
        ];
        foreach ((float x, float z) in bushes)
        {
            var place = new Vector3(x, 0f, z);
            // For (-4.6, 10.5) this is 38 + 100 = 138: even, so moss-coloured, and divisible by 3,
            // so with berries.
            int seed = (int)(x * 3f + z * 5f) + 100;
            Put(
                Plants
                    .Bush(seed, seed % 2 == 0 ? Palette.Moss : Palette.Leaf, berries: seed % 3 == 0)
                    .Occlude(0.4f, 0.4f, ground: true),
                place,
                seed * 40f,
                1.2f,
                Materials.Leaves
            );
            // Blocked only after the scatter above, so tufts and flowers may stand inside a bush.
            Block(place, 0.6f, 1f);
        }
    }

    /// <summary>
    /// Walks from the pond's centre outwards in steps of 0.05 until Pond reaches the wanted value,
    /// so the result can overshoot by up to one step. A negative value for outside gives a place in
    /// the water.
    /// </summary>
    private static Vector3 AtShore(float angle, float outside)
    {
        (float sin, float cos) = Mathf.SinCos(angle);
        var way = new Vector3(sin, 0f, cos);
        float far = 0f;
        while (Land.Pond(Land.PondCenter + way * far) < outside)
            far += 0.05f;
        return Land.PondCenter + way * far;
    }
}
