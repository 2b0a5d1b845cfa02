/*
 * Assembles the ranger from parts common to the heroes and pieces of her own, as four meshes:
 * body, head, face and bow. One rig is used to bind the meshes and to build the model, so bone
 * names and positions agree. Body and head parts are modelled in place and tied to bones with
 * Ride; the bow is built around its grip at the origin instead, because it hangs from WeaponL. The
 * motions come from RangerMotions.
 */
using Engine;

namespace Art;

/// <summary>The ranger: leaf-green tunic and half cape, a long ponytail with a feather, a recurved bow and a full quiver.</summary>
public static class Ranger
{
    private static readonly Color Tunic = Palette.Hex("4FA84C");
    /// <summary>
    /// Shared by the half cape and the legs.
    /// </summary>
    private static readonly Color Dark = Palette.Hex("2C6B4F");
    /// <summary>
    /// Goes into both the hair mesh and the face, so the two change colour together.
    /// </summary>
    private static readonly Color Hair = Palette.Hex("6B3F66");

    public static Model Make()
    {
        Rig rig = Hero.Rig();
        // The bare skin is added after Occlude and so stays out of the head's shading pass. Rest
        // is handed over by itself, outside HeadsUp, and does not get the 17 the other motions
        // get.
        return new Model("Ranger", rig)
            .With("BodyMesh", Body(rig).Occlude())
            .With("HeadMesh", Head(rig).Occlude(0.45f).Add(Hero.Bare(Palette.Skin)))
            .With("Face", Hero.Face(Palette.Hex("C7762B"), Hair, 1f, Hero.Skull.Smile(-28f, 9f, 5f)))
            .With("Bow", Bow().Occlude(0.3f, 0.1f), on: "WeaponL")
            .With(RangerMotions.Rest())
            .With(Motion.HeadsUp(17f, RangerMotions.All()));
    }

    private static Solid Body(Rig rig)
    {
        // Shape cuts the hem into six points: the absolute sine of three times the angle peaks
        // every 60 degrees and is zero straight ahead. Only the two rings below y 0.72 are
        // lowered, by at most 0.05, so the shoulders stay round.
        Solid mantle = Solid
            .Lathe(12, (0.16f, 0.68f), (0.235f, 0.685f), (0.225f, 0.76f), (0.165f, 0.85f), (0.1f, 0.895f))
            .Scale(1f, 1f, 0.88f)
            .Shape(static point =>
                point.y < 0.72f
                    ? point with
                    {
                        y = point.y - 0.05f * MathF.Abs(Mathf.Sin(Mathf.Atan2(point.x, point.z) * 3f)),
                    }
                    : point
            )
            .Paint(Dark, Dark.Lighter(0.1f))
            .Ride("Chest");
        // At y 0.8 the cape's front lies near z 0.175, so 0.178 puts the clasp just on top of it.
        Solid clasp = Leaf(0.06f).Move(0f, 0.8f, 0.178f).Paint(Palette.Gold).Ride("Chest");
        // Climbs across the front towards +x, the side to which the quiver's mouth leans behind
        // her. Both ride Chest, so they keep together when she bends.
        Solid strap = Solid
            .Tube(
                4,
                (new(-0.145f, 0.54f, 0.05f), 0.018f),
                (new(-0.08f, 0.62f, 0.115f), 0.02f),
                (new(0.15f, 0.79f, 0.1f), 0.018f)
            )
            .Paint(Palette.Leather)
            .Ride("Chest");
        return new Solid().Add(
            Hero.Coat(rig, Tunic, Palette.Lemon.To(Tunic, 0.35f), skirt: 0.205f, low: 0.34f),
            Hero.Belt(Palette.Leather, Palette.Gold),
            Hero.Legs(rig, Palette.Hex("8A6A4B"), Dark, Palette.Leather),
            Hero.Arms(rig, Palette.Cloth, Palette.Leather, Palette.Skin),
            mantle,
            clasp,
            strap,
            Quiver()
        );
    }

    /// <summary>
    /// Built upright around the origin and tilted as a whole at the end, so the arrows can be
    /// placed without regard to the slant.
    /// </summary>
    private static Solid Quiver()
    {
        // The last profile point closes the inside at y 0.1, just below the rim at 0.12.
        var quiver = new Solid().Add(
            Solid
                .Lathe(8, (0f, -0.2f), (0.05f, -0.2f), (0.068f, 0.12f), (0.05f, 0.12f), (0f, 0.1f))
                .Paint(Palette.Chestnut, Palette.Leather),
            Solid.Lathe(8, (0.06f, 0.085f), (0.076f, 0.088f), (0.078f, 0.12f), (0.06f, 0.125f)).Paint(Palette.Gold)
        );
        (float X, float Z, Color Color)[] arrows =
        [
            (-0.025f, 0.02f, Palette.Ruby),
            (0.028f, 0.012f, Palette.Milk),
            (0f, -0.028f, Palette.Amber),
        ];
        foreach ((float x, float z, Color color) in arrows)
        {
            // The shaft starts at y 0, hidden below that closed top, and the fletching from 0.17
            // to 0.25 shows above the rim. Turning before moving spins the fletching about its own
            // shaft.
            quiver.Add(
                Solid.Lathe(4, (0.007f, 0f), (0.007f, 0.2f)).Move(x, 0f, z).Paint(Palette.Oak),
                Solid
                    .Plate(
                        0.012f,
                        0f,
                        0.012f,
                        new(-0.028f, 0.17f),
                        new(0.028f, 0.17f),
                        new(0.028f, 0.23f),
                        new(0f, 0.25f),
                        new(-0.028f, 0.23f)
                    )
                    .Turn(0f, 40f, 0f)
                    .Move(x, 0f, z)
                    .Paint(color)
            );
        }
        // Turn precedes Move, so the quiver tilts about its own origin and is then set behind the
        // chest. The other order would swing it out of place.
        return quiver.Turn(0f, 0f, -28f).Move(0.03f, 0.72f, -0.245f).Ride("Chest");
    }

    private static Solid Head(Rig rig)
    {
        // Parted on one side, tied up behind.
        Solid hair = Hairdo.Falling(
            (32f, 74f),
            9f,
            (-78f, -26f, 0.03f),
            (-56f, 2f, 0.045f),
            (-36f, 4f, 0.05f),
            (-14f, 10f, 0.05f),
            (10f, 17f, 0.045f),
            (38f, 20f, 0.04f),
            (62f, 6f, 0.04f),
            (80f, -22f, 0.03f),
            (112f, -20f, 0.035f),
            (150f, -28f, 0.035f),
            (180f, -30f, 0.035f),
            (210f, -28f, 0.035f),
            (248f, -20f, 0.035f)
        );
        // The first three locks start close to the parting and fan out to both sides; the last two
        // are a mirrored pair that frames the face.
        hair.Add(
            Hairdo.Locks(
                0.03f,
                (36f, 64f, -34f, 4f, 0.06f, 0.09f),
                (30f, 66f, -6f, 12f, 0.06f, 0.08f),
                (46f, 62f, 58f, -2f, 0.05f, 0.08f),
                (-72f, 16f, -66f, -50f, 0.03f, 0.055f),
                (72f, 16f, 66f, -50f, 0.03f, 0.055f)
            )
        );
        // Has to happen before the ponytail is added, which brings its own binding to three bones
        // and would otherwise be tied to the head as well.
        hair.Ride("Head");
        // Blends from Head through Hair to HairTip, so the ponytail bends along its length while
        // its root stays put.
        Solid tail = Solid
            .Tube(
                6,
                (new(0f, 1.36f, -0.15f), 0.04f),
                (new(0f, 1.46f, -0.22f), 0.06f),
                (new(0f, 1.48f, -0.33f), 0.085f),
                (new(0f, 1.28f, -0.42f), 0.1f),
                (new(0f, 1.04f, -0.41f), 0.075f),
                (new(0f, 0.84f, -0.42f), 0f)
            )
            .Ride(rig, 0.16f, "Head", "Hair", "HairTip");
        // Smoothing and painting wait until the tail has joined, so one gradient runs through
        // scalp hair and ponytail alike.
        hair.Add(tail).Smooth(75f).Paint(Hair, Hair.To(Palette.Hex("B45B72"), 0.7f));
        // Sits between the tail's first two points, where the hair is about 0.054 thick in radius;
        // the outer 0.064 lets the ring show.
        Solid tie = Solid
            .Lathe(8, (0.03f, -0.02f), (0.064f, -0.02f), (0.064f, 0.02f), (0.03f, 0.02f))
            .Turn(-60f, 0f, 0f)
            .Move(0f, 1.43f, -0.2f)
            .Paint(Palette.Gold)
            .Ride("Head");
        Solid feather = new Solid().Add(
            Solid
                .Plate(
                    0.014f,
                    0.004f,
                    0f,
                    new(0f, -0.02f),
                    new(0.045f, 0.06f),
                    new(0.05f, 0.16f),
                    new(0f, 0.28f),
                    new(-0.035f, 0.15f),
                    new(-0.03f, 0.05f)
                )
                .Paint(Palette.Ruby, Palette.Lemon)
        );
        // The quill end lies near the origin, so the turns pivot there before the feather is moved
        // to the -x side of the head. It is not mirrored.
        feather.Turn(-20f, 20f, 24f).Move(-0.285f, 1.31f, 0.03f).Ride("Head");
        Solid ears = Solid
            .Tube(
                5,
                (new(0.27f, 1.11f, 0.02f), 0.035f),
                (new(0.32f, 1.15f, -0.01f), 0.036f),
                (new(0.4f, 1.23f, -0.06f), 0f)
            )
            .Scale(1f, 1f, 0.8f)
            .Paint(Palette.Skin, Palette.Blush.Lighter(0.2f))
            .Ride("Head")
            .AddMirrored();
        return new Solid().Add(hair, tie, feather, ears);
    }

    /// <summary>Modelled as held with an outstretched arm, the string towards the archer.</summary>
    private static Solid Bow()
    {
        // The upper half only. Its curve runs back towards the archer to z -0.11 and forwards
        // again at the end, which gives the recurve.
        Solid limb = Solid
            .Tube(
                5,
                (new(0f, 0f, 0f), 0.024f),
                (new(0f, 0.1f, 0.012f), 0.026f),
                (new(0f, 0.26f, -0.03f), 0.022f),
                (new(0f, 0.38f, -0.11f), 0.016f),
                (new(0f, 0.45f, -0.11f), 0.012f),
                (new(0f, 0.48f, -0.08f), 0f)
            )
            .Paint(Palette.Oak, Palette.Chestnut);
        Solid tip = Solid
            .Lathe(5, (0.014f, -0.02f), (0.022f, 0f), (0.014f, 0.02f))
            .Move(0f, 0.4f, -0.112f)
            .Paint(Palette.Gold);
        Solid half = new Solid().Add(limb, tip);
        // Copy keeps the upper half intact while the duplicate is mirrored in y. Mirroring
        // reverses the winding of the faces, so Flip turns them outwards again.
        Solid other = half.Copy().Shape(static point => point with { y = -point.y }).Flip();
        Solid grip = Solid.Lathe(6, (0.03f, -0.06f), (0.032f, 0.06f)).Paint(Palette.Leather);
        // Lies at the same z as the gold tips at y 0.4 and runs 0.02 past them, so no gap shows.
        // The two closing turns share the x axis and add up to -40 degrees.
        Solid cord = Solid.Lathe(4, (0.005f, -0.42f), (0.005f, 0.42f)).Move(0f, 0f, -0.112f).Paint(Palette.Milk);
        // In the hand's own space the arm points down, and up is where the fist's front looks.
        return new Solid().Add(half, other, grip, cord).Turn(90f, 0f, 0f).Turn(-130f, 0f, 0f);
    }

    /// <summary>
    /// Centred on the origin, twice size high and 1.2 times size wide: Leaf(0.06f) is 0.12 by
    /// 0.072. The first thickness, 0.02, does not grow with size.
    /// </summary>
    private static Solid Leaf(float size) =>
        Solid.Plate(
            0.02f,
            size * 0.12f,
            0.006f,
            new Vector2(0f, -size),
            new Vector2(size * 0.6f, -size * 0.1f),
            new Vector2(size * 0.35f, size * 0.6f),
            new Vector2(0f, size),
            new Vector2(-size * 0.35f, size * 0.6f),
            new Vector2(-size * 0.6f, -size * 0.1f)
        );
}
