using Engine;

namespace Art;

/// <summary>The young knight: blue coat, red cape, wild auburn hair, a broad sword and a round shield.</summary>
public static class Knight
{
    public static Model Make()
    {
        Rig rig = Hero.Rig();
        return new Model("Knight", rig)
            .With("BodyMesh", Body(rig).Occlude().Add(Cape(rig, Palette.Ruby, 0.62f)))
            .With("HeadMesh", Head().Occlude(0.5f).Add(Hero.Bare(Palette.Skin)))
            .With("Face", Hero.Face(Palette.Azure, Palette.Chestnut.Deeper(0.25f), Palette.Blush).Ride("Head"))
            .With("Sword", Sword().Occlude(0.4f, 0.15f), on: "WeaponR")
            .With("Shield", Shield().Occlude(0.4f, 0.15f), on: "WeaponL")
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
        Solid star = Solid.Star(0.05f, 0.024f).Move(0f, 0.735f, 0.165f).Paint(Palette.Gold).Ride("Chest");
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
        Solid outside = Solid.Grid(
            4,
            6,
            (row, column) =>
            {
                float down = row / 4f;
                float side = column / 3f - 1f;
                float wide = 0.13f + 0.13f * down;
                float fold = MathF.Cos(side * MathF.PI * 2f) * 0.018f * down;
                return new(
                    side * wide,
                    0.87f - length * down,
                    -0.185f - 0.07f * down + side * side * (0.1f - 0.05f * down) + fold
                );
            }
        );
        Solid inside = outside.Copy().Move(0f, 0f, 0.012f).Flip().Paint(color.Deeper(0.3f));
        outside.Paint(color.Deeper(0.12f), color.Lighter(0.05f));
        Solid cape = new Solid().Add(outside, inside);
        return cape.Ride(rig, 0.2f, "Cape", "CapeTip");
    }

    private static Solid Head()
    {
        Skull skull = Hero.Skull;
        Solid cap = skull.Cap(44f, -22f, 0.024f);
        Solid locks = new();
        // Each from where it grows to where it points, in degrees on the head, with its lift off the head and its width.
        (float Right, float Up, float ToRight, float ToUp, float Lift, float Width)[] tufts =
        [
            (-40, 60, -60, 16, 0.03f, 0.062f),
            (-22, 64, -35, 25, 0.045f, 0.064f),
            (0, 66, -8, 29, 0.05f, 0.066f),
            (20, 64, 18, 26, 0.05f, 0.066f),
            (40, 60, 47, 21, 0.04f, 0.064f),
            (62, 54, 70, -2, 0.03f, 0.06f),
            (-78, 50, -84, -8, 0.03f, 0.07f),
            (-112, 40, -108, -24, 0.05f, 0.08f),
            (-146, 36, -140, -34, 0.06f, 0.08f),
            (180, 36, 180, -38, 0.06f, 0.085f),
            (146, 36, 140, -34, 0.06f, 0.08f),
            (112, 40, 108, -24, 0.05f, 0.08f),
            (84, 48, 88, -8, 0.03f, 0.07f),
            (-66, 62, -104, 34, 0.1f, 0.09f),
            (66, 62, 104, 34, 0.1f, 0.09f),
            (180, 56, 178, 8, 0.11f, 0.1f),
            (-130, 60, -150, 26, 0.12f, 0.09f),
            (130, 60, 150, 26, 0.12f, 0.09f),
            (-10, 70, 178, 62, 0.13f, 0.11f),
            (40, 66, 120, 62, 0.11f, 0.1f),
            (-44, 66, -120, 60, 0.11f, 0.1f),
            (8, 58, 40, 62, 0.1f, 0.07f),
        ];
        foreach ((float right, float up, float toRight, float toUp, float lift, float width) in tufts)
        {
            Vector3 root = skull.At(right, up, 0.005f);
            Vector3 tip = skull.At(toRight, toUp, lift);
            Vector3 middle = (root + tip) / 2f;
            middle += (middle - skull.Center).Normalized * (0.03f + lift * 0.35f);
            locks.Add(Hero.Lock(root, middle, tip, width));
        }
        Solid hairs = new Solid()
            .Add(cap, locks)
            .Smooth(75f)
            .Paint(point => Palette.Chestnut.To(Palette.Hex("E5793B"), Mathf.InverseLerp(1.0f, 1.5f, point.y)));
        Solid ears = Solid
            .Ball(0.05f, 5, 4)
            .Scale(0.6f, 1f, 0.8f)
            .Move(0.285f, 1.12f, 0f)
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
        Solid face = Solid
            .Lathe(10, (0f, -0.01f), (0.2f, -0.01f), (0.2f, 0.012f), (0.12f, 0.04f), (0f, 0.052f))
            .PaintFaces((middle, _) => middle.x * middle.z > 0f ? Palette.Cloth : Palette.Azure);
        Solid rim = Solid
            .Lathe(10, (0.175f, -0.02f), (0.215f, -0.015f), (0.215f, 0.02f), (0.185f, 0.026f))
            .Paint(Palette.Steel.Lighter(0.1f));
        Solid boss = Solid.Lathe(8, (0.07f, 0.035f), (0.055f, 0.062f), (0f, 0.08f)).Paint(Palette.Gold);
        return new Solid().Add(face, rim, boss).Turn(0f, 0f, 90f).Move(-0.06f, 0f, 0f);
    }
}
