/*
 * Builds the boss as two meshes on one skeleton: Stones gives the painted rock, Embers the parts
 * that take the glowing material. Both place their solids in unscaled coordinates and tie them to
 * bones by name; Make then scales them by the same Size that it hands to Giant for the rig and the
 * clips. Limbs are modelled once, on the right with positive x, and mirrored. The bone names used
 * here have to exist in the rig that Giant returns.
 */
using Engine;

namespace Art;

/// <summary>The boss: an old mountain that woke up. Mossy boulders around a glowing heart, crowned with crystals.</summary>
public static class Golem
{
    /// <summary>
    /// Rig, both meshes and the clips all take this one factor; scaling just some of them would
    /// pull the stones off their bones. A crystal tip at height 2 ends up at 3.5.
    /// </summary>
    private const float Size = 1.75f;
    private static readonly Color Rock = Palette.Hex("9C93B0");
    private static readonly Color Moss = Palette.Hex("86B94E");
    private static readonly Color Fire = Palette.Hex("FF9A3D");

    public static Model Make()
    {
        Rig rig = Giant.Rig(Size);
        return new Model("Golem", rig)
            .With("BodyMesh", Stones().Occlude(0.55f, 0.4f).Scale(Size), Materials.Faceted)
            .With("BodyMesh", Embers().Scale(Size), Materials.Glow)
            .With(Giant.Motions(Size, 1.3f, 2.8f));
    }

    /// <summary>Weathered stone with moss wherever it faces the sky.</summary>
    private static Solid Boulder(
        int seed,
        float width,
        float height,
        float depth,
        float x,
        float y,
        float z,
        string bone
    )
    {
        // The boulder is moved before it is painted because the moss rule reads its height in the
        // whole figure: below 0.6 none grows, which keeps the feet bare. Above that, a normal.y of
        // 0.35 gives no moss, 0.575 half and 0.8 the full amount.
        return Solid
            .Stone(seed, width, height, depth, cuts: 16)
            .Move(x, y, z)
            .PaintSlopes(
                (point, normal) =>
                    Rock.Deeper(0.12f * (1f - normal.y))
                        .To(
                            Moss.To(Palette.Lemon, 0.2f),
                            point.y > 0.6f ? Mathf.InverseLerp(0.35f, 0.8f, normal.y) : 0f
                        )
            )
            .Ride(bone);
    }

    private static Solid Stones()
    {
        Solid side = new Solid().Add(
            Boulder(11, 0.46f, 0.44f, 0.46f, 0.5f, 1.32f, 0.02f, "ArmR"),
            Boulder(12, 0.26f, 0.34f, 0.28f, 0.6f, 1.02f, 0.03f, "ArmR"),
            Boulder(13, 0.38f, 0.46f, 0.4f, 0.67f, 0.72f, 0.06f, "ForeR"),
            Boulder(14, 0.4f, 0.36f, 0.42f, 0.7f, 0.42f, 0.11f, "HandR"),
            Boulder(15, 0.15f, 0.2f, 0.16f, 0.52f, 0.42f, 0.26f, "HandR"),
            Boulder(16, 0.32f, 0.34f, 0.34f, 0.21f, 0.48f, 0.01f, "LegR"),
            Boulder(17, 0.3f, 0.26f, 0.32f, 0.235f, 0.26f, 0.02f, "ShinR"),
            Boulder(18, 0.38f, 0.18f, 0.5f, 0.25f, 0.085f, 0.06f, "FootR")
        );
        Solid body = new Solid().Add(
            Boulder(1, 0.64f, 0.34f, 0.5f, 0f, 0.66f, 0f, "Hips"),
            Boulder(2, 0.96f, 0.62f, 0.7f, 0f, 1.16f, -0.02f, "Chest"),
            Boulder(3, 0.36f, 0.3f, 0.3f, 0.2f, 1.42f, -0.2f, "Chest"),
            Boulder(4, 0.4f, 0.34f, 0.34f, -0.17f, 1.42f, -0.2f, "Chest"),
            Boulder(5, 0.5f, 0.4f, 0.44f, 0f, 1.52f, 0.24f, "Head"),
            Boulder(6, 0.4f, 0.17f, 0.3f, 0f, 1.345f, 0.33f, "Head")
        );
        // A heavy brow over the eyes, and a small tree that has grown on the shoulder.
        Solid brow = Solid
            .Box(0.46f, 0.085f, 0.14f, 0.02f)
            .Shape(static point => point with { y = point.y + MathF.Abs(point.x) * 0.2f })
            .Flat()
            .Move(0f, 1.595f, 0.43f)
            .Paint(Rock.Deeper(0.25f))
            .Ride("Head");
        Solid trunk = Solid
            .Tube(
                5,
                (new(-0.36f, 1.5f, -0.1f), 0.04f),
                (new(-0.4f, 1.64f, -0.12f), 0.028f),
                (new(-0.38f, 1.76f, -0.12f), 0f)
            )
            .Paint(Palette.Bark);
        Solid crown = new Solid()
            .Add(
                Solid.Stone(30, 0.3f, 0.25f, 0.3f).Move(-0.4f, 1.78f, -0.12f),
                Solid.Stone(31, 0.2f, 0.17f, 0.2f).Move(-0.29f, 1.7f, -0.06f)
            )
            .PaintSlopes(static (_, normal) => Palette.Moss.To(Palette.Lemon, 0.25f + 0.3f * normal.y));
        // Only the limbs are mirrored. The body already sits on the middle line, and the tree has
        // to stay on one shoulder, so both join after the mirroring.
        return new Solid().Add(side.AddMirrored(), body, brow, trunk.Ride("Chest"), crown.Ride("Chest"));
    }

    private static Solid Embers()
    {
        Solid heart = Solid.Stone(21, 0.34f, 0.3f, 0.2f, cuts: 8).Move(0f, 0.93f, 0.13f).Ride("Spine");
        Solid chest = Solid
            .Plate(
                0.08f,
                0.02f,
                0.03f,
                new(0f, -0.13f),
                new(0.075f, -0.02f),
                new(0.03f, 0.12f),
                new(-0.03f, 0.12f),
                new(-0.075f, -0.02f)
            )
            .Move(0f, 1.17f, 0.325f)
            .Ride("Chest");
        Solid eye = Solid
            .Ball(0.042f, 6, 5)
            .Scale(1.3f, 0.8f, 0.7f)
            .Turn(0f, 0f, 14f)
            .Move(0.105f, 1.525f, 0.455f)
            .Ride("Head")
            .AddMirrored();
        // Each ball sits where two limb boulders meet, such as at height 0.89 between the stones
        // at 1.02 and 0.72, and rides on the lower of the two bones.
        Solid joints = new Solid()
            .Add(
                Solid.Ball(0.1f, 6, 5).Move(0.64f, 0.89f, 0.04f).Ride("ForeR"),
                Solid.Ball(0.11f, 6, 5).Move(0.69f, 0.56f, 0.09f).Ride("HandR"),
                Solid.Ball(0.1f, 6, 5).Move(0.225f, 0.36f, 0.02f).Ride("ShinR")
            )
            .AddMirrored();
        // Painted before the crystals join, which have colors of their own. The eyes, near z
        // 0.455, are past the limit of 0.3 and get half lemon; the heart and the joints lie behind
        // it and get a tenth.
        Solid warm = new Solid()
            .Add(heart, chest, eye, joints)
            .Paint(point => Fire.To(Palette.Lemon, point.z > 0.3f ? 0.5f : 0.1f));
        var crystals = new Solid();
        (float X, float Z, float Tall, float Lean)[] crown =
        [
            (0f, 0.3f, 0.34f, 0f),
            (0.13f, 0.25f, 0.26f, -16f),
            (-0.13f, 0.25f, 0.28f, 16f),
            (0.2f, 0.14f, 0.2f, -30f),
            (-0.2f, 0.14f, 0.2f, 30f),
        ];
        foreach ((float x, float z, float tall, float lean) in crown)
        {
            // The profile starts 0.05 below the foot, so that the crystal is sunk into the head,
            // is widest at 60% of its height and closes at the tip. The lean has the opposite sign
            // of x, which tilts the outer crystals outwards.
            crystals.Add(
                Solid
                    .Lathe(5, (0.03f, -0.05f), (0.05f, tall * 0.6f), (0f, tall))
                    .Flat()
                    .Turn(-8f, 0f, lean)
                    .Move(x, 1.66f, z)
            );
        }
        // The result isn't assigned: these calls, like Add above, change the solid in place.
        // Height brings up to 0.7 of the pink, reached at 2, where the tallest crystal ends (1.66
        // + 0.34); normal.x shifts that by up to 0.25, so that left and right facets differ.
        crystals
            .PaintFaces(
                static (middle, normal) =>
                    Palette.Violet.To(
                        Palette.Hex("FF9BE0"),
                        Mathf.InverseLerp(1.66f, 2f, middle.y) * 0.7f + 0.25f * normal.x
                    )
            )
            .Ride("Head");
        return new Solid().Add(warm, crystals);
    }
}
