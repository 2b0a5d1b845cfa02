/*
 * Builds a mushroom that moves mostly by changing its shape: a small rig, one mesh and motions
 * that scale Hips and Tuft. Each mesh part rides a single bone, so Body needs no rig. Swell, Burst
 * and LieEmpty form a chain under the names Cast, Attack1 and Stun: the Hips and Tuft scales at
 * the end of one are those at the start of the next. Change such a pose on both sides of the join,
 * or the body will jump.
 */
using Engine;

namespace Art;

/// <summary>A round, friendly mushroom that can't stand being touched: it swells, bursts and lies there empty.</summary>
public static class Puffball
{
    /// <summary>
    /// Upper colour of the ball.
    /// </summary>
    private static readonly Color Skin = Palette.Hex("F4EEFF");
    /// <summary>
    /// Tints the foot of the ball, and in lighter or deeper shades the warts, the mouth and the
    /// feet.
    /// </summary>
    private static readonly Color Spores = Palette.Hex("9A7BD0");

    public static Model Make()
    {
        // Tuft sits at y 0.8, at the ball's top, so scaling it opens or closes the mouth around
        // that point.
        Rig rig = new Rig()
            .Bone("Hips", null, 0f, 0.08f, 0f)
            .Bone("Head", "Hips", 0f, 0.3f, 0f)
            .Bone("Tuft", "Head", 0f, 0.8f, 0f)
            .Pair("Foot", "Hips", 0.14f, 0.06f, 0.03f)
            .Point("HudPivot", null, 0f, 1.2f, 0f)
            .Point("HeadFXPivot", null, 0f, 1.1f, 0f);
        // The whole list passes through HeadsUp with the same 14; a motion added outside that call
        // would go without it.
        return new Model("Puffball", rig)
            .With("BodyMesh", Body().Occlude(0.5f, 0.3f))
            .With(
                Motion.HeadsUp(
                    14f,
                    Idle(),
                    Run(),
                    Burst(),
                    Swell(),
                    Hit(),
                    LieEmpty(),
                    Die(),
                    Die().Backwards("Relive")
                )
            );
    }

    private static Solid Body()
    {
        // Spans y 0.07 to 0.81, which puts the lowest ring of the mouth, at 0.77, inside the ball
        // and leaves no gap.
        Skull ball = new(new(0f, 0.44f, 0f), new(0.4f, 0.37f, 0.4f), 0f);
        // Fades upwards from the spore colour at y 0.06 to plain skin at 0.5, with an even mix at
        // 0.28.
        Solid skin = ball.Head(Skin, 14, 9).Paint(point => Spores.To(Skin, Mathf.InverseLerp(0.06f, 0.5f, point.y)));
        Solid warts = new();
        (float Right, float Up, float Size)[] dots =
        [
            (62, 30, 11),
            (-70, 34, 12),
            (12, 58, 9),
            (118, 12, 12),
            (-124, 8, 11),
            (165, 36, 13),
            (-160, 42, 9),
        ];
        // A degree sideways covers less surface the higher it lies, so the width is divided by the
        // cosine of the height: the wart at 58 degrees gets about 17 instead of 9 and still looks
        // round. The floor of 0.35 keeps the width finite near the top; it takes effect above
        // roughly 69 degrees, which no entry reaches.
        foreach ((float right, float up, float size) in dots)
            warts.Add(ball.Spot(right, up, size / MathF.Max(0.35f, Mathf.Cos(up * Mathf.Deg2Rad)), size, 0.005f, 8));
        Solid face = new Solid().Add(
            ball.Eyes(Palette.Hex("5B3F8C"), 19f, 0f, 7.5f, 11f),
            ball.Cheeks(Palette.Blush, 36f, -13f),
            ball.Smile(-17f, 5f)
        );
        // The profile climbs the outside to the lip at y 0.9 and returns inside to the axis at
        // 0.8, which makes a cup. When Burst scales Tuft by 2, its widest radius grows from 0.13
        // to 0.26.
        Solid mouthOnTop = Solid
            .Lathe(8, (0.11f, 0.77f), (0.13f, 0.83f), (0.1f, 0.9f), (0.07f, 0.85f), (0f, 0.8f))
            .Paint(Spores, Spores.Lighter(0.35f))
            .Ride("Tuft");
        // Scaled while still centred, then moved, so the squash leaves its place alone. Half its
        // height is 0.07 around y 0.06, so the sole dips 0.01 below zero.
        Solid foot = Solid
            .Ball(0.1f, 7, 5)
            .Scale(0.95f, 0.7f, 1.3f)
            .Move(0.14f, 0.06f, 0.05f)
            .Paint(Spores.Deeper(0.35f), Spores)
            .Ride("FootR");
        // The foot is bound to FootR before it is mirrored, while the parts on the ball move
        // rigidly with Head.
        return new Solid()
            .Add(skin.Ride("Head"), warts.Paint(Spores.Lighter(0.3f)).Ride("Head"), face.Ride("Head"))
            .Add(mouthOnTop, foot.AddMirrored());
    }

    /// <summary>
    /// Counts in cycles, not radians, and later holds the wave back: Wave(0.5f, 0.25f) is the sine
    /// of a quarter turn, 1.
    /// </summary>
    private static float Wave(float course, float later = 0f) => Mathf.Sin((course - later) * MathF.Tau);

    /// <summary>
    /// Width and height move in opposite directions, so breathing looks like soft flesh and not
    /// like growth: at the peak it is 3 percent wider and 4 percent lower. The mouth follows 0.3 of
    /// a loop later.
    /// </summary>
    private static Motion Idle() =>
        new Motion("Idle", 1.8f, loops: true)
            .Scale("Hips", t => new(1f + 0.03f * Wave(t), 1f - 0.04f * Wave(t), 1f + 0.03f * Wave(t)))
            .Turn("Head", t => new(0f, 0f, 4f * Wave(t, 0.2f)))
            .Scale("Tuft", t => new(1f + 0.12f * Wave(t, 0.3f), 1f, 1f + 0.12f * Wave(t, 0.3f)));

    /// <summary>Waddles from one foot to the other.</summary>
    private static Motion Run() =>
        new Motion("Run", 0.6f, loops: true) { Speed = 1.6f }.Sheet(
            """
            shift   Hips  0: 0 .02 | .15: 0 .1 | .3: 0 .02 | .45: 0 .1
            stretch Hips  0: .92 | .15: 1.05 | .3: .92 | .45: 1.05
            turn    Hips  0: 0 | .15: 4 0 12 | .3: 0 | .45: 4 0 -12
            turn    FootR 0: 0 | .15: -30 | .3: 0 | .45: 20
            turn    FootL 0: 0 | .15: 20 | .3: 0 | .45: -30
            """
        );

    /// <summary>Holds its breath and grows, trembling.</summary>
    private static Motion Swell() =>
        new Motion("Cast", 1f).Sheet(
            """
            scale   Hips  0: 1 1 1 | .25: 1.16 1.1 1.16 | .35: 1.1 1.06 1.1 | .6: 1.32 1.24 1.32 | .7: 1.26 1.18 1.26 | 1: 1.6 1.46 1.6
            turn    Head  0: 0 | .3: 0 0 5 | .4: 0 0 -5 | .5: 0 0 6 | .6: 0 0 -6 | .7: 0 0 7 | .78: 0 0 -7 | .86: 0 0 8 | .94: 0 0 -8 | 1: 0
            scale   Tuft  0: 1 1 1 | .6: .6 1.1 .6 | 1: .4 1.2 .4
            """
        );

    /// <summary>
    /// Overshoots Swell's last size for 0.06 s, then collapses. It is thrown up to 0.35 and lands
    /// at 0.28 s, exactly when the height is down to 0.4, so the flattening reads as the impact.
    /// The last two keys are the wobble afterwards.
    /// </summary>
    private static Motion Burst() =>
        new Motion("Attack1", 0.5f).Sheet(
            """
            scale   Hips  0: 1.6 1.46 1.6 | .06: 1.8 1.7 1.8 | .16: .8 1.3 .8 | .28: 1.3 .4 1.3 | .38: 1.1 .6 1.1 | .5: 1.2 .5 1.2
            shift   Hips  0: 0 | .14: 0 .35 | .28: 0
            scale   Tuft  0: .4 1.2 .4 | .06: 2 1.2 2 | .5: 1.5 .7 1.5
            """
        );

    /// <summary>Flat as a cushion, it draws breath again.</summary>
    private static Motion LieEmpty() =>
        new Motion("Stun", 1.2f, loops: true)
            .Scale("Hips", t => new(1.2f - 0.04f * Wave(t), 0.5f + 0.06f * Wave(t), 1.2f - 0.04f * Wave(t)))
            .Turn("Head", t => new(4f, 0f, 7f * Wave(t, 0.3f)))
            .Scale("Tuft", _ => new(1.5f, 0.7f, 1.5f));

    /// <summary>
    /// The stretch swings around 1 and dies away: 0.25 under, 0.16 over, 0.06 under, then still.
    /// </summary>
    private static Motion Hit() =>
        new Motion("Hit", 0.35f).Sheet(
            """
            shift   Hips  0: 0 | .07: 0 .05 -.12 | .2: 0 0 -.06 | .35: 0
            stretch Hips  0: 1 | .06: .75 | .16: 1.16 | .26: .94 | .35: 1
            turn    Head  0: 0 | .1: -18 0 8 | .22: 8 | .35: 0
            """
        );

    /// <summary>Flies up like a balloon that somebody has let go, and drops as an empty skin.</summary>
    private static Motion Die() =>
        new Motion("Die", 0.9f) { Stays = true }.Sheet(
            """
            shift   Hips  0: 0 | .2: .1 .5 -.1 | .36: -.12 .7 -.2 | .56: 0 0 -.2 | .9: 0 0 -.2
            turn    Hips  0: 0 | .2: 40 90 30 | .36: -30 220 -40 | .56: 0 360 | .9: 0 360
            scale   Hips  0: 1 1 1 | .2: .8 1.1 .8 | .36: .6 .8 .6 | .56: 1.1 .16 1.1 | .9: 1.1 .14 1.1
            """
        );
}
