/*
 * Builds the Troll model on the rig and motions shared through Giant, with a body, a head and a
 * club of its own. Body assembles the trunk, clothes, limbs and head into one mesh. Arm and Leg
 * read joint positions from the rig and model the right side, which Body then mirrors, while Head
 * works in its own coordinates and is enlarged and placed by Body. The club is modelled upright
 * around the grip and hung on WeaponR.
 */
using Engine;

namespace Art;

/// <summary>The brute: a broad blue troll with tusks, a shock of orange hair and a studded club.</summary>
public static class Troll
{
    private static readonly Color Hide = Palette.Hex("5FA3C4");
    private static readonly Color Belly = Palette.Hex("C9E6DC");
    private static readonly Color Mane = Palette.Hex("F08A3C");

    public static Model Make()
    {
        Rig rig = Giant.Rig();
        return new Model("Troll", rig)
            .With("BodyMesh", Body(rig).Occlude(0.5f, 0.4f))
            .With("Club", Club().Occlude(0.4f, 0.2f), on: "WeaponR")
            .With(Giant.Motions(1f, 1f, 3.2f));
    }

    private static Solid Body(Rig rig)
    {
        // Shape pushes the upper trunk forward for a hunched back: nothing at height 0.9, 0.05 at
        // 1.15 and 0.1 at 1.4. It runs before Paint, so the test for the pale belly sees the
        // shifted points. Elsewhere the hide darkens towards the hips.
        Solid trunk = Solid
            .Lathe(
                12,
                (0f, 0.48f),
                (0.26f, 0.5f),
                (0.39f, 0.62f),
                (0.43f, 0.8f),
                (0.41f, 1f),
                (0.43f, 1.18f),
                (0.37f, 1.34f),
                (0.2f, 1.46f),
                (0f, 1.48f)
            )
            .Scale(1f, 1f, 0.86f)
            .Shape(static point => point with { z = point.z + 0.1f * Mathf.InverseLerp(0.9f, 1.4f, point.y) })
            .Paint(point =>
                point.z > 0.22f && point.y < 1.2f
                    ? Belly
                    : Hide.Deeper(0.2f * (1f - Mathf.InverseLerp(0.5f, 1.2f, point.y)))
            )
            .Ride(rig, 0.22f, "Hips", "Spine", "Chest");
        // Only the two lowest rings, at 0.34 and 0.36, lie below 0.4 and get the ragged hem: six
        // waves around the body, each moving points up or down by at most 0.07.
        Solid kilt = Solid
            .Lathe(12, (0.34f, 0.34f), (0.42f, 0.36f), (0.405f, 0.56f), (0.42f, 0.68f), (0.36f, 0.7f))
            .Scale(1f, 1f, 0.9f)
            .Shape(static point =>
                point.y < 0.4f
                    ? point with
                    {
                        y = point.y + 0.07f * Mathf.Sin(Mathf.Atan2(point.x, point.z) * 6f),
                    }
                    : point
            )
            .Paint(Palette.Chestnut.Deeper(0.2f), Palette.Leather)
            .Ride("Hips");
        Solid belt = Solid
            .Lathe(12, (0.38f, 0.655f), (0.435f, 0.66f), (0.435f, 0.73f), (0.38f, 0.735f))
            .Scale(1f, 1f, 0.9f)
            .Paint(Palette.Bark);
        // A small skull, put together around the origin so that the eye dots can be placed
        // relative to it, then moved as a whole. The belt reaches 0.435 * 0.9 = 0.39 forward, so
        // at 0.4 the buckle stands out from it.
        Solid buckle = new Solid()
            .Add(
                Solid.Ball(0.075f, 8, 6).Scale(1f, 0.95f, 0.6f).Paint(Palette.Milk),
                Solid.Ball(0.02f, 5, 4).Move(0.028f, 0f, 0.04f).Paint(Palette.Ink),
                Solid.Ball(0.02f, 5, 4).Move(-0.028f, 0f, 0.04f).Paint(Palette.Ink)
            )
            .Move(0f, 0.69f, 0.4f);
        // The head is enlarged about (0, 1.36, 0.2), which the first Move brings to the origin,
        // and then set down at (0, 1.37, 0.18). Its centre thus goes from height 1.5 to 0.14 *
        // 1.25 + 1.37 = 1.545. Swapping these steps would scale its distance from the ground as
        // well.
        return new Solid().Add(
            trunk,
            kilt,
            belt.Ride("Hips"),
            buckle.Ride("Hips"),
            Arm(rig).AddMirrored(),
            Leg(rig).AddMirrored(),
            Head().Move(0f, -1.36f, -0.2f).Scale(1.25f).Move(0f, 1.37f, 0.18f).Ride("Head")
        );
    }

    private static Solid Arm(Rig rig)
    {
        Vector3 shoulder = rig.RestOf("ArmR");
        Vector3 elbow = rig.RestOf("ForeR");
        Vector3 wrist = rig.RestOf("HandR");
        // The tube starts at radius 0 on the trunk side of the shoulder, which hides its end in
        // the body. The swell to 0.165 partway along the forearm makes the muscle.
        Solid arm = Solid
            .Tube(
                8,
                (shoulder - new Vector3(0.17f, -0.04f, 0f), 0f),
                (shoulder + new Vector3(-0.04f, 0.03f, 0f), 0.17f),
                (shoulder + new Vector3(0.06f, -0.08f, 0f), 0.18f),
                (elbow, 0.125f),
                (Vector3.Lerp(elbow, wrist, 0.45f), 0.165f),
                (wrist, 0.13f)
            )
            .Paint(Hide.Deeper(0.15f), Hide.Lighter(0.08f))
            .Ride(rig, 0.2f, "ArmR", "ForeR");
        // The end rings, 0.13 and 0.12, are thinner than the forearm there and the middle ones,
        // 0.178 and 0.16, are thicker, so the cuff stands out and leaves no gap at its edges.
        // Thickening the arm means widening the cuff.
        Solid cuff = Solid
            .Tube(
                8,
                (Vector3.Lerp(elbow, wrist, 0.62f), 0.13f),
                (Vector3.Lerp(elbow, wrist, 0.64f), 0.178f),
                (Vector3.Lerp(elbow, wrist, 0.92f), 0.16f),
                (Vector3.Lerp(elbow, wrist, 0.94f), 0.12f)
            )
            .Paint(Palette.Leather)
            .Ride("ForeR");
        Solid fist = Solid
            .Box(0.19f, 0.2f, 0.24f, 0.055f)
            .Move(wrist + new Vector3(0.015f, -0.11f, 0.03f))
            .Paint(Hide.Deeper(0.1f), Hide);
        Solid thumb = Solid
            .Ball(0.055f, 6, 5)
            .Scale(1f, 1.3f, 1f)
            .Move(wrist + new Vector3(-0.075f, -0.09f, 0.12f))
            .Paint(Hide);
        return new Solid().Add(arm, cuff, fist.Ride("HandR"), thumb.Ride("HandR"));
    }

    private static Solid Leg(Rig rig)
    {
        Vector3 hip = rig.RestOf("LegR");
        Vector3 knee = rig.RestOf("ShinR");
        Vector3 ankle = rig.RestOf("FootR");
        Solid leg = Solid
            .Tube(7, (hip + new Vector3(0f, 0.06f, 0f), 0.15f), (hip, 0.17f), (knee, 0.14f), (ankle, 0.12f))
            .Paint(Hide.Deeper(0.15f))
            .Ride(rig, 0.16f, "LegR", "ShinR");
        // Widens and lowers the front of the box. The top drops from 0.08 to 0.052 while the sole
        // barely moves, from -0.08 to -0.076, so the toes still touch the ground. The test on z
        // counts from the box's middle and therefore comes before Move.
        Solid foot = Solid
            .Box(0.28f, 0.16f, 0.4f, 0.06f)
            .Shape(static point =>
                point.z > 0.1f ? point with { y = point.y * 0.8f - 0.012f, x = point.x * 1.12f } : point
            )
            .Move(ankle.x + 0.01f, 0.08f, ankle.z + 0.07f)
            .Paint(Hide.Deeper(0.2f), Hide);
        Solid toes = new();
        // The foot ends at ankle.z + 0.07 + 0.2 = 0.27, so claws centred at 0.275 stick out by
        // about half.
        for (int i = -1; i <= 1; i++)
            toes.Add(
                Solid.Ball(0.045f, 5, 4).Move(ankle.x + 0.01f + i * 0.095f, 0.05f, ankle.z + 0.275f).Paint(Palette.Milk)
            );
        return new Solid().Add(leg, foot.Ride("FootR"), toes.Ride("FootR"));
    }

    private static Solid Head()
    {
        Skull skull = new(new(0f, 1.5f, 0.24f), new(0.27f, 0.235f, 0.25f), 0f);
        Solid head = skull.Head(Hide, 12, 8);
        Solid jaw = Solid
            .Box(0.44f, 0.18f, 0.3f, 0.07f)
            .Shape(static point => point.y > 0f ? point with { x = point.x * 0.88f } : point)
            .Move(0f, 1.375f, 0.33f)
            .Paint(Hide.Lighter(0.12f));
        // The jaw's front is at 0.33 + 0.15 = 0.48. The lip, 0.02 deep and centred at 0.478, shows
        // by only 0.008, so it has to move with the jaw.
        Solid lip = Solid
            .Box(0.34f, 0.022f, 0.02f, 0.008f)
            .Move(0f, 1.425f, 0.478f)
            .Paint(Palette.Ink.To(Palette.Ruby, 0.3f));
        Solid tusk = Solid
            .Tube(
                6,
                (new(0.12f, 1.41f, 0.46f), 0.034f),
                (new(0.145f, 1.47f, 0.5f), 0.03f),
                (new(0.15f, 1.55f, 0.49f), 0f)
            )
            .Paint(Palette.Milk.Deeper(0.1f), Palette.Milk);
        Solid nose = Solid
            .Ball(0.062f, 7, 5)
            .Scale(1.25f, 0.85f, 0.9f)
            .Move(0f, 1.49f, 0.49f)
            .Paint(Hide.Deeper(0.12f), Hide.To(Palette.Rose, 0.3f));
        Solid ear = Solid
            .Tube(
                5,
                (new(0.23f, 1.53f, 0.2f), 0.06f),
                (new(0.34f, 1.57f, 0.15f), 0.065f),
                (new(0.47f, 1.63f, 0.08f), 0f)
            )
            .Paint(Hide, Hide.To(Palette.Rose, 0.35f));
        Solid brow = Solid
            .Box(0.2f, 0.06f, 0.08f, 0.026f)
            .Turn(0f, 20f, 16f)
            .Move(0.12f, 1.635f, 0.385f)
            .Paint(Hide.Deeper(0.3f));
        var mane = new Solid();
        for (int i = 0; i < 6; i++)
        {
            // The tufts run over the crown from front to back, at 76, 95, 114, 133, 152 and 171
            // degrees. Past 90 the angle is counted up from the back instead, so 114 becomes 66
            // degrees up at 180 to the right. The lift of -0.07 sinks the roots below the skin.
            float up = 76f + i * 19f;
            Vector3 root = skull.At(up > 90f ? 180f : 0f, up > 90f ? 180f - up : up, -0.07f);
            Vector3 way = (root - skull.Center).Normalized;
            // The third tuft is the tallest at 0.28; the first has 0.22 and the last 0.19.
            float tall = 0.28f - MathF.Abs(i - 2f) * 0.03f;
            mane.Add(
                Solid.Tube(
                    5,
                    (root, 0.065f),
                    (root + way * tall * 0.5f, 0.075f),
                    (root + way * tall + new Vector3(0f, 0.02f, -0.07f), 0f)
                )
            );
        }
        // Brow, tusk and ear exist for one side and are mirrored here, whereas skull.Eyes already
        // returns both eyes.
        return new Solid().Add(
            head,
            jaw,
            lip,
            nose,
            brow.AddMirrored(),
            tusk.AddMirrored(),
            ear.AddMirrored(),
            mane.Smooth(50f).Paint(Mane.Deeper(0.1f), Palette.Lemon),
            skull.Eyes(Palette.Gold, 25f, 12f, 8.5f, 11f)
        );
    }

    private static Solid Club()
    {
        // The first two points share a position and differ only in radius, 0 and 0.05, which
        // closes the handle with a flat end.
        Solid wood = Solid
            .Tube(
                7,
                (new(0f, -0.2f, 0f), 0f),
                (new(0f, -0.2f, 0f), 0.05f),
                (new(0f, 0.2f, 0f), 0.055f),
                (new(0f, 0.55f, 0.01f), 0.12f),
                (new(0f, 0.86f, 0f), 0.16f),
                (new(0f, 0.98f, 0f), 0.1f),
                (new(0f, 1f, 0f), 0f)
            )
            .Flat()
            .Paint(Palette.Bark, Palette.Oak);
        Solid studs = new();
        for (int i = 0; i < 7; i++)
        {
            // Each stud is a cone pointing up, laid over to point along +x, moved out to 0.12 and
            // only then turned about the club's axis; that last Turn carries it round the wood.
            // Heights alternate between 0.64 and 0.82. The wood is thicker than 0.12 at both, so
            // the bases are buried and the tips reach 0.23.
            studs.Add(
                Solid
                    .Lathe(5, (0.045f, 0f), (0f, 0.11f))
                    .Turn(0f, 0f, -90f)
                    .Move(0.12f, 0.64f + i % 2 * 0.18f, 0f)
                    .Turn(0f, i * 360f / 7f, 0f)
            );
        }
        // Its edges, 0.1 and 0.11, lie inside the wood and its middle outside, so it reads as a
        // band around the club.
        Solid ring = Solid.Lathe(8, (0.1f, 0.5f), (0.13f, 0.51f), (0.14f, 0.57f), (0.11f, 0.58f)).Paint(Palette.Iron);
        return new Solid().Add(wood, studs.Paint(Palette.Steel), ring);
    }
}
