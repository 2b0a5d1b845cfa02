/*
 * Builds the knight's motions: All gathers them into one array and Rest stands apart, and
 * Knight.Make hands both to the model. The motions written here are sheets with a row for each
 * bone or foot; a key is a time and up to three numbers, or four for a step, and left-out numbers
 * stand for zero. Times share the scale of the length given to the Motion. The one-shot motions
 * start and end in one common arm pose, while the looping Guard and Win keep poses of their own.
 * Whirlwind alone among them computes its feet in code.
 */
using Engine;

namespace Art;

/// <summary>The knight's animations.</summary>
public static class KnightMotions
{
    /// <summary>
    /// The four vectors given to Idle are the arm pose that the one-shot motions open and close
    /// with, in the order ArmR, ForeR, ArmL, ForeL: (-14, 0, -14) is the ArmR key "-14 0 -14", and
    /// (-52, 10, 0) is the ForeL key "-52 10". Change one, and the first and last keys of Slash,
    /// Thrust, Cleave, Cast, Whirlwind and ShieldWall must change with it, or the arms no longer
    /// meet the idle pose. Those six also agree on the hips, which start and end at "0 -.03". The
    /// spread puts the shared motions into this same array.
    /// </summary>
    public static Motion[] All() =>
        [
            HeroMotions.Idle(new(-14f, 0f, -14f), new(-34f, 0f, 0f), new(-16f, 12f, 12f), new(-52f, 10f, 0f)),
            .. HeroMotions.Shared(12f),
            Slash(),
            Thrust(),
            Cleave(),
            Cast(),
            Whirlwind(),
            ShieldWall(),
            Guard(),
            Win(),
        ];

    /// <summary>
    /// Gives HeroMotions.Rest rows for the arms and hands only. Forearms and hands have a single
    /// key and keep it, while the upper arms sway on shared beats at 0, 1.6, 3.1 and 4.6: ArmR goes
    /// 8, 9, 8, 9 and ArmL -4, -6, -4, -6. Both rows end on the swayed value and not on the first
    /// one, so the way back to the start is not written here. Keep the beats of the two rows equal,
    /// or the arms fall out of step.
    /// </summary>
    public static Motion Rest() =>
        HeroMotions.Rest(
            """
            turn    ArmR  0: -16 0 8 | 1.6: -16 0 9 | 3.1: -16 0 8 | 4.6: -16 0 9
            turn    ForeR 0: -30
            turn    HandR 0: 60
            turn    ArmL  0: 4 0 -4 | 1.6: 4 0 -6 | 3.1: 4 0 -4 | 4.6: 4 0 -6
            turn    ForeL 0: -26
            turn    HandL 0: 0 60
            """
        );

    /// <summary>Wound up over the right shoulder, cut down to the left with a step.</summary>
    private static Motion Slash() =>
        new Motion("Attack1", 0.5f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .13: -.01 -.01 -.05 | .21: 0 -.09 .13 | .32: 0 -.08 .12 | .5: 0 -.03
            turn    Hips  0: 0 | .13: -4 26 | .21: 12 -26 | .32: 10 -30 | .5: 0
            turn    Chest 0: 0 | .14: -10 34 | .22: 18 -36 | .33: 15 -40 | .5: 0
            turn    Head  0: 0 | .14: 4 -44 | .22: -10 40 | .33: -8 46 | .5: 0
            turn    ArmR  0: -14 0 -14 | .06: -40 0 20 | .14: -160 20 26 | .21: -76 -30 10 | .26: -30 -60 -10 | .34: -22 -62 -14 | .5: -14 0 -14
            turn    ForeR 0: -34 | .14: -78 | .21: -8 | .34: -18 | .5: -34
            turn    HandR 0: 0 | .14: 46 | .22: 38 | .34: 24 | .5: 0
            turn    ArmL  0: -16 12 12 | .14: -54 0 -6 | .22: 26 0 -26 | .34: 20 0 -24 | .5: -16 12 12
            turn    ForeL 0: -52 10 | .14: -60 | .22: -40 | .5: -52 10
            step    FootR 0: .035 0 -.03 | .12: .035 0 -.03 | .17: .03 .07 .1 -10 | .21: .02 0 .24 | .36: .02 0 .24 | .43: .03 .04 .1 10 | .5: .035 0 -.03
            step    FootL 0: -.03 0 .04 | .18: -.03 0 .04 | .23: -.03 0 .04 40 | .36: -.03 0 .04 40 | .5: -.03 0 .04
            """
        );

    /// <summary>Back-hand from the left, a full turn of the body behind it.</summary>
    private static Motion Thrust() =>
        new Motion("Attack2", 0.56f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .15: 0 -.1 -.04 | .25: 0 .03 .14 | .34: 0 -.08 .16 | .56: 0 -.03
            turn    Hips  0: 0 | .15: 8 -38 | .25: 2 26 | .36: 6 34 | .56: 0
            turn    Chest 0: 0 | .16: 14 -42 | .26: -4 34 | .37: 4 40 | .56: 0
            turn    Head  0: 0 | .16: -14 56 | .26: 0 -30 | .37: -4 -40 | .56: 0
            turn    ArmR  0: -14 0 -14 | .16: -58 -78 | .25: -82 20 24 | .31: -72 62 40 | .38: -64 66 40 | .56: -14 0 -14
            turn    ForeR 0: -34 | .16: -70 | .25: -6 | .38: -14 | .56: -34
            turn    HandR 0: 0 | .16: 46 -20 | .26: 48 20 | .38: 44 20 | .56: 0
            turn    ArmL  0: -16 12 12 | .16: -20 0 20 | .27: 14 0 -40 | .38: 10 0 -36 | .56: -16 12 12
            turn    ForeL 0: -52 10 | .27: -46 | .56: -52 10
            step    FootR 0: .035 0 -.03 | .18: .035 0 -.03 | .25: .035 0 -.03 46 | .4: .035 0 -.03 40 | .56: .035 0 -.03
            step    FootL 0: -.03 0 .04 | .15: -.03 0 .04 | .21: -.03 .08 .18 -10 | .26: -.03 0 .3 | .4: -.03 0 .3 | .48: -.03 .04 .16 10 | .56: -.03 0 .04
            """
        );

    /// <summary>The chain's end: a leap, and the sword comes down with both hands.</summary>
    private static Motion Cleave() =>
        new Motion("Attack3", 0.74f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .14: 0 -.15 -.02 | .31: 0 .32 .16 | .41: 0 -.17 .3 | .56: 0 -.15 .28 | .74: 0 -.03
            turn    Hips  0: 0 | .14: 8 | .31: -14 | .41: 24 | .56: 20 | .74: 0
            turn    Chest 0: 0 | .14: 10 | .31: -26 | .41: 30 | .56: 26 | .74: 0
            turn    Head  0: 0 | .14: -6 | .31: 12 | .41: -26 | .56: -24 | .74: 0
            turn    ArmR  0: -14 0 -14 | .14: -50 0 -10 | .31: -188 0 -18 | .41: -58 -18 -20 | .56: -52 -18 -20 | .74: -14 0 -14
            turn    ForeR 0: -34 | .14: -70 | .31: -40 | .41: -6 | .56: -12 | .74: -34
            turn    HandR 0: 0 | .31: 30 | .41: 66 | .56: 64 | .74: 0
            turn    ArmL  0: -16 12 12 | .14: -50 0 10 | .31: -180 0 30 | .41: -60 34 10 | .56: -54 34 10 | .74: -16 12 12
            turn    ForeL 0: -52 10 | .31: -40 | .41: -44 | .74: -52 10
            step    FootR 0: .035 0 -.03 | .19: .035 0 -.03 24 | .31: .05 .36 .04 56 | .4: .05 0 .14 | .58: .05 0 .14 | .66: .04 .05 .05 10 | .74: .035 0 -.03
            step    FootL 0: -.03 0 .04 | .19: -.03 0 .04 24 | .31: -.05 .42 .26 20 | .4: -.04 0 .42 | .58: -.04 0 .42 | .66: -.03 .05 .22 10 | .74: -.03 0 .04
            """
        );

    /// <summary>The sword goes up and calls; then it is brought down before the feet.</summary>
    private static Motion Cast() =>
        new Motion("Cast", 0.9f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .16: 0 -.12 | .34: 0 .06 | .5: 0 .05 | .6: 0 -.14 .04 | .74: 0 -.12 .04 | .9: 0 -.03
            turn    Chest 0: 0 | .16: 14 -10 | .34: -16 8 | .5: -18 8 | .6: 24 | .74: 20 | .9: 0
            turn    Head  0: 0 | .16: 6 4 | .36: -22 | .5: -22 | .62: 4 | .9: 0
            turn    ArmR  0: -14 0 -14 | .16: 10 0 -10 | .34: -172 0 -26 | .5: -176 0 -26 | .6: -58 -20 -24 | .74: -54 -20 -24 | .9: -14 0 -14
            turn    ForeR 0: -34 | .16: -70 | .34: -6 | .5: -10 | .6: -14 | .9: -34
            turn    HandR 0: 0 | .34: 52 | .5: 54 | .6: 76 | .74: 76 | .9: 0
            turn    ArmL  0: -16 12 12 | .16: -40 0 10 | .34: 20 0 -46 | .5: 22 0 -50 | .62: -40 0 -10 | .9: -16 12 12
            turn    ForeL 0: -52 10 | .34: -30 | .62: -60 | .9: -52 10
            step    FootR 0: .035 0 -.03 | .2: .035 0 -.03 | .34: .035 0 -.03 24 | .5: .035 0 -.03 24 | .58: .035 0 -.03
            step    FootL 0: -.03 0 .04 | .2: -.03 0 .04 | .34: -.03 0 .04 20 | .5: -.03 0 .04 20 | .58: -.03 0 .04
            """
        );

    /// <summary>Spins to the left, once around for each of three blows, the sword stretched out to the side.</summary>
    private static Motion Whirlwind()
    {
        // The Hips row winds up to 50 degrees and then runs down to -1080, three whole turns, so
        // the body ends facing as it began. The angles must run on past 360: -470 written as -110
        // would equal the key before it, and the turn between them would vanish. Two keys of -1080
        // end the spin at .8 and leave the last tenth for the chest and arms to return. The sheet
        // has no step rows; the feet are added afterwards, because they read the turn of the hips
        // back from spin.
        Motion spin = new Motion("Whirlwind", 0.9f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .1: 0 -.14 | .24: 0 -.08 | .48: 0 -.06 | .56: 0 .02 | .68: 0 -.16 | .78: 0 -.14 | .9: 0 -.03
            turn    Hips  0: 0 | .1: 0 50 | .2: 4 -110 | .42: 4 -470 | .65: 8 -870 | .74: 8 -1060 | .8: 6 -1080 | .9: 0 -1080
            turn    Chest 0: 0 | .1: 8 30 | .2: 4 -14 | .6: 4 -14 | .72: 12 -34 | .8: 10 -30 | .9: 0
            turn    Head  0: 0 | .1: 0 -40 | .2: 0 -16 | .6: 0 -16 | .74: -6 20 | .9: 0
            turn    ArmR  0: -14 0 -14 | .1: -20 40 30 | .18: -16 0 62 | .62: -16 0 62 | .72: -50 -40 30 | .8: -30 -56 -6 | .9: -14 0 -14
            turn    ForeR 0: -34 | .1: -50 | .18: -6 | .62: -6 | .8: -16 | .9: -34
            turn    HandR 0: 0 | .1: 40 | .18: 46 | .72: 46 | .9: 0
            turn    ArmL  0: -16 12 12 | .1: -50 0 10 | .2: 10 0 -62 | .66: 10 0 -62 | .8: 20 0 -30 | .9: -16 12 12
            turn    ForeL 0: -52 10 | .2: -30 | .66: -30 | .9: -52 10
            """
        );
        // The feet turn with the body, the right one in the air.
        return spin.Foot('R', course => Turned(course, new(0.14f, 0f, 0.05f), lift: 0.12f))
            .Foot('L', course => Turned(course, new(-0.1f, 0f, 0.1f), lift: 0f));

        // Here course runs from 0 to 1 over the whole motion, unlike the times in the sheet, which
        // run to 0.9. Both feet use this function and differ only in lift and in ball, the spot
        // that is carried round the body's axis: x 0.14 for the right foot, -0.1 for the left.
        Step Turned(float course, Vector3 ball, float lift)
        {
            // Taking the heading from the finished sheet ties the feet to the Hips row, so new
            // keys there need no second set of numbers here. Only y is used; the forward lean of
            // up to 8 degrees in x does not tilt the circle of the feet.
            float heading = spin.TurnAt("Hips", course).y;
            // Fades lift and tilt in over the first 15 percent and out over the last: 0 at both
            // ends, 0.5 at course 0.075, and 1 from 0.15 to 0.85. The smaller ramp counts, and the
            // clamp is needed because at course 0.5 both ramps reach 3.33.
            float spinning = Mathf.Clamp01(MathF.Min(course / 0.15f, (1f - course) / 0.15f));
            // The step wants an offset, so ball is taken off again after the rotation, and a
            // heading of 0 or -1080 leaves the foot where it was. Half a turn takes the right foot
            // from (0.14, 0, 0.05) to (-0.14, 0, -0.05), an offset of (-0.28, 0, -0.1).
            Vector3 way = Quaternion.Euler(0f, heading, 0f) * ball - ball;
            // The lift is added apart from the circle: at full spin the right foot is 0.12 up, and
            // the left, with lift 0, stays at its height. Both tilt by up to 30 degrees, and
            // heading turns the foot itself along with the hips.
            return new(way + new Vector3(0f, lift * spinning, 0f), 30f * spinning, heading);
        }
    }

    /// <summary>Crouches behind the raised shield, then leaps up and drives it into the ground.</summary>
    private static Motion ShieldWall() =>
        new Motion("ShieldWall", 0.9f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .1: 0 -.16 -.03 | .38: 0 -.18 -.03 | .5: 0 .16 .02 | .6: 0 -.16 .06 | .74: 0 -.14 .06 | .9: 0 -.03
            turn    Hips  0: 0 | .1: 6 20 | .38: 8 20 | .5: -8 10 | .6: 8 | .74: 7 | .9: 0
            turn    Chest 0: 0 | .1: 12 12 | .38: 16 12 | .5: -18 10 | .6: 18 -10 | .74: 15 -10 | .9: 0
            turn    Head  0: 0 | .1: -10 -28 | .38: -12 -28 | .5: 4 -16 | .6: -22 10 | .74: -20 10 | .9: 0
            turn    ArmL  0: -16 12 12 | .1: -86 -10 14 | .38: -90 -10 14 | .5: -160 0 10 | .6: -46 0 14 | .74: -42 0 14 | .9: -16 12 12
            turn    ForeL 0: -52 10 | .1: -62 30 | .38: -62 30 | .5: -50 20 | .6: -36 30 | .74: -40 30 | .9: -52 10
            turn    HandL 0: 0 | .5: 0 | .6: -66 | .74: -66 | .9: 0
            turn    ArmR  0: -14 0 -14 | .1: 36 0 -10 | .38: 40 0 -10 | .5: 20 0 40 | .6: 46 0 34 | .74: 42 0 30 | .9: -14 0 -14
            turn    ForeR 0: -34 | .1: -70 | .38: -70 | .5: -40 | .6: -30 | .9: -34
            turn    HandR 0: 0 | .1: 40 | .6: 40 | .9: 0
            step    FootR 0: .035 0 -.03 | .1: .05 0 -.16 20 | .38: .05 0 -.16 20 | .5: .07 .2 -.08 40 | .6: .08 0 -.12 10 | .76: .08 0 -.12 10 | .9: .035 0 -.03
            step    FootL 0: -.03 0 .04 | .1: -.04 0 .12 | .38: -.04 0 .12 | .5: -.06 .26 .16 10 | .59: -.06 0 .2 | .76: -.06 0 .2 | .9: -.03 0 .04
            """
        );

    /// <summary>Low behind the raised shield, the sword drawn back.</summary>
    private static Motion Guard() =>
        new Motion("Guard", 1.1f, loops: true).Sheet(
            """
            shift   Hips  0: 0 -.13 -.02 | .55: 0 -.15 -.02 | 1.1: 0 -.13 -.02
            turn    Hips  0: 6 24 | 1.1: 6 24
            turn    Chest 0: 12 10 | .55: 14 10 | 1.1: 12 10
            turn    Head  0: -8 -30 | 1.1: -8 -30
            turn    ArmL  0: -84 -10 14 | .55: -80 -10 14 | 1.1: -84 -10 14
            turn    ForeL 0: -62 30 | 1.1: -62 30
            turn    ArmR  0: 36 0 -30 | .55: 40 0 -30 | 1.1: 36 0 -30
            turn    ForeR 0: -70 | 1.1: -70
            turn    HandR 0: 40 | 1.1: 40
            step    FootR 0: .05 0 -.16 30 | 1.1: .05 0 -.16 30
            step    FootL 0: -.04 0 .12 | 1.1: -.04 0 .12
            """
        );

    /// <summary>A jump for joy with the sword held high, again and again.</summary>
    private static Motion Win() =>
        new Motion("Win", 1.2f, loops: true).Sheet(
            """
            shift   Hips  0: 0 -.05 | .16: 0 -.15 | .36: 0 .24 | .56: 0 -.12 | .72: 0 -.02 | .95: 0 -.05
            turn    Chest 0: 0 | .16: 12 | .36: -12 10 | .56: 10 4 | .75: -4
            turn    Head  0: 10 | .16: 16 | .36: 2 -6 6 | .58: 16 | .8: 8 0 -4
            turn    ArmR  0: -150 0 -16 | .16: -110 0 -6 | .36: -176 0 -26 | .58: -140 0 -10 | .8: -160 0 -20
            turn    ForeR 0: -30 | .16: -60 | .36: -4 | .58: -46 | .8: -24
            turn    HandR 0: 40 | .36: 52 | .7: 34
            turn    ArmL  0: -20 0 -20 | .16: 10 0 -16 | .36: -40 0 -96 | .58: -10 0 -20 | .8: -24 0 -26
            turn    ForeL 0: -70 | .36: -50 | .58: -80
            step    FootR 0: .05 | .2: .05 0 0 10 | .25: .05 .04 0 40 | .36: .06 .26 -.06 50 | .48: .05 .06 0 20 | .53: .05
            step    FootL 0: -.05 | .2: -.05 0 0 10 | .25: -.05 .04 0 40 | .36: -.08 .2 .02 40 | .48: -.05 .06 0 20 | .53: -.05
            """
        );
}
