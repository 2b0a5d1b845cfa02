/*
 * Models the mage from simple solids: Make builds the parts on the rig from Hero and joins them
 * with the motions from MageMotions. Sleeves and hat brim are coloured by where a point lies, so
 * their profiles and the limits in their paint have to be changed together. Staff and Crystal are
 * built apart, since the crystal takes a material of its own, yet both go through Held and stay
 * aligned.
 */
using Engine;

namespace Art;

/// <summary>The little mage: a hat that is too big, a violet robe with wide sleeves, and a staff with a floating crystal.</summary>
public static class Mage
{
    private static readonly Color Robe = Palette.Hex("7C52CF");
    private static readonly Color Trim = Palette.Gold;
    private static readonly Color Hair = Palette.Hex("F6D488");

    public static Model Make()
    {
        Rig rig = Hero.Rig();
        // The name Staff is used twice on WeaponR, once for wood and gold and once for the crystal
        // with Materials.Glow. The crystal skips Occlude.
        return new Model("Mage", rig)
            .With("BodyMesh", Body(rig).Occlude())
            .With("HeadMesh", Head(rig).Occlude(0.45f).Add(Hero.Bare(Palette.Skin)))
            .With(
                "Face",
                Hero.Face(Palette.Hex("2E9C8C"), Palette.Hex("C79A5B"), -1f, Hero.Skull.Smile(-28f, 7f, 3f, open: 4f))
            )
            .With("Staff", Staff().Occlude(0.4f, 0.15f), on: "WeaponR")
            .With("Staff", Crystal(), Materials.Glow, on: "WeaponR")
            .With(MageMotions.Rest())
            .With(Motion.HeadsUp(17f, MageMotions.All()));
    }

    private static Solid Body(Rig rig)
    {
        Solid collar = Solid
            .Lathe(12, (0.1f, 0.86f), (0.2f, 0.76f), (0.215f, 0.77f), (0.14f, 0.88f), (0.08f, 0.895f))
            .Scale(1f, 1f, 0.86f)
            .Paint(Palette.Milk.Deeper(0.08f), Palette.Milk)
            .Ride("Chest");
        Solid brooch = Solid.Ball(0.034f, 8, 5).Move(0f, 0.83f, 0.15f).Paint(Palette.Teal).Ride("Chest");
        Vector3 elbow = rig.RestOf("ForeR");
        Vector3 wrist = rig.RestOf("HandR");
        // Has length 1, so the factors below are plain distances back from the wrist, whatever the
        // length of the forearm.
        Vector3 along = (wrist - elbow).Normalized;
        // The tube widens to 0.11 at the wrist and then runs back inside itself to radius 0, which
        // makes the cuff look hollow. The sections at 0.03 and 0.028 before the wrist lie on
        // either side of the paint limit of 0.029, so the trim starts with a sharp edge. Move one
        // of these three numbers and the others must follow.
        Solid sleeve = Solid
            .Tube(
                8,
                (elbow, 0.055f),
                (wrist - along * 0.03f, 0.098f),
                (wrist - along * 0.028f, 0.104f),
                (wrist, 0.11f),
                (wrist - along * 0.01f, 0.07f),
                (wrist - along * 0.05f, 0f)
            )
            .Paint(point => Vector3.Dot(point - wrist, along) > -0.029f ? Trim : Robe)
            .Ride("ForeR");
        return new Solid().Add(
            Hero.Coat(rig, Robe, Trim, skirt: 0.26f, low: 0.2f),
            Hero.Belt(Palette.Hex("4B2F8E"), Trim),
            Hero.Legs(rig, Palette.Hex("4B2F8E"), Palette.Hex("6B4A8F"), Palette.Lilac),
            Hero.Arms(rig, Robe, Robe, Palette.Skin),
            sleeve.AddMirrored(),
            collar,
            brooch
        );
    }

    private static Solid Head(Rig rig)
    {
        Solid hair = Hairdo
            .Falling(
                (0f, 74f),
                10f,
                (-84f, -34f, 0.03f),
                (-58f, -4f, 0.04f),
                (-38f, 9f, 0.04f),
                (-15f, 13f, 0.04f),
                (10f, 12f, 0.04f),
                (34f, 9f, 0.04f),
                (58f, -4f, 0.04f),
                (84f, -34f, 0.03f),
                (116f, -50f, 0.05f),
                (150f, -54f, 0.06f),
                (180f, -56f, 0.06f),
                (210f, -54f, 0.06f),
                (244f, -50f, 0.05f)
            )
            .Smooth(50f)
            .Paint(Hair.To(Palette.Amber, 0.45f), Hair);
        // Two braids, tied with ribbons.
        Solid braid = Solid
            .Tube(
                6,
                (new(0.25f, 1.04f, 0.03f), 0f),
                (new(0.275f, 1.0f, 0.04f), 0.05f),
                (new(0.285f, 0.95f, 0.05f), 0.036f),
                (new(0.285f, 0.9f, 0.06f), 0.05f),
                (new(0.28f, 0.85f, 0.07f), 0.032f),
                (new(0.275f, 0.8f, 0.08f), 0.044f),
                (new(0.27f, 0.73f, 0.085f), 0f)
            )
            .Paint(Hair.To(Palette.Amber, 0.5f), Hair.To(Palette.Amber, 0.15f));
        // Sits at 0.848, where the braid narrows to a radius of 0.032 between two bulges, so that
        // it looks tied there.
        Solid ribbon = Solid.Box(0.085f, 0.035f, 0.085f, 0.014f).Move(0.28f, 0.848f, 0.07f).Paint(Palette.Teal);
        Solid braids = new Solid().Add(braid, ribbon).AddMirrored();
        // Ride binds hair and braids to the head before the hat is added, because the hat brings
        // its own binding to two bones.
        return new Solid().Add(hair, braids).Ride("Head").Add(Hat(rig));
    }

    private static Solid Hat(Rig rig)
    {
        // Shape lifts the sides and lowers front and back: 0.44 out, x gives +0.031 and z gives
        // -0.023. It changes y alone, so the distance from the axis still fits the paint limit of
        // 0.414, which falls between the rings at 0.412 and 0.416 on both the upper and the lower
        // side.
        Solid brim = Solid
            .Lathe(
                14,
                (0.2f, 0f),
                (0.3f, -0.02f),
                (0.412f, -0.014f),
                (0.416f, -0.014f),
                (0.44f, -0.002f),
                (0.416f, 0.008f),
                (0.412f, 0.008f),
                (0.3f, 0.012f),
                (0.2f, 0.03f)
            )
            .Shape(static point => point with { y = point.y + 0.16f * point.x * point.x - 0.12f * point.z * point.z })
            .Paint(point => new Vector2(point.x, point.z).Magnitude > 0.414f ? Trim : Robe.Deeper(0.1f));
        // The sections lean back along -z, and the last ones sink from 0.43 to 0.4, so the tip
        // hangs over.
        Solid cone = Solid
            .Tube(
                9,
                (new(0f, 0f, 0f), 0.262f),
                (new(0f, 0.1f, 0f), 0.222f),
                (new(0f, 0.22f, -0.01f), 0.16f),
                (new(0f, 0.34f, -0.05f), 0.1f),
                (new(0f, 0.42f, -0.13f), 0.06f),
                (new(0.01f, 0.43f, -0.22f), 0.03f),
                (new(0.01f, 0.4f, -0.27f), 0f)
            )
            .Paint(Robe.Deeper(0.12f), Robe.Lighter(0.08f));
        Solid band = Solid.Lathe(12, (0.24f, 0.01f), (0.268f, 0.012f), (0.25f, 0.07f), (0.2f, 0.072f)).Paint(Trim);
        // At this height the band reaches out to about 0.256, so 0.262 puts the star just in front
        // of it.
        Solid star = Solid.Star(0.062f, 0.03f).Turn(-14f, 0f, 0f).Move(0f, 0.05f, 0.262f).Paint(Palette.Lemon);
        return new Solid()
            .Add(brim, cone, band, star)
            .Turn(-26f, 0f, 0f)
            .Move(0f, 1.345f, -0.06f)
            .Ride(rig, 0.16f, "Head", "HatTip");
    }

    /// <summary>Held nearly upright, with its lower end just above the ground.</summary>
    private static Solid Staff()
    {
        // The first two sections share one point, with radius 0 and 0.02, which closes the lower
        // end with a flat cap. The origin is the grip, 0.46 above that end.
        Solid shaft = Solid
            .Tube(
                6,
                (new(0f, -0.46f, 0f), 0f),
                (new(0f, -0.46f, 0f), 0.02f),
                (new(0f, 0f, 0f), 0.024f),
                (new(0.01f, 0.4f, 0f), 0.027f),
                (new(0f, 0.52f, 0f), 0.034f),
                (new(0f, 0.55f, 0f), 0f)
            )
            .Paint(Palette.Bark, Palette.Oak);
        Solid claws = new();
        for (int i = 0; i < 3; i++)
        {
            // Three claws stand at 30, 150 and 270 degrees. Each bows out to 0.1 at height 0.68
            // and closes in to 0.05 at 0.76, around a crystal that reaches from 0.58 to 0.765 and
            // is 0.055 in radius.
            claws.Add(
                Solid
                    .Tube(
                        5,
                        (new(0.01f, 0.5f, 0f), 0.026f),
                        (new(0.085f, 0.58f, 0f), 0.024f),
                        (new(0.1f, 0.68f, 0f), 0.018f),
                        (new(0.05f, 0.76f, 0f), 0f)
                    )
                    .Turn(0f, i * 120f + 30f, 0f)
            );
        }
        return Held(
            new Solid().Add(
                shaft,
                claws.Paint(Palette.Gold),
                Solid.Lathe(7, (0.03f, 0.46f), (0.042f, 0.48f), (0.03f, 0.5f)).Paint(Palette.Gold)
            )
        );
    }

    /// <summary>
    /// The shade comes from the face normal before Held tilts the solid: a face looking straight up
    /// is 0.25 + 0.3 = 0.55 of the way to white, and one looking along +x 0.45.
    /// </summary>
    private static Solid Crystal() =>
        Held(
            Solid
                .Lathe(6, (0f, -0.085f), (0.055f, 0f), (0f, 0.1f))
                .Flat()
                .Move(0f, 0.665f, 0f)
                .PaintFaces(
                    static (_, normal) =>
                        Palette.Hex("4FE0D0").To(Color.White, 0.25f + 0.3f * normal.y + 0.2f * normal.x)
                )
        );

    /// <summary>
    /// Turns about the grip at the origin. Staff and Crystal must share this one angle, or the
    /// crystal leaves its place between the claws.
    /// </summary>
    private static Solid Held(Solid staff) => staff.Turn(-66f, 0f, 0f);
}
