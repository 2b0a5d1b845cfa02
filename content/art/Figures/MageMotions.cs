/*
 * Builds the mage's motions: All returns the list that Mage.Make sends through HeadsUp, and Rest
 * the separate resting one. Bolt, Sweep, Slam and Cast are sheets of timed keys. Win is made of
 * functions instead, with t going from 0 to 1 in a loop of length 1.2. Its waves go round once or
 * twice in that span, and a new one needs a whole number of rounds too, or the loop jumps where it
 * closes. At t = 0.25 the hips are furthest over the right foot while the left is 0.09 up; at 0.75
 * the sides are swapped.
 */
using Engine;

namespace Art;

/// <summary>The mage's animations.</summary>
public static class MageMotions
{
    /// <summary>
    /// The vectors given to Idle repeat the first and last arm keys of the four sheets, in the
    /// order ArmR, ForeR, ArmL, ForeL: "-22 0 4", "-40", "-14 0 8" and "-38". Change them together,
    /// or the arms no longer meet the idle pose. Slam's hips follow a second rule: they end at 360
    /// and not at 0, since a last key of 0 would wind the body back through the whole turn. Its
    /// feet are in the air for much of that turn, up to 0.26 at .34, and land at .45, just before
    /// the hips are lowest at .46.
    /// </summary>
    public static Motion[] All() =>
        [
            HeroMotions.Idle(new(-22f, 0f, 4f), new(-40f, 0f, 0f), new(-14f, 0f, 8f), new(-38f, 0f, 0f)),
            .. HeroMotions.Shared(30f),
            Bolt(),
            Sweep(),
            Slam(),
            Cast(),
            Win(),
        ];

    /// <summary>
    /// Gives HeroMotions.Rest rows for the arms only. The forearms have one key each and keep it,
    /// while the upper arms sway by two degrees on shared beats: in z, ArmR goes 4, 6, 4, 6 and
    /// ArmL 4, 2, 4, 2. The two rows need the same times, or the arms drift out of step. The right
    /// arm starts as in the idle pose of All, but the left has its own, "-10 0 4" and "-50 30"
    /// against "-14 0 8" and "-38", so a change to one pose does not carry over to the other.
    /// </summary>
    public static Motion Rest() =>
        HeroMotions.Rest(
            """
            turn    ArmR  0: -22 0 4 | 1.6: -22 0 6 | 3.1: -22 0 4 | 4.6: -22 0 6
            turn    ForeR 0: -40
            turn    ArmL  0: -10 0 4 | 1.6: -10 0 2 | 3.1: -10 0 4 | 4.6: -10 0 2
            turn    ForeL 0: -50 30
            """
        );

    /// <summary>The staff is drawn back and pushed at the enemy.</summary>
    private static Motion Bolt() =>
        new Motion("Attack1", 0.55f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .16: 0 -.06 -.08 | .25: 0 -.05 .1 | .36: 0 -.045 .07 | .55: 0 -.03
            turn    Hips  0: 0 | .16: -4 30 | .25: 6 -20 | .38: 4 -18 | .55: 0
            turn    Chest 0: 0 | .17: -8 26 | .26: 10 -24 | .4: 6 -20 | .55: 0
            turn    Head  0: 0 | .17: 4 -44 | .27: -8 34 | .4: -4 30 | .55: 0
            turn    ArmR  0: -22 0 4 | .16: 24 0 14 | .25: -84 4 | .38: -78 4 | .55: -22 0 4
            turn    ForeR 0: -40 | .16: -92 | .25: -6 | .38: -12 | .55: -40
            turn    HandR 0: 0 | .16: 10 | .25: 66 | .38: 56 | .55: 0
            turn    ArmL  0: -14 0 8 | .16: -70 0 -10 | .25: 34 0 -22 | .38: 26 0 -20 | .55: -14 0 8
            turn    ForeL 0: -38 | .16: -20 | .25: -50 | .55: -38
            step    FootR 0: .035 0 -.03 | .18: .035 0 -.03 | .25: .035 0 -.03 30 | .4: .035 0 -.03 24 | .55: .035 0 -.03
            step    FootL 0: -.03 0 .04 | .17: -.03 0 .04 | .21: -.03 .06 .1 | .25: -.03 0 .17 | .42: -.03 0 .17 | .48: -.03 .03 .1 | .55: -.03 0 .04
            """
        );

    /// <summary>A wide sweep from left to right.</summary>
    private static Motion Sweep() =>
        new Motion("Attack2", 0.6f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .18: 0 -.09 -.03 | .3: 0 0 .06 | .42: 0 -.05 .05 | .6: 0 -.03
            turn    Hips  0: 0 | .18: 6 -34 | .3: 0 30 | .42: 2 34 | .6: 0
            turn    Chest 0: 0 | .19: 10 -34 | .31: -6 32 | .44: 0 36 | .6: 0
            turn    Head  0: 0 | .19: -10 46 | .31: 0 -36 | .44: 0 -44 | .6: 0
            turn    ArmR  0: -22 0 4 | .18: -62 -66 | .3: -84 10 16 | .38: -74 50 30 | .46: -66 50 30 | .6: -22 0 4
            turn    ForeR 0: -40 | .18: -56 | .3: -8 | .46: -16 | .6: -40
            turn    HandR 0: 0 | .18: 50 | .3: 84 | .46: 60 | .6: 0
            turn    ArmL  0: -14 0 8 | .18: -30 0 10 | .31: 0 0 -60 | .46: 0 0 -50 | .6: -14 0 8
            turn    ForeL 0: -38 | .31: -30 | .6: -38
            step    FootR 0: .035 0 -.03 | .2: .035 0 -.03 | .3: .035 0 -.03 34 | .44: .035 0 -.03 30 | .6: .035 0 -.03
            step    FootL 0: -.03 0 .04
            """
        );

    /// <summary>The chain's end: once around with flying robe, and the staff strikes the ground.</summary>
    private static Motion Slam() =>
        new Motion("Attack3", 0.78f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .14: 0 -.13 | .34: 0 .2 .04 | .46: 0 -.15 .1 | .6: 0 -.13 .1 | .78: 0 -.03
            turn    Hips  0: 0 | .12: 0 -40 | .42: 0 340 | .48: 8 360 | .78: 0 360
            turn    Chest 0: 0 | .14: 10 -16 | .34: -14 | .46: 26 | .6: 22 | .78: 0
            turn    Head  0: 0 | .14: 0 30 | .34: 0 | .46: -18 | .6: -16 | .78: 0
            turn    ArmR  0: -22 0 4 | .14: -50 -30 | .34: -168 0 -10 | .46: -62 -8 | .6: -58 -8 | .78: -22 0 4
            turn    ForeR 0: -40 | .14: -60 | .34: -14 | .46: -16 | .6: -18 | .78: -40
            turn    HandR 0: 0 | .34: 90 | .46: 10 | .6: 10 | .78: 0
            turn    ArmL  0: -14 0 8 | .14: -30 | .34: -70 0 -70 | .46: 24 0 -40 | .6: 20 0 -36 | .78: -14 0 8
            turn    ForeL 0: -38 | .34: -20 | .6: -40 | .78: -38
            step    FootR 0: .035 0 -.03 | .18: .035 0 -.03 20 | .34: .03 .24 -.02 40 | .45: .04 0 -.04 | .78: .035 0 -.03
            step    FootL 0: -.03 0 .04 | .18: -.03 0 .04 20 | .34: -.03 .26 .04 40 | .45: -.04 0 .16 | .62: -.04 0 .16 | .7: -.03 .03 .1 | .78: -.03 0 .04
            """
        );

    /// <summary>Gathers the power low, then floats up with arms spread while it breaks loose.</summary>
    private static Motion Cast() =>
        new Motion("Cast", 1f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .24: 0 -.16 | .44: 0 .22 | .66: 0 .26 | .82: 0 -.1 | 1: 0 -.03
            turn    Hips  0: 0 | .24: 10 | .46: -8 | .66: -10 | .82: 8 | 1: 0
            turn    Chest 0: 0 | .24: 20 | .46: -18 | .66: -20 | .84: 8 | 1: 0
            turn    Head  0: 0 | .24: 14 | .46: -12 | .66: -10 | .84: 4 | 1: 0
            turn    ArmR  0: -22 0 4 | .24: -50 -40 | .46: -150 0 30 | .66: -156 0 34 | .84: -40 0 10 | 1: -22 0 4
            turn    ForeR 0: -40 | .24: -60 | .46: -8 | .66: -8 | 1: -40
            turn    HandR 0: 0 | .24: 10 | .46: 96 | .66: 100 | .84: 10 | 1: 0
            turn    ArmL  0: -14 0 8 | .24: -50 40 | .46: -120 0 -50 | .66: -126 0 -54 | .84: -30 0 -6 | 1: -14 0 8
            turn    ForeL 0: -38 | .24: -60 | .46: -6 | .66: -6 | 1: -38
            step    FootR 0: .035 0 -.03 | .3: .035 0 -.03 | .46: .02 .2 -.08 44 | .66: .02 .24 -.1 50 | .78: .035 0 -.03
            step    FootL 0: -.03 0 .04 | .3: -.03 0 .04 | .46: -.02 .24 .02 40 | .66: -.02 .28 0 46 | .78: -.03 0 .04
            """
        );

    /// <summary>A little dance with the staff, from one foot to the other.</summary>
    private static Motion Win() =>
        new Motion("Win", 1.2f, loops: true)
            .Shift(
                "Hips",
                t => new(0.05f * Mathf.Sin(t * MathF.Tau), -0.04f + 0.05f * Mathf.Cos(t * 2f * MathF.Tau), 0f)
            )
            .Turn("Hips", t => new(0f, 12f * Mathf.Sin(t * MathF.Tau), -7f * Mathf.Sin(t * MathF.Tau)))
            .Turn(
                "Chest",
                t => new(-4f, 10f * Mathf.Sin((t - 0.06f) * MathF.Tau), -4f * Mathf.Sin((t - 0.05f) * MathF.Tau))
            )
            .Turn("Head", t => new(8f, 0f, 12f * Mathf.Sin((t - 0.1f) * MathF.Tau)))
            .Turn("ArmR", t => new(-132f - 14f * Mathf.Cos((t * 2f - 0.1f) * MathF.Tau), 0f, 14f))
            .Turn("ForeR", t => new(-20f - 14f * Mathf.Cos((t * 2f - 0.2f) * MathF.Tau), 0f, 0f))
            .Turn("HandR", _ => new(70f, 0f, 0f))
            .Turn("ArmL", t => new(-110f - 24f * Mathf.Cos((t * 2f - 0.15f) * MathF.Tau), 0f, -30f))
            .Turn("ForeL", t => new(-40f - 20f * Mathf.Cos((t * 2f - 0.25f) * MathF.Tau), 0f, 0f))
            .Foot(
                'R',
                t =>
                    new(
                        new(0.04f, 0.09f * MathF.Max(0f, -Mathf.Sin(t * MathF.Tau)), 0f),
                        34f * MathF.Max(0f, -Mathf.Sin(t * MathF.Tau))
                    )
            )
            .Foot(
                'L',
                t =>
                    new(
                        new(-0.04f, 0.09f * MathF.Max(0f, Mathf.Sin(t * MathF.Tau)), 0f),
                        34f * MathF.Max(0f, Mathf.Sin(t * MathF.Tau))
                    )
            );
}
