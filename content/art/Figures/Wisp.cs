/*
 * Builds a hooded, floating figure with a lantern as one model: a rig, two meshes and a set of
 * motions. Make sets up the rig first, because Body reads arm positions from it and binds its
 * solids to the bones by name. Lights adds the glowing eyes and flame, which are modelled at the
 * same rest positions so that they fit into the hood and the cage. The motions also address bones
 * by name, so renaming a bone means changing the rig, the Ride calls and the motion sheets
 * together.
 */
using Engine;

namespace Art;

/// <summary>The night watch: an empty hood that floats about with a lantern, and throws what burns in it.</summary>
public static class Wisp
{
    private static readonly Color Cloth = Palette.Hex("E6E0FF");
    private static readonly Color Hem = Palette.Hex("4FB8C9");
    /// <summary>
    /// The hood, the dark face, its rim and the eyes are all placed by angles on this one shape, so
    /// a change here moves them together. The pointed tip of the hood has its own coordinates and
    /// does not follow.
    /// </summary>
    private static readonly Skull Skull = new(new(0f, 0.98f, 0f), new(0.25f, 0.25f, 0.235f), 0.1f);

    public static Model Make()
    {
        // Rest positions are in the model's space, not relative to the parent: Lantern at x 0.35
        // lies only 0.03 beyond HandR at 0.32. No motion below turns Tip, Tail, TailTip or
        // Lantern; their swing comes from the Dangle settings, in which Lantern has the softest
        // spring.
        Rig rig = new Rig()
            .Bone("Hips", null, 0f, 0.66f, 0f)
            .Bone("Head", "Hips", 0f, 0.84f, 0f)
            .Bone("Tip", "Head", 0f, 1.22f, -0.1f)
            .Bone("Tail", "Hips", 0f, 0.5f, 0f)
            .Bone("TailTip", "Tail", 0f, 0.28f, -0.04f)
            .Pair("Arm", "Hips", 0.17f, 0.76f, 0.02f)
            .Pair("Hand", "Arm", 0.32f, 0.66f, 0.06f)
            .Bone("Lantern", "HandR", 0.35f, 0.63f, 0.07f)
            .Dangle("Tip", new(0f, 0.12f, -0.16f), stiffness: 110f, damping: 6f, weight: 0.2f, limit: 50f)
            .Dangle("Tail", new(0f, -0.22f, -0.04f), stiffness: 70f, damping: 7f, weight: 0.3f, limit: 60f)
            .Dangle("TailTip", new(0f, -0.24f, -0.08f), stiffness: 50f, damping: 6f, weight: 0.3f, limit: 70f)
            .Dangle("Lantern", new(0f, -0.2f, 0f), stiffness: 20f, damping: 3f, weight: 1f, limit: 80f)
            .Point("HudPivot", null, 0f, 1.55f, 0f)
            .Point("HeadFXPivot", null, 0f, 1.45f, 0f);
        // The lights are a part of their own because they need another material, and they skip
        // Occlude so that no shading darkens them. Relive is Die run backwards, so an edit to Die
        // changes both.
        return new Model("Wisp", rig)
            .With("BodyMesh", Body(rig).Occlude(0.4f, 0.25f))
            .With("BodyMesh", Lights(), Materials.Glow)
            .With(
                Float("Idle", 2.4f, 0f, 0f),
                Float("Run", 1.2f, 24f, 3.6f),
                Throw(),
                Whirl(),
                Cast(),
                Hit(),
                Stun(),
                Die(),
                Die().Backwards("Relive")
            );
    }

    /// <summary>
    /// Solids are modelled in the rest pose and then bound, so their coordinates must agree with
    /// the rest positions in Make.
    /// </summary>
    private static Solid Body(Rig rig)
    {
        // The last ring has radius 0 and closes the robe to a point. Colour runs with height from
        // Hem at 0.15 to Cloth at 0.62; the ring at 0.42 is about 57% of the way to Cloth.
        Solid robe = Solid
            .Tube(
                10,
                (new(0f, 0.9f, 0f), 0.1f),
                (new(0f, 0.8f, 0f), 0.17f),
                (new(0f, 0.6f, 0f), 0.235f),
                (new(0f, 0.42f, -0.01f), 0.22f),
                (new(0f, 0.26f, -0.05f), 0.13f),
                (new(0f, 0.12f, -0.1f), 0.07f),
                (new(0.02f, 0f, -0.17f), 0f)
            )
            .Paint(point => Hem.To(Cloth, Mathf.InverseLerp(0.15f, 0.62f, point.y)))
            .Ride(rig, 0.2f, "Hips", "Tail", "TailTip");
        // The limit of 0.74 picks out the two lower rings, at 0.7 and 0.73, and shifts them by up
        // to 0.05 along a wave with five periods round the neck. The rings at 0.84 and 0.87 stay
        // level.
        Solid collar = Solid
            .Lathe(10, (0.12f, 0.84f), (0.245f, 0.7f), (0.25f, 0.73f), (0.16f, 0.87f))
            .Shape(static point =>
                point.y < 0.74f
                    ? point with
                    {
                        y = point.y - 0.05f * Mathf.Sin(Mathf.Atan2(point.x, point.z) * 5f),
                    }
                    : point
            )
            .Paint(Hem, Hem.Lighter(0.35f))
            .Ride("Hips");
        Solid hood = Skull.Shell(0f, 360f, -90f, 90f, 0f, 8, 12).Paint(Cloth.Deeper(0.12f), Cloth);
        // Small distances from the skull keep the layers apart: hood 0, face 0.004, rim 0.005,
        // eyes 0.01. With equal values, the surfaces would coincide and flicker.
        Solid dark = Skull.Spot(0f, -4f, 48f, 46f, 0.004f, 14, 4).Paint(Palette.Hex("2A2350"));
        Solid rim = Rim().Paint(Hem.Lighter(0.3f));
        Solid tip = Solid
            .Tube(
                7,
                (new(0f, 1.12f, -0.06f), 0.16f),
                (new(0f, 1.24f, -0.12f), 0.1f),
                (new(0f, 1.31f, -0.22f), 0.055f),
                (new(0f, 1.29f, -0.33f), 0f)
            )
            .Paint(Cloth)
            .Ride(rig, 0.12f, "Head", "Tip");
        Vector3 shoulder = rig.RestOf("ArmR");
        Vector3 hand = rig.RestOf("HandR");
        // Ends are taken from the rig, so the sleeve follows a moved arm, but the colour limits
        // 0.24 and 0.36 are fixed. The last two rings return to the hand and close the cuff
        // inside. Painting and binding come before AddMirrored, since both are written for the
        // right arm, where x is positive.
        Solid sleeve = Solid
            .Tube(
                8,
                (shoulder - new Vector3(0.06f, 0f, 0f), 0.03f),
                (shoulder, 0.06f),
                (Vector3.Lerp(shoulder, hand, 0.7f), 0.085f),
                (hand + new Vector3(0.03f, -0.02f, 0.01f), 0.105f),
                (hand, 0.05f),
                (hand, 0f)
            )
            .Paint(point => Cloth.To(Hem, Mathf.InverseLerp(0.24f, 0.36f, point.x)))
            .Ride(rig, 0.1f, "ArmR", "HandR")
            .AddMirrored();
        // The cage is built round the axis x = z = 0 at its final height, and only moved out to
        // the hand once it is complete.
        Solid cage = new Solid().Add(
            Solid.Lathe(6, (0f, 0.6f), (0.03f, 0.6f), (0.085f, 0.55f), (0.07f, 0.54f)),
            Solid.Lathe(6, (0.07f, 0.385f), (0.08f, 0.38f), (0.05f, 0.35f), (0f, 0.34f)).Flip(),
            Solid.Lathe(4, (0.008f, 0.59f), (0.008f, 0.66f))
        );
        // Each bar is moved out by 0.07 before it is turned, which spreads the three round the
        // axis at 30, 150 and 270 degrees.
        for (int i = 0; i < 3; i++)
            cage.Add(Solid.Box(0.014f, 0.17f, 0.014f, 0f).Move(0.07f, 0.46f, 0f).Turn(0f, i * 120f + 30f, 0f));
        // These are the x and z of the Lantern bone at rest; the flame in Lights uses the same
        // shift and must change with it.
        cage.Move(0.35f, 0f, 0.07f).Paint(Palette.Gold.Deeper(0.1f), Palette.Gold).Ride("Lantern");
        return new Solid().Add(robe, collar, new Solid().Add(hood, dark, rim).Ride("Head"), tip, sleeve, cage);
    }

    /// <summary>The rolled edge of the hood around the face.</summary>
    private static Solid Rim()
    {
        // Sides, the centre at -4 and the half-widths 48 and 46 repeat those of the dark spot in
        // Body, so that the rim follows its edge. The path has one point more than it has sides:
        // at i = 14 the remainder is 0, which repeats the first point exactly and closes the ring.
        const int Sides = 14;
        var path = new (Vector3, float)[Sides + 1];
        for (int i = 0; i <= Sides; i++)
        {
            (float sin, float cos) = Mathf.SinCos(i % Sides * MathF.Tau / Sides);
            path[i] = (Skull.At(cos * 48f, -4f + sin * 46f, 0.005f), 0.024f);
        }
        return Solid.Tube(4, path);
    }

    /// <summary>
    /// The flame reaches from 0.385 to 0.54, the gap between the base and the lid of the cage.
    /// </summary>
    private static Solid Lights()
    {
        Color shine = Palette.Hex("8FF6E8");
        Solid eyes = new Solid()
            .Add(Skull.Spot(19f, -2f, 7.5f, 11f, 0.01f, 8), Skull.Spot(-19f, -2f, 7.5f, 11f, 0.01f, 8))
            .Paint(shine, Color.White)
            .Ride("Head");
        Solid flame = Solid
            .Lathe(6, (0f, 0.385f), (0.045f, 0.42f), (0.035f, 0.47f), (0f, 0.54f))
            .Move(0.35f, 0f, 0.07f)
            .Paint(Palette.Amber, Palette.Lemon)
            .Ride("Lantern");
        return new Solid().Add(eyes, flame);
    }

    /// <summary>
    /// One full sine period while course runs from 0 to 1; later delays it by a fraction of the
    /// period. Wave(0.25) is 1 and Wave(0.25, 0.25) is 0. A loop closes without a jump only if
    /// course is multiplied by whole numbers, as with t * 2 in Stun.
    /// </summary>
    private static float Wave(float course, float later = 0f) => Mathf.Sin((course - later) * MathF.Tau);

    /// <summary>
    /// The head turns back by the lean of the hips to keep looking ahead: in Run, 24 at the hips
    /// and -30 at the head leave the same -6 as in Idle. Different delays let the limbs trail the
    /// body.
    /// </summary>
    private static Motion Float(string name, float seconds, float lean, float speed) =>
        new Motion(name, seconds, loops: true) { Speed = speed }
            .Shift("Hips", t => new(0.02f * Wave(t, 0.3f), 0.05f * Wave(t), 0f))
            .Turn("Hips", t => new(lean + 2f * Wave(t, 0.2f), 0f, 3f * Wave(t, 0.4f)))
            .Turn("Head", t => new(-lean - 6f + 3f * Wave(t, 0.3f), 5f * Wave(t, 0.1f), -3f * Wave(t, 0.5f)))
            .Turn("ArmR", t => new(-34f + lean + 4f * Wave(t, 0.2f), -14f, 16f + 4f * Wave(t, 0.3f)))
            .Turn("ArmL", t => new(lean + 5f * Wave(t, 0.25f), 0f, 8f - 7f * Wave(t, 0.35f)));

    /// <summary>Swings the lantern back and hurls its fire.</summary>
    private static Motion Throw() =>
        new Motion("Attack1", 0.66f).Sheet(
            """
            shift   Hips  0: 0 | .2: 0 .04 -.14 | .31: 0 .02 .16 | .44: 0 0 .1 | .66: 0
            turn    Hips  0: 0 | .2: -16 34 | .31: 20 -30 | .44: 12 -22 | .66: 0
            turn    Head  0: -6 | .2: 0 -30 | .31: -16 26 | .44: -10 20 | .66: -6
            turn    ArmR  0: -34 -14 16 | .2: 50 30 30 | .31: -96 -20 10 | .44: -80 -20 10 | .66: -34 -14 16
            turn    ArmL  0: 0 0 8 | .2: -50 0 -10 | .31: 20 0 -30 | .66: 0 0 8
            """
        );

    /// <summary>Spins with the lantern held out.</summary>
    private static Motion Whirl() =>
        new Motion("Attack2", 0.84f).Sheet(
            """
            shift   Hips  0: 0 | .2: 0 -.1 | .4: 0 .12 .1 | .6: 0 .06 .1 | .84: 0
            turn    Hips  0: 0 | .2: 0 -50 | .62: 0 670 | .84: 0 720
            both    Arm   0: -14 0 10 | .2: -20 0 -6 | .34: -10 0 58 | .6: -10 0 54 | .84: -14 0 10
            """
        );

    /// <summary>The light is held high and grows.</summary>
    private static Motion Cast() =>
        new Motion("Cast", 1f).Sheet(
            """
            shift   Hips  0: 0 | .24: 0 -.12 | .46: 0 .22 | .76: 0 .24 | 1: 0
            turn    Head  0: -6 | .24: 10 | .46: -24 | .76: -22 | 1: -6
            both    Arm   0: -14 0 12 | .24: -40 0 -10 | .46: -150 0 30 | .76: -156 0 34 | 1: -14 0 12
            scale   Lantern 0: 1 1 1 | .3: 1 1 1 | .5: 1.6 1.6 1.6 | .76: 1.6 1.6 1.6 | 1: 1 1 1
            """
        );

    /// <summary>
    /// The squash to .82 comes just before the furthest recoil, then the body overshoots to 1.1.
    /// All tracks are back at their first values by .38, the length of the motion.
    /// </summary>
    private static Motion Hit() =>
        new Motion("Hit", 0.38f).Sheet(
            """
            shift   Hips  0: 0 | .08: 0 -.03 -.16 | .38: 0
            stretch Hips  0: 1 | .07: .82 | .18: 1.1 | .38: 1
            turn    Hips  0: 0 | .08: -26 0 8 | .2: 10 | .38: 0
            both    Arm   0: -14 0 12 | .08: -20 0 64 | .38: -14 0 12
            """
        );

    /// <summary>
    /// Sideways and forward shifts are a quarter period apart with equal size, so the hips circle
    /// with radius 0.06 while they bob twice per round.
    /// </summary>
    private static Motion Stun() =>
        new Motion("Stun", 1.4f, loops: true)
            .Shift("Hips", static t => new(0.06f * Wave(t), -0.14f + 0.02f * Wave(t * 2f), 0.06f * Wave(t, 0.25f)))
            .Turn("Hips", static t => new(10f * Wave(t, 0.3f), 0f, 13f * Wave(t, 0.05f)))
            .Turn("Head", static t => new(4f + 12f * Wave(t, 0.5f), 0f, 16f * Wave(t, 0.25f)))
            .TurnBoth("Arm", static t => new(10f * Wave(t, 0.4f), 0f, -14f + 8f * Wave(t, 0.2f)));

    /// <summary>The robe loses its hold and sinks into a heap.</summary>
    private static Motion Die() =>
        new Motion("Die", 1.1f) { Stays = true }.Sheet(
            """
            shift   Hips  0: 0 | .2: 0 .16 | .62: 0 -.54 | .74: 0 -.5 | .86: 0 -.55
            stretch Hips  0: 1 | .2: 1.16 | .6: .5 | .74: .58 | .86: .48
            turn    Hips  0: 0 | .2: -10 30 | .62: 14 90 | .86: 16 96
            turn    Head  0: -6 | .2: -24 | .62: 34 | .74: 24 | .86: 36
            both    Arm   0: -14 0 12 | .2: -20 0 90 | .62: -10 0 30 | .86: -10 0 20
            """
        );
}
