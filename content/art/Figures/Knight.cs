/*
 * Models the knight from simple solids and puts him together: Make takes the rig from Hero, has
 * each part built, and hangs the parts on the model with the motions from KnightMotions. Body,
 * Cape and Head bind their solids to bones with Ride, while Sword and Shield are modelled about
 * their own grip and fastened whole to WeaponR and WeaponL. The calls on a solid run in order, and
 * each sees the coordinates left by the one before, so the steps of a chain cannot be swapped
 * freely.
 */
using Engine;

namespace Art;

/// <summary>The young knight: blue coat, red cape, wild auburn hair, a broad sword and a round shield.</summary>
public static class Knight
{
    public static Model Make()
    {
        Rig rig = Hero.Rig();
        // The cape and the bare head join after Occlude has run, so it does not work on them. Rest
        // goes in on its own, and the other motions pass through HeadsUp first.
        return new Model("Knight", rig)
            .With("BodyMesh", Body(rig).Occlude().Add(Cape(rig, Palette.Ruby, 0.62f)))
            .With("HeadMesh", Head().Occlude(0.5f).Add(Hero.Bare(Palette.Skin)))
            .With("Face", Hero.Face(Palette.Azure, Palette.Chestnut, 0.5f, Hero.Skull.Smile(-27f, 10f, 3.5f, open: 6f)))
            .With("Sword", Sword().Occlude(0.4f, 0.15f), on: "WeaponR")
            .With("Shield", Shield().Occlude(0.4f, 0.15f), on: "WeaponL")
            .With(KnightMotions.Rest())
            .With(Motion.HeadsUp(17f, KnightMotions.All()));
    }

    private static Solid Body(Rig rig)
    {
        Solid collar = Solid
            .Lathe(10, (0.1f, 0.83f), (0.15f, 0.84f), (0.135f, 0.9f), (0.09f, 0.91f))
            .Scale(1f, 1f, 0.9f)
            .Paint(Palette.Ruby)
            .Ride("Chest");
        Solid plate = Solid
            .Lathe(10, (0.12f, 0.62f), (0.18f, 0.64f), (0.19f, 0.72f), (0.178f, 0.81f), (0.1f, 0.865f))
            .Scale(1f, 1f, 0.86f)
            .Paint(Palette.Steel.Deeper(0.15f), Palette.Steel.Lighter(0.3f))
            .Ride("Chest");
        // The plate is deepest at 0.19 * 0.86 = 0.163, so a star at z 0.165 stays just in front of
        // it. Widen the plate and the star has to move too.
        Solid star = Solid.Star(0.05f, 0.024f).Move(0f, 0.735f, 0.165f).Paint(Palette.Gold).Ride("Chest");
        // Shape flattens the underside by lifting points below -0.03 up to that height. It has to
        // come before Move: at a height of 0.825 no point would be low enough to be caught.
        Solid shoulder = Solid
            .Ball(0.1f, 7, 5)
            .Shape(static point => point with { y = MathF.Max(point.y, -0.03f) })
            .Scale(1f, 0.85f, 1f)
            .Turn(0f, 0f, -32f)
            .Move(0.185f, 0.825f, 0f)
            .Paint(Palette.Steel, Palette.Steel.Lighter(0.35f));
        Solid rim = Solid
            .Lathe(7, (0.085f, 0f), (0.107f, 0f), (0.107f, 0.02f), (0.09f, 0.024f))
            .Turn(0f, 0f, -32f)
            .Move(0.17f, 0.79f, 0f)
            .Paint(Palette.Gold);
        return new Solid().Add(
            Hero.Coat(rig, Palette.Azure, Palette.Gold),
            Hero.Belt(Palette.Leather, Palette.Gold),
            Hero.Legs(rig, Palette.Navy, Palette.Leather, Palette.Cloth),
            Hero.Arms(rig, Palette.Azure, Palette.Steel, Palette.Leather.Lighter(0.15f)),
            collar,
            plate,
            star,
            new Solid().Add(shoulder.Ride("ArmR"), rim.Ride("ArmR")).AddMirrored()
        );
    }

    /// <summary>A cape of two thin sides that widens towards its hem.</summary>
    public static Solid Cape(Rig rig, Color color, float length)
    {
        // The divisors 4 and 3 belong to the grid of 4 by 6: rows 0 to 4 give down 0 to 1, and
        // columns 0 to 6 give side -1 to 1. Change the counts and they must change too.
        Solid outside = Solid.Grid(
            4,
            6,
            (row, column) =>
            {
                float down = row / 4f;
                float side = column / 3f - 1f;
                float wide = 0.13f + 0.13f * down;
                // The folds grow with down, from none at the shoulders to 0.018 at the hem, where
                // the middle and both edges are pushed forwards and the points half way between
                // them backwards.
                float fold = Mathf.Cos(side * MathF.PI * 2f) * 0.018f * down;
                return new(
                    side * wide,
                    0.87f - length * down,
                    -0.185f - 0.07f * down + side * side * (0.1f - 0.05f * down) + fold
                );
            }
        );
        // The lining lies 0.012 nearer the body and is flipped to face it. It is taken from a copy
        // because these calls change the solid itself, as the next statement shows by dropping the
        // result of Paint.
        Solid inside = outside.Copy().Move(0f, 0f, 0.012f).Flip().Paint(color.Deeper(0.3f));
        outside.Paint(color.Deeper(0.12f), color.Lighter(0.05f));
        Solid cape = new Solid().Add(outside, inside);
        return cape.Ride(rig, 0.2f, "Cape", "CapeTip");
    }

    private static Solid Head()
    {
        Solid fall = Hairdo.Falling(
            (160f, 66f),
            13f,
            (-60f, -4f, 0.03f),
            (-40f, 12f, 0.035f),
            (-18f, 9f, 0.045f),
            (7f, 15f, 0.05f),
            (30f, 10f, 0.045f),
            (52f, 6f, 0.035f),
            (74f, -12f, 0.03f),
            (112f, -24f, 0.04f),
            (146f, -40f, 0.045f),
            (180f, -44f, 0.05f),
            (214f, -40f, 0.045f),
            (248f, -24f, 0.04f),
            (282f, -14f, 0.03f)
        );
        Solid tufts = Hairdo.Locks(
            -0.03f,
            (-20f, 62f, -52f, 60f, 0.15f, 0.09f),
            (20f, 50f, 14f, 74f, 0.18f, 0.1f),
            (44f, 54f, 66f, 58f, 0.15f, 0.09f),
            (-92f, 64f, -100f, 44f, 0.15f, 0.1f),
            (104f, 62f, 108f, 42f, 0.15f, 0.1f),
            (180f, 56f, 184f, 30f, 0.15f, 0.11f),
            (-20f, 80f, 178f, 70f, 0.18f, 0.11f)
        );
        // The colour follows the height in the model: chestnut at 1.0, half way to the lighter
        // tone at 1.2 and all of it at 1.4. Moving the hair before this call would shift the
        // blend.
        Solid hairs = new Solid()
            .Add(fall, tufts)
            .Smooth(50f)
            .Paint(point => Palette.Chestnut.To(Palette.Hex("E5793B"), Mathf.InverseLerp(1.0f, 1.4f, point.y)));
        Solid ears = Solid
            .Ball(0.05f, 5, 4)
            .Scale(0.6f, 1f, 0.8f)
            .Move(0.305f, 1.11f, 0.01f)
            .Paint(Palette.Skin.Deeper(0.05f));
        return new Solid().Add(hairs, ears.AddMirrored()).Ride("Head");
    }

    private static Solid Sword()
    {
        Solid blade = Solid
            .Plate(
                0.034f,
                0.03f,
                0f,
                new(-0.05f, 0.1f),
                new(0.05f, 0.1f),
                new(0.062f, 0.56f),
                new(0f, 0.72f),
                new(-0.062f, 0.56f)
            )
            .Paint(Palette.Steel, Palette.Milk);
        // Shape bends the bar into a shallow V: a point 0.1 from the middle rises by 0.025, on
        // either side alike.
        Solid guard = Solid
            .Box(0.24f, 0.04f, 0.05f, 0.015f)
            .Shape(static point => point with { y = point.y + MathF.Abs(point.x) * 0.25f })
            .Move(0f, 0.08f, 0f)
            .Paint(Palette.Gold);
        Solid gem = Solid.Ball(0.026f, 6, 4).Move(0f, 0.085f, 0.022f).Paint(Palette.Ruby);
        return new Solid().Add(
            blade,
            guard,
            gem,
            gem.Copy().Move(0f, 0f, -0.044f),
            Solid.Lathe(6, (0.021f, -0.07f), (0.024f, 0.07f)).Paint(Palette.Leather),
            Solid.Ball(0.033f, 7, 5).Move(0f, -0.085f, 0f).Paint(Palette.Gold)
        );
    }

    /// <summary>Held by its middle; its face looks away from the arm.</summary>
    private static Solid Shield()
    {
        // The sign of x * z splits the disc into quarters of alternating colour. This works only
        // while the disc still lies flat in x and z, so it must be painted before the Turn at the
        // end.
        Solid face = Solid
            .Lathe(10, (0f, -0.01f), (0.2f, -0.01f), (0.2f, 0.012f), (0.12f, 0.04f), (0f, 0.052f))
            .PaintFaces((middle, _) => middle.x * middle.z > 0f ? Palette.Cloth : Palette.Azure);
        Solid rim = Solid
            .Lathe(10, (0.175f, -0.02f), (0.215f, -0.015f), (0.215f, 0.02f), (0.185f, 0.026f))
            .Paint(Palette.Steel.Lighter(0.1f));
        Solid boss = Solid.Lathe(8, (0.07f, 0.035f), (0.055f, 0.062f), (0f, 0.08f)).Paint(Palette.Gold);
        // The turn takes the bulging side from +y to -x, outwards from the left arm, and the move
        // then sets the whole shield 0.06 further out.
        return new Solid().Add(face, rim, boss).Turn(0f, 0f, 90f).Move(-0.06f, 0f, 0f);
    }
}
