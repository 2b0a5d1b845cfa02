/*
 * Builds the Shroom model: a small rig of its own, a body turned on the lathe, and the motions
 * that rig plays. The parts are modelled in the same coordinates as the bones, so moving a bone in
 * Make means moving the part that rides on it. Idle and Stun are computed from Wave, while the
 * other motions are sheets of timed keys, one row for each bone and kind of change. The feet hang
 * from Hips, so a shift of Hips lifts the whole figure, which is how it hops without legs.
 */
using Engine;

namespace Art;

/// <summary>A grumpy little toadstool that hops and butts.</summary>
public static class Shroom
{
    public static Model Make()
    {
        Rig rig = new Rig()
            .Bone("Hips", null, 0f, 0.1f, 0f)
            .Bone("Chest", "Hips", 0f, 0.26f, 0f)
            .Bone("Head", "Chest", 0f, 0.45f, 0f)
            .Pair("Foot", "Hips", 0.1f, 0.06f, 0.02f)
            .Pair("Arm", "Chest", 0.17f, 0.32f, 0.03f)
            .Point("HudPivot", null, 0f, 1.1f, 0f)
            .Point("HeadFXPivot", null, 0f, 1f, 0f);
        // Relive is Die played backwards, so an edit to Die changes both. It ends in the rest pose
        // because the rows of Die start at 0, or at 1 for the stretch.
        return new Model("Shroom", rig)
            .With("BodyMesh", Body(rig).Occlude(0.5f, 0.3f).Add(Spots()))
            .With(
                Motion.HeadsUp(
                    30f,
                    Idle(),
                    Run(),
                    Butt(),
                    Spin(),
                    Cast(),
                    Hit(),
                    Stun(),
                    Die(),
                    Die().Backwards("Relive")
                )
            );
    }

    private static Solid Body(Rig rig)
    {
        // Serves only as a guide for placing the face and adds no surface itself. Its radius of
        // 0.21 is slightly more than the stem's widest 0.205, which keeps the features on the
        // outside; if the stem grows, this must grow too.
        Skull face = new(new(0f, 0.25f, 0f), new(0.21f, 0.3f, 0.21f), 0f);
        Color stem = Palette.Hex("FFE9C9");
        Solid trunk = Solid
            .Lathe(10, (0f, 0.05f), (0.13f, 0.055f), (0.19f, 0.13f), (0.205f, 0.24f), (0.18f, 0.38f), (0.15f, 0.47f))
            .Paint(stem.Deeper(0.14f), stem)
            .Ride(rig, 0.14f, "Hips", "Chest", "Head");
        // The colour is chosen by position. A point 0.4 high and 0.33 from the axis is underside
        // and turns pale; the rim at 0.425 is just as low, but at 0.385 it is too far out and
        // stays red. Above that, the red moves towards coral with height.
        Solid cap = Solid
            .Lathe(
                12,
                (0.14f, 0.44f),
                (0.33f, 0.4f),
                (0.385f, 0.425f),
                (0.385f, 0.47f),
                (0.34f, 0.6f),
                (0.24f, 0.71f),
                (0.12f, 0.77f),
                (0f, 0.785f)
            )
            .Paint(point =>
                point.y < 0.43f && new Vector2(point.x, point.z).Magnitude < 0.36f
                    ? Palette.Hex("F3C58E")
                    : Palette.Ruby.To(Palette.Coral, Mathf.InverseLerp(0.45f, 0.8f, point.y))
            )
            .Ride("Head");
        Solid eyes = face.Eyes(Palette.Hex("7B3B2A"), 24f, 0f, 9.5f, 12f);
        Solid brows = face.Brows(Palette.Chestnut, 26f, 15f, 4f);
        Solid mouth = face.Smile(-17f, 9f, -3f);
        // The face rides on Chest and the cap on Head, so turning the head tips the cap over the
        // face instead of carrying the face along.
        Solid features = new Solid().Add(eyes, brows, mouth, face.Cheeks(Palette.Blush, 48f, -12f)).Ride("Chest");
        Solid foot = Solid
            .Ball(0.085f, 7, 5)
            .Scale(0.95f, 0.75f, 1.3f)
            .Move(0.1f, 0.055f, 0.04f)
            .Paint(Palette.Chestnut, Palette.Leather)
            .Ride("FootR");
        Solid arm = Solid
            .Tube(
                6,
                (new(0.16f, 0.34f, 0.02f), 0.04f),
                (new(0.22f, 0.29f, 0.05f), 0.045f),
                (new(0.26f, 0.24f, 0.08f), 0.045f),
                (new(0.28f, 0.21f, 0.1f), 0f)
            )
            .Paint(stem)
            .Ride("ArmR");
        return new Solid().Add(trunk, cap, features, foot.AddMirrored(), arm.AddMirrored());
    }

    /// <summary>White spots on the cap. Added after shading, so that they don't darken it.</summary>
    private static Solid Spots()
    {
        // Matches the outside of the cap: 0.385 wide like the rim, and 0.45 + 0.335 = 0.785 high
        // like its top. Change it with the cap, or the spots will sink in or float.
        Skull dome = new(new(0f, 0.45f, 0f), new(0.385f, 0.335f, 0.385f), 0f);
        Solid spots = new();
        (float Right, float Up, float Size)[] dots =
        [
            (10, 38, 11),
            (70, 24, 9),
            (-52, 26, 10),
            (128, 36, 11),
            (-116, 30, 12),
            (-170, 22, 9),
            (-20, 72, 10),
        ];
        // A degree to the right covers less ground higher up, so the width is divided by the
        // cosine to keep spots round. At 38 degrees, 11 becomes about 14. At 72 the cosine is
        // 0.31, so the floor of 0.35 applies and 10 becomes about 28.6 instead of growing further.
        foreach ((float right, float up, float size) in dots)
            spots.Add(dome.Spot(right, up, size / MathF.Max(0.35f, Mathf.Cos(up * Mathf.Deg2Rad)), size, 0.005f, 8));
        return spots.Paint(Palette.Milk).Ride("Head");
    }

    /// <summary>
    /// A sine that repeats after 1, so a loop built on it meets its own start; later delays it, and
    /// Wave(t, 0.25) peaks at 0.5 instead of 0.25. Stun pairs waves a quarter apart on two axes, so
    /// its hips keep a lean of 9 degrees that travels in a circle.
    /// </summary>
    private static float Wave(float course, float later = 0f) => Mathf.Sin((course - later) * MathF.Tau);

    /// <summary>
    /// Width and height move against each other, 1.025 against 0.965 at the peak, so the body seems
    /// to breathe rather than grow. The different delays keep the parts from turning back all at
    /// once.
    /// </summary>
    private static Motion Idle() =>
        new Motion("Idle", 1.6f, loops: true)
            .Scale("Hips", t => new(1f + 0.025f * Wave(t), 1f - 0.035f * Wave(t), 1f + 0.025f * Wave(t)))
            .Turn("Chest", t => new(0f, 0f, 2f * Wave(t, 0.25f)))
            .Turn("Head", t => new(3f * Wave(t, 0.15f), 0f, 4f * Wave(t, 0.35f)))
            .TurnBoth("Arm", t => new(0f, 0f, 10f * Wave(t, 0.2f)));

    /// <summary>A hop each half second, squashed on landing, stretched in the air.</summary>
    private static Motion Run()
    {
        // Key times are in seconds within the 0.48 of the loop. The squash to .8 at .06 goes with
        // the lowest point, and the top of the hop comes at .26.
        return new Motion("Run", 0.48f, loops: true) { Speed = 3f }.Sheet(
            """
            shift   Hips  0: 0 | .08: 0 -.01 | .26: 0 .24 | .42: 0 .02
            stretch Hips  0: .86 | .06: .8 | .15: 1.16 | .28: 1.02 | .4: 1.1
            turn    Hips  0: 4 | .1: 14 | .28: 4 | .42: -6
            turn    Head  0: 8 | .1: -8 | .28: -4 | .42: 2
            both    Arm   0: 0 | .1: 0 0 10 | .28: 0 0 70 | .42: 0 0 40
            both    Foot  0: 0 | .14: 40 | .3: 20 | .42: -20
            """
        );
    }

    /// <summary>
    /// Winds up until .18, pulled back by .14 and squashed to .74, then lunges to .24 forward at
    /// .27 as chest and head whip over. The rows return to rest at .55, the full length.
    /// </summary>
    private static Motion Butt() =>
        new Motion("Attack1", 0.55f).Sheet(
            """
            shift   Hips  0: 0 | .18: 0 -.02 -.14 | .27: 0 .1 .24 | .36: 0 0 .2 | .55: 0
            stretch Hips  0: 1 | .18: .74 | .26: 1.2 | .36: .88 | .46: 1.04 | .55: 1
            turn    Chest 0: 0 | .18: -22 | .27: 40 | .38: 24 | .55: 0
            turn    Head  0: 0 | .18: -18 | .28: 34 | .4: 8 | .55: 0
            both    Arm   0: 0 | .18: 0 0 60 | .28: 40 0 20 | .55: 0
            """
        );

    /// <summary>
    /// The hips swing back to -50, then go round to 360 and hold it. That is the same pose as 0,
    /// whereas a last key of 0 would unwind the whole turn.
    /// </summary>
    private static Motion Spin() =>
        new Motion("Attack2", 0.7f).Sheet(
            """
            shift   Hips  0: 0 | .18: 0 -.02 | .36: 0 .3 .1 | .5: 0 0 .12 | .7: 0
            stretch Hips  0: 1 | .18: .72 | .3: 1.18 | .44: 1.08 | .52: .74 | .62: 1.06 | .7: 1
            turn    Hips  0: 0 | .18: 0 -50 | .34: 0 160 | .5: 0 360 | .7: 0 360
            both    Arm   0: 0 | .18: 0 0 -10 | .32: 0 0 80 | .5: 0 0 50 | .7: 0
            """
        );

    /// <summary>
    /// The head shakes while the body sinks to .68 at .34; the release to 1.26 at .44 comes
    /// together with the arms flying up.
    /// </summary>
    private static Motion Cast() =>
        new Motion("Cast", 0.9f).Sheet(
            """
            stretch Hips  0: 1 | .2: .9 | .34: .68 | .44: 1.26 | .56: .9 | .68: 1.06 | .9: 1
            turn    Head  0: 0 | .12: 0 14 6 | .2: 0 -14 -6 | .28: 0 12 4 | .36: 8 | .46: -14 | .9: 0
            scale   Head  0: 1 1 1 | .34: 1.14 .9 1.14 | .44: .86 1.1 .86 | .6: 1.04 .98 1.04 | .9: 1 1 1
            both    Arm   0: 0 | .34: 0 0 -20 | .45: 0 0 90 | .9: 0
            """
        );

    private static Motion Hit() =>
        new Motion("Hit", 0.35f).Sheet(
            """
            shift   Hips  0: 0 | .07: 0 .03 -.12 | .2: 0 0 -.06 | .35: 0
            stretch Hips  0: 1 | .06: .8 | .16: 1.12 | .26: .96 | .35: 1
            turn    Chest 0: 0 | .07: -26 | .2: 10 | .35: 0
            turn    Head  0: 0 | .1: -20 0 8 | .22: 10 | .35: 0
            both    Arm   0: 0 | .08: 0 0 80 | .35: 0
            """
        );

    /// <summary>Wobbles like a spinning top that runs down.</summary>
    private static Motion Stun() =>
        new Motion("Stun", 1.1f, loops: true)
            .Turn("Hips", t => new(9f * Wave(t, 0.25f), 0f, 9f * Wave(t)))
            .Turn("Chest", t => new(6f * Wave(t, 0.35f), 0f, 6f * Wave(t, 0.1f)))
            .Turn("Head", t => new(6f + 12f * Wave(t, 0.45f), 0f, 12f * Wave(t, 0.2f)))
            .TurnBoth("Arm", t => new(0f, 0f, -14f + 8f * Wave(t, 0.3f)));

    /// <summary>Topples over backwards, rolls on its cap and stays.</summary>
    private static Motion Die() =>
        new Motion("Die", 0.9f) { Stays = true }.Sheet(
            """
            shift   Hips  0: 0 | .16: 0 .16 -.1 | .36: 0 .24 -.28 | .46: 0 .3 -.32 | .58: 0 .25 -.34 | .9: 0 .25 -.34
            stretch Hips  0: 1 | .06: .8 | .2: 1.1 | .36: .86 | .48: 1.04 | .6: .96
            turn    Hips  0: 0 | .18: -40 | .36: -98 0 6 | .48: -84 0 12 | .62: -94 0 16 | .9: -94 0 16
            turn    Head  0: 0 | .2: 20 | .38: -10 | .5: 8 | .64: 0
            both    Arm   0: 0 | .2: 0 0 90 | .4: 0 0 40 | .5: 0 0 60 | .64: 0 0 44
            both    Foot  0: 0 | .2: -30 | .4: 30 | .52: -10 | .66: 16
            """
        );
}
