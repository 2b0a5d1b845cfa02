/*
 * Builds the models of things lying or hovering in the arena and the flat marks for rune zones.
 * Coin, Rune and Spirit hang one mesh on the bone "Item" and animate only that bone, in whole
 * cycles so that the loop closes. Jar instead gives each shard a bone of its own, so that "Break"
 * can throw them one by one. The angles and heights in Shard have to agree with the bones that Jar
 * places.
 */
using Engine;

namespace Art;

/// <summary>Objects for players to pick up or capture: coins, breakable jars, and runes with their rings.</summary>
public static class Loot
{
    /// <summary>
    /// Sectors around the jar. It has a lower and an upper row, so there are twice as many shards
    /// and bones.
    /// </summary>
    private const int Shards = 6;

    public static Model Coin()
    {
        Rig rig = new Rig().Bone("Item", null, 0f, 0.25f, 0f);
        // The lathed disc lies flat and is turned by 90 degrees to stand upright. The star is
        // added after that turn and so isn't turned with it.
        Solid coin = new Solid()
            .Add(
                Solid
                    .Lathe(16, (0f, -0.03f), (0.13f, -0.03f), (0.14f, -0.045f), (0.18f, -0.045f))
                    .Add(
                        Solid.Lathe(16, (0.18f, -0.045f), (0.18f, 0.045f)),
                        Solid.Lathe(16, (0.18f, 0.045f), (0.14f, 0.045f), (0.13f, 0.03f), (0f, 0.03f))
                    )
                    .Smooth(30f)
                    .Paint(Palette.Amber, Palette.Lemon)
                    .Turn(90f, 0f, 0f)
            )
            .Add(Solid.Star(0.1f, 0.085f).Paint(Palette.Lemon.Lighter(0.4f)));
        return new Model("Coin", rig)
            .With("Mesh", coin, on: "Item")
            .With(new Motion("Idle", 1.2f, loops: true).Turn("Item", static course => new(0f, 360f * course, 0f)));
    }

    /// <summary>A jar made of shards, which fly apart when it breaks.</summary>
    public static Model Jar()
    {
        var rig = new Rig();
        var jar = new Solid();
        var bursting = new Motion("Break", 0.8f) { Stays = true };
        for (int i = 0; i < Shards * 2; i++)
        {
            string bone = $"Shard{i}";
            bool isUpper = i >= Shards;
            // The middle of the sector: shard 0 covers 0 to 60 degrees and heads for 30. The minus
            // below fits Shard, which puts the cosine in x and the sine in z.
            float heading = (i % Shards + 0.5f) * 360f / Shards;
            Vector3 way = Quaternion.AngleAxis(-heading, Vector3.Up) * Vector3.Right;
            // Puts the bone near the middle of its shard, so that the piece tumbles around itself
            // and not around the jar's foot.
            Vector3 middle = way * 0.25f + Vector3.Up * (isUpper ? 0.5f : 0.2f);
            rig.Bone(bone, null, middle.x, middle.y, middle.z);
            jar.Add(Shard(i % Shards, isUpper).Ride(bone));
            float speed = isUpper ? 3.4f : 2.2f;
            // Spreads the spins without a random source: i = 3 gives 291 % 240 = 51, so 351
            // degrees.
            float spin = 300f + i * 97 % 240;
            // The factor 0.8 repeats the motion's length and turns the course into seconds; change
            // both together. Height follows speed * t - 7 * t * t, and the maximum stops the bone
            // 0.05 above the ground. An upper shard rises about 0.41 and lands after about 0.59
            // seconds. Shrinking starts at a course of about 0.69 and ends at 0.001, just short of
            // zero.
            bursting
                .Shift(
                    bone,
                    course =>
                        way * (1.9f * course)
                        + Vector3.Up * MathF.Max(0.05f - middle.y, (speed - 7f * course * 0.8f) * course * 0.8f)
                )
                .Turn(bone, course => new(spin * course, spin * 0.6f * course, 0f))
                .Scale(bone, static course => Vector3.One * MathF.Min(1f, 3.2f * (1f - course) + 0.001f));
        }
        return new Model("Jar", rig)
            .With("Mesh", jar.Occlude(0.4f, 0.3f))
            .With(new Motion("Idle", 1f, loops: true), bursting);
    }

    /// <summary>A crystal that players capture by standing near it.</summary>
    public static Model Rune()
    {
        Rig rig = new Rig().Bone("Item", null, 0f, 0.9f, 0f);
        Solid crystal = Solid
            .Lathe(6, (0f, -0.42f), (0.2f, 0.08f), (0f, 0.42f))
            .Flat()
            .Paint(Palette.Azure, Palette.Sky.Lighter(0.5f));
        // Two bobs fit into one turn, and both are back at their beginning when the loop restarts.
        return new Model("Rune", rig)
            .With("Mesh", crystal, Materials.Glow, "Item")
            .With(
                new Motion("Idle", 4f, loops: true)
                    .Turn("Item", static course => new(0f, 360f * course, 0f))
                    .Shift("Item", static course => new(0f, 0.09f * Mathf.Sin(course * 2f * MathF.Tau), 0f))
            );
    }

    /// <summary>A shining drop that gives back the power for skills.</summary>
    public static Model Spirit()
    {
        Rig rig = new Rig().Bone("Item", null, 0f, 0.45f, 0f);
        Solid drop = Solid
            .Lathe(10, (0f, -0.24f), (0.14f, -0.19f), (0.19f, -0.07f), (0.14f, 0.07f), (0.05f, 0.22f), (0f, 0.32f))
            .Smooth()
            .Paint(Palette.Azure, Palette.Sky.Lighter(0.4f));
        return new Model("Spirit", rig)
            .With("Mesh", drop, Materials.Glow, "Item")
            .With(
                new Motion("Idle", 1.6f, loops: true)
                    .Shift("Item", static course => new(0f, 0.08f * Mathf.Sin(course * MathF.Tau), 0f))
                    .Scale("Item", static course => Vector3.One * (1f + 0.08f * Mathf.Sin(course * 2f * MathF.Tau)))
            );
    }

    /// <summary>One metre wide, to be scaled to a zone.</summary>
    public static Model RuneRing() =>
        new Model("RuneRing").With(
            "Mesh",
            Solid.Lathe(48, (0.5f, 0.03f), (0.475f, 0.03f)).Paint(Palette.Sky.Lighter(0.4f)),
            Materials.Glow
        );

    /// <inheritdoc cref="RuneRing"/>
    public static Model RuneDisc() =>
        new Model("RuneDisc").With(
            "Mesh",
            Solid
                .Lathe(40, (0.5f, 0.02f), (0.44f, 0.02f))
                .Add(Solid.Lathe(40, (0.4f, 0.02f), (0.385f, 0.02f)))
                .Paint(Palette.Azure.To(Palette.Sky, 0.5f)),
            Materials.Glow
        );

    /// <summary>
    /// Both profiles contain the point (0.33, 0.34), where the rows meet without a gap. A sector
    /// spans two columns of 30 degrees, and its last column has the angle of the next sector's
    /// first.
    /// </summary>
    private static Solid Shard(int sector, bool isUpper)
    {
        (float Radius, float Height)[] profile = isUpper
            ? [(0.33f, 0.34f), (0.28f, 0.52f), (0.15f, 0.62f), (0.15f, 0.68f), (0.2f, 0.72f)]
            : [(0.02f, 0.01f), (0.18f, 0.01f), (0.29f, 0.16f), (0.33f, 0.34f)];
        Solid outside = Solid.Grid(
            profile.Length - 1,
            2,
            (row, side) =>
            {
                (float sin, float cos) = Mathf.SinCos((sector * 2 + side) * MathF.PI / Shards);
                return new(cos * profile[row].Radius, profile[row].Height, sin * profile[row].Radius);
            }
        );
        // The points are still measured from the jar's axis, so scaling x and z pulls this copy
        // inwards and gives the wall its thickness. Flip makes it face the axis, to be seen once
        // the jar bursts.
        Solid inside = outside.Copy().Scale(0.93f, 1f, 0.93f).Flip().Paint(Palette.Chestnut.Deeper(0.2f));
        return outside
            .Smooth(50f)
            .Paint(static point =>
                point.y is > 0.36f and < 0.46f
                    ? Palette.Milk
                    : Palette.Coral.To(Palette.Chestnut, 0.5f - point.y * 0.5f)
            )
            .Add(inside);
    }
}
