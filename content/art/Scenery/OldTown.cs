/*
 * Builds one town square in two states, with isRuin choosing what stands at largely shared places.
 * Build first adds the ground, the paving and the moon, then lets each group of objects put its
 * meshes into the scene. Border limits the paving, places the houses and bounds the weeds, while
 * Grass decides where the ruin's paving has gone. Paving, Woods and Weeds draw from the same
 * Random, so the order of the calls affects their results.
 */
using Engine;

namespace Art;

/// <summary>
/// The square of a town with a gate in its wall: either intact, on an evening long ago, or as a ruin. Everything is in
/// the same place in both.
/// </summary>
public sealed class OldTown(string path, bool isRuin) : Battleground(path, seed: 17)
{
    private const float HalfWidth = 12f;
    private const float South = -12f;
    private const float North = 19.5f;

    /// <summary>Where the paving begins, around the moon.</summary>
    private const float MoonRadius = 2.2f;

    private static readonly Color[] plasters = [Palette.Cloth, Palette.Hex("E3B9A4"), Palette.Hex("B9C4DC")];
    private static readonly Color[] roofs = [Palette.Ruby.Deeper(0.15f), Palette.Navy, Palette.Chestnut];

    private readonly Climate climate = isRuin ? Climate.Autumn : Climate.Dusk;

    public override float Border(Vector3 point) => Oblong(point, HalfWidth, South, North);

    protected override Climate ClimateAt(Vector3 place) => climate;

    protected override void Build(Model model)
    {
        model
            .With("Ground", Ground(ColorAt, Border, Grass), Materials.Ground)
            .With("Paving", Paving(), Materials.Ground)
            .With("Moon", Moon(), Materials.Ground);
        Houses();
        Walls();
        Corners();
        Woods();
        Square();
        // Comes after Square, because it asks IsBlocked about the places that Square has blocked.
        if (isRuin)
            Weeds();
    }

    /// <summary>Negative where grass has replaced the paving.</summary>
    private float Grass(Vector3 point) => isRuin ? 0.64f - Noise.At(point.x * 0.2f, point.z * 0.2f, 37) : 1f;

    /// <summary>Of the grass, and of the joints between the stones.</summary>
    private Color ColorAt(Vector3 point, Vector3 middle)
    {
        // Varies from corner to corner, whereas the middle settles whether the whole triangle is
        // grass or joint.
        float rough = Noise.Rough(point.x * 0.4f, point.z * 0.4f, 5);
        return Border(middle) > 0f || Grass(middle) < 0f
            ? climate.DeepGrass.To(Palette.Moss, 0.3f + 0.5f * rough)
            : Palette.Hex(isRuin ? "A39A86" : "7F7692").Deeper(0.14f * rough);
    }

    /// <summary>Rings of stones around the moon, every third one light. In the ruin some are missing.</summary>
    private Solid Paving()
    {
        const float Width = 0.92f;
        const float Length = 1.35f;
        const float Joint = 0.07f;
        Color dark = Palette.Hex(isRuin ? "BDB2A2" : "9A90AC");
        Color light = Palette.Hex(isRuin ? "D9CBB2" : "BDB0C0");
        var paving = new Solid();
        for (int ring = 0; MoonRadius + ring * Width < North; ring++)
        {
            float inner = MoonRadius + ring * Width;
            // Rounding down makes the stones slightly longer than Length, so that a ring closes
            // without a remainder. The first ring has 10.24 lengths and gets 10 stones of 1.38
            // each.
            int count = (int)(inner * MathF.Tau / Length);
            float share = MathF.Tau / count;
            for (int i = 0; i < count; i++)
            {
                // The shift of 0.4 stones per ring keeps the joints of neighbouring rings apart.
                float angle = (i + ring * 0.4f) * share;
                Vector3 place = Toward(angle) * (inner + Width / 2f);
                // Drawn even for stones that are then left out. Neither this draw nor the next
                // depends on isRuin, so both states use up the same numbers here.
                Color color = (ring % 3 == 0 ? light : dark).Deeper(Random.Range(0f, 0.12f));
                // The random limit frays the edges of the overgrown patches; in the intact town
                // Grass is 1 and always passes. Dividing Joint by the radius turns the gap into an
                // angle.
                if (Border(place) < 0f && Grass(place) > Random.Range(-0.04f, 0.08f))
                    paving.Add(Stone(angle, share - Joint / inner, inner).Paint(color));
            }
        }
        // Raised slightly so that the stones don't flicker against the ground in the same plane.
        return paving.Move(0f, 0.012f, 0f);

        // Side 0 is the outer edge and side 1 the inner one. Leaving Joint out of the width makes
        // the gap to the next ring.
        static Solid Stone(float middle, float angle, float inner) =>
            Solid.Grid(
                1,
                1,
                (end, side) => Toward(middle + angle * (end - 0.5f)) * (inner + (1 - side) * (Width - Joint))
            );
    }

    /// <summary>The moon in the centre of the square, the symbol of the town.</summary>
    private Solid Moon()
    {
        Color night = Palette.Navy.To(Palette.Stone, isRuin ? 0.55f : 0.2f);
        Color shine = Palette.Lemon.To(Palette.Stone, isRuin ? 0.3f : 0f);
        // The disc ends 0.05 inside the paving. Enlarged 4.2 times and laid flat, the crescent
        // reaches about 1.96 from the centre and so stays on the disc, 0.004 above it.
        return Solid
            .Lathe(24, (MoonRadius - 0.05f, 0f), (0f, 0f))
            .Move(0f, 0.012f, 0f)
            .Paint(night)
            .Add(MoonGate.Moon().Scale(4.2f, 4.2f, 0.3f).Turn(90f, 30f, 0f).Move(0.2f, 0.016f, 0f).Paint(shine));
    }

    /// <summary>Houses along both sides and behind the wall, turned so that the camera sees their windows.</summary>
    private void Houses()
    {
        // Even numbers stand on the left and odd ones on the right, in pairs at z = -8.5, -3.5 and
        // so on to 16.5.
        for (int i = 0; i < 12; i++)
        {
            float side = i % 2 == 0 ? -1f : 1f;
            float z = -8.5f + i / 2 * 5f;
            float x = HalfWidth;
            // Walks inwards to the border, which is narrower at the round corners, so the houses
            // follow its curve 2.4 outside. The same x serves both sides, so the border has to be
            // symmetrical.
            while (Border(new(x, 0f, z)) > 0f)
                x -= 0.1f;
            Home(i, new(side * (x + 2.4f), 0f, z), side * -128f);
        }
        for (int i = 0; !isRuin && i < 4; i++)
            Home(i, new(i * 5.4f - 8.1f, 0f, North + 3f), 180f);
    }

    private void Home(int seed, Vector3 place, float heading)
    {
        // A ruin is a wall moved 1.9 towards the square, a tree behind it, and an arch for every
        // third seed.
        if (isRuin)
        {
            // In the ruin, the fronts of neighbouring houses have collapsed.
            Vector3 front = place with
            {
                x = place.x - MathF.Sign(place.x) * 1.9f,
            };
            Put(
                OldStones.Wall(seed, columns: 6, rows: 2 + seed % 3).Occlude(0.4f, 0.4f, ground: true),
                front,
                90f,
                1.25f
            );
            if (seed % 3 == 0)
                Put(OldStones.Arch(seed).Occlude(0.4f, 0.4f, ground: true), place, heading, 1.25f);
            Put(Plants.Broadleaf(seed, Palette.Moss), place + new Vector3(MathF.Sign(place.x) * 2f, 0f, 2f), 1.3f);
            return;
        }
        (Solid house, Solid light) = Buildings.TownHouse(plasters[seed % 3], roofs[seed / 2 % 3]);
        Put(house.Occlude(0.4f, 0.5f, ground: true), place, heading);
        // Put separately because the windows need the glowing material, and it gets no occlusion.
        Put(light, place, heading, material: Materials.Glow);
    }

    /// <summary>
    /// The town wall: high in the north, low in the south, where it would hide the view. Its gate is closed; in the ruin it
    /// is missing.
    /// </summary>
    private void Walls()
    {
        for (int i = 0; i < 6; i++)
        {
            // Gives 4.2, 8.2 and 12.2 on each side, which leaves the middle open for the gate.
            float x = (i % 3 * 4f + 4.2f) * (i < 3 ? -1f : 1f);
            Solid wall = isRuin ? OldStones.Wall(i + 40, columns: 6, rows: 6) : Buildings.TownWall();
            Put(wall.Occlude(0.4f, 0.4f, ground: true), new(x, 0f, North - 0.5f), 180f);
        }
        if (!isRuin)
            Put(Buildings.TownGate().Occlude(0.4f, 0.4f, ground: true), new(0f, 0f, North - 0.5f), 180f);
        // Nine pieces of 2.9 stand end to end, centred on x = 0.
        for (int i = 0; i < 9; i++)
        {
            Solid parapet = isRuin
                ? OldStones.Wall(i + 60, columns: 4, rows: 1)
                : Solid
                    .Box(2.9f, 0.5f, 0.5f, 0.05f)
                    .Move(0f, 0.25f, 0f)
                    .Paint(Palette.Stone.Deeper(0.2f), Palette.Stone);
            Put(parapet.Occlude(0.4f, 0.3f, ground: true), new((i - 4f) * 2.9f, 0f, South - 0.1f));
        }
    }

    /// <summary>What lies in the corners beside the gate, where the border is round and the wall isn't.</summary>
    private void Corners()
    {
        (float X, float Z)[] places = [(10.4f, 15.9f), (9.95f, 16.75f), (9.4f, 17.5f)];
        // Each place is used twice, the second time mirrored in x. The middle pair are barrels and
        // the others crates.
        for (int i = 0; i < 2 * places.Length; i++)
        {
            (float x, float z) = places[i / 2];
            Solid thing =
                isRuin ? Props.Rock(i + 20, 1f, 0.8f, 0.9f)
                : i / 2 == 1 ? Props.Barrel()
                : Props.Crate();
            Put(thing.Occlude(0.4f, 0.35f, ground: true), new(i % 2 == 0 ? x : -x, 0f, z), i * 35f);
        }
    }

    /// <summary>Trees that hide the edge of the ground behind the wall.</summary>
    private void Woods()
    {
        const int Rows = 4;
        const int Columns = 13;
        float beginning = North + (isRuin ? 2.6f : 6f); // Leaves room for the houses.
        for (int i = 0; i < Rows * Columns; i++)
        {
            int row = i / Columns;
            // Columns run from -25.2 to 25.2, and odd rows are shifted by half a gap, so that
            // trees fill the spaces of the row in front.
            float x = (i % Columns - Columns / 2 + row % 2 * 0.5f) * 4.2f;
            var place = new Vector3(x + Random.Range(-0.8f, 0.8f), 0f, beginning + row * 3.6f);
            float size = Random.Range(1.4f, 2f) + row * 0.15f;
            // Remainders 0, 2 and 4 give firs, so three trees in five are firs, without a plain
            // alternation.
            if (i % 5 % 2 == 0)
                Put(Plants.Fir(i, Palette.Fir), place, size);
            else
                Put(Plants.Broadleaf(i, Palette.Leaf), place, size);
        }
    }

    private void Square()
    {
        Stand(Buildings.Well(), new(-2.8f, 0f, 4.2f), 15f, 1f);
        foreach (
            (float x, float z, float heading) in ((float, float, float)[])[(-8.9f, 10.6f, 140f), (8.9f, 10f, 220f)]
        )
        {
            var place = new Vector3(x, 0f, z);
            Solid stall = isRuin ? OldStones.Wall((int)z, columns: 4, rows: 2) : Buildings.Stall();
            Put(stall.Occlude(0.4f, 0.4f, ground: true), place, heading);
            // A stall is wide, so two blocks, 0.9 to each side along its turned length, cover it
            // together.
            foreach (float side in (float[])[-0.9f, 0.9f])
                Block(place + Quaternion.Euler(0f, heading, 0f) * Vector3.Right * side, 0.8f, 1f);
        }
        foreach ((float x, float z) in ((float, float)[])[(-5.8f, 15f), (5.2f, 14.6f)])
        {
            var place = new Vector3(x, 0f, z);
            // The trees are larger in the ruin, but the block around the trunk keeps its size.
            Put(Plants.Broadleaf((int)x + 30, Palette.Leaf), place, isRuin ? 1.3f : 1f);
            Block(place, 0.35f, 2f);
        }
        (Solid post, Solid light) = Props.Lantern();
        foreach (
            (float x, float z, float heading) in ((float, float, float)[])
                [(3.1f, 8.2f, 180f), (-2f, -8.8f, 0f), (8.6f, 3.7f, 90f), (-8.8f, -3.9f, 270f)]
        )
        {
            var place = new Vector3(x, 0f, z);
            Put(post, place, heading);
            Put(light, place, heading, material: Materials.Glow);
            Block(place, 0.2f, 2f);
        }
    }

    private void Weeds()
    {
        // These are attempts, not a count of tufts: places on paving, outside the border or near
        // something blocked are passed over.
        for (int i = 0; i < 260; i++)
        {
            var place = new Vector3(Random.Range(-12f, 12f), 0f, Random.Range(-12f, 18f));
            if (Grass(place) < -0.02f && Border(place) < 0f && !IsBlocked(place, 0.2f))
                Put(Plants.Tuft(i, 4), place, scale: 1.2f, material: Materials.Grass);
        }
    }
}
