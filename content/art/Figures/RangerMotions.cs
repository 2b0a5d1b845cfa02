/*
 * Supplies the ranger's motions, mostly as Sheet texts that give poses at times in seconds. Shoot
 * is the base of the three attacks: Kneel and Hop take it whole and give their own tracks for the
 * hips' shift and the feet, so a change to its arms reaches all three. Each passes one slow factor
 * to both sheets, since different factors would pull legs and arms apart. Aim repeats the opening
 * of a shot with its own numbers and must be adjusted separately. Poses shared between motions are
 * written out in each, so they have to be kept equal by hand.
 */
using Engine;

namespace Art;

/// <summary>The ranger's animations.</summary>
public static class RangerMotions
{
    /// <summary>
    /// The four rotations given to Idle are, in order, the starting pose of ArmR, ForeR, ArmL and
    /// ForeL in Shoot, Aim and Cast. Shoot and Cast also return to it, so a change here must be
    /// carried into those sheets or the arms will jump. Shared and Dodges return several motions,
    /// hence the spreads. The attacks differ in pace: the sheets are written for 0.6 s and
    /// stretched by the slow factor, so Attack1 lasts 0.6 s, Attack2 0.75 s and Attack3 0.69 s.
    /// Rest is left out because Ranger.Make adds it separately.
    /// </summary>
    public static Motion[] All() =>
        [
            HeroMotions.Idle(new(-10f, 0f, -12f), new(-40f, 0f, 0f), new(-24f, 0f, 6f), new(-34f, 0f, 0f)),
            .. HeroMotions.Shared(),
            Aim(),
            Shoot("Attack1", 1f),
            Kneel(),
            Hop(),
            Cast(),
            .. Dodges(),
            Win(),
        ];

    /// <summary>
    /// Gives only the arms; the remainder of the pose is left to HeroMotions.Rest. The upper arms
    /// drift by 2 degrees with opposite signs, ArmR from 26 to 28 while ArmL goes from 2 to 0, so
    /// both ease outwards at the same moments, like a slow breath. Their keys share the same times
    /// and should be moved together. Forearms and the left hand have a single key and hold still,
    /// which keeps the bow at a steady angle to the arm.
    /// </summary>
    public static Motion Rest() =>
        HeroMotions.Rest(
            """
            turn    ArmR  0: 14 0 26 | 1.6: 14 0 28 | 3.1: 14 0 26 | 4.6: 14 0 28
            turn    ForeR 0: -30 0 -70
            turn    ArmL  0: -8 0 2 | 1.6: -8 0 0 | 3.1: -8 0 2 | 4.6: -8 0 0
            turn    ForeL 0: -24
            turn    HandL 0: -50 -60
            """
        );

    /// <summary>Side-on to the target: the bow arm comes up, the string goes to the cheek, and the loosed hand flies back.</summary>
    private static Motion Shoot(string name, float slow) =>
        new Motion(name, 0.6f * slow).Sheet(
            """
            shift   Hips  0: 0 -.03 | .25: 0 -.07 -.03 | .3: 0 -.07 -.03 | .34: 0 -.05 .02 | .44: 0 -.05 | .6: 0 -.03
            turn    Hips  0: 0 | .18: 0 38 | .3: 0 40 | .34: -2 44 | .44: 0 38 | .6: 0
            turn    Chest 0: 0 | .2: -4 30 | .3: -6 34 | .34: -2 38 | .44: 0 30 | .6: 0
            turn    Head  0: 0 | .15: 0 -62 | .3: 0 -72 6 | .34: 0 -76 2 | .44: 0 -64 | .6: 0
            turn    ArmL  0: -24 0 6 | .15: -80 -66 | .3: -90 -70 | .34: -90 -76 | .4: -82 -72 | .44: -70 -60 | .6: -24 0 6
            turn    ForeL 0: -34 | .15: -6 | .44: -8 | .6: -34
            turn    ArmR  0: -10 0 -12 | .11: -86 -60 | .25: -76 6 44 | .3: -74 8 46 | .34: -56 30 62 | .44: -30 10 30 | .6: -10 0 -12
            turn    ForeR 0: -40 | .11: -20 -20 | .25: -44 -112 | .3: -44 -116 | .34: -30 -60 | .44: -40 -20 | .6: -40
            step    FootR 0: .035 0 -.03 | .08: .03 .05 -.08 10 | .15: .03 0 -.14 | .44: .03 0 -.14 | .51: .03 .04 -.08 10 | .6: .035 0 -.03
            step    FootL 0: -.03 0 .04
            """,
            slow: slow
        );

    /// <summary>The beginning of a shot, held.</summary>
    private static Motion Aim() =>
        new Motion("Aim", 0.9f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .3: 0 -.07 -.03 | .9: 0 -.08 -.04
            turn    Hips  0: 0 | .2: 0 38 | .9: 0 42
            turn    Chest 0: 0 | .22: -4 30 | .9: -8 36
            turn    Head  0: 0 | .2: 0 -62 | .9: 0 -74 6
            turn    ArmL  0: -24 0 6 | .2: -80 -66 | .9: -90 -70
            turn    ForeL 0: -34 | .2: -6 | .9: -8
            turn    ArmR  0: -10 0 -12 | .14: -86 -60 | .4: -76 6 44 | .9: -74 8 48
            turn    ForeR 0: -40 | .14: -20 -20 | .4: -44 -112 | .9: -44 -118
            step    FootR 0: .035 0 -.03 | .1: .03 .05 -.08 10 | .2: .03 0 -.14 | .9: .03 0 -.14
            step    FootL 0: -.03 0 .04
            """
        );

    /// <summary>The steady shot, from one knee.</summary>
    private static Motion Kneel() =>
        Shoot("Attack2", 1.25f)
            .Sheet(
                """
                shift   Hips  0: 0 -.03 | .2: 0 -.21 -.02 | .34: 0 -.2 .02 | .44: 0 -.2 | .6: 0 -.03
                step    FootR 0: .035 0 -.03 | .1: .03 .05 -.14 20 | .18: .03 0 -.26 50 | .44: .03 0 -.26 50 | .52: .03 .05 -.12 20 | .6: .035 0 -.03
                step    FootL 0: -.03 0 .04 | .18: -.03 0 .1 | .44: -.03 0 .1 | .6: -.03 0 .04
                """,
                slow: 1.25f
            );

    /// <summary>The chain's end: a shot out of a hop backwards.</summary>
    private static Motion Hop() =>
        Shoot("Attack3", 1.15f)
            .Sheet(
                """
                shift   Hips  0: 0 -.03 | .12: 0 -.14 .04 | .3: 0 .24 -.1 | .36: 0 .22 -.16 | .48: 0 -.12 -.2 | .6: 0 -.03
                step    FootR 0: .035 0 -.03 | .15: .03 0 -.03 20 | .3: .04 .22 -.2 50 | .36: .04 .2 -.26 50 | .46: .03 0 -.26 | .52: .03 .03 -.14 | .6: .035 0 -.03
                step    FootL 0: -.03 0 .04 | .15: -.03 0 .04 20 | .3: -.04 .36 .16 20 | .36: -.04 .34 .1 20 | .46: -.03 0 -.08 | .6: -.03 0 .04
                """,
                slow: 1.15f
            );

    /// <summary>A leap back to shoot at the sky.</summary>
    private static Motion Cast() =>
        new Motion("Cast", 0.9f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .16: 0 -.16 .02 | .38: 0 .3 | .52: 0 .3 | .7: 0 -.14 | .9: 0 -.03
            turn    Hips  0: 0 | .16: 10 | .38: -14 40 | .52: -12 44 | .7: 8 20 | .9: 0
            turn    Chest 0: 0 | .16: 16 | .38: -20 30 | .52: -20 34 | .7: 14 10 | .9: 0
            turn    Head  0: 0 | .16: 0 | .38: -26 -50 | .52: -26 -54 | .7: 0 -20 | .9: 0
            turn    ArmL  0: -24 0 6 | .16: 10 0 -10 | .34: -128 -56 | .52: -132 -60 | .6: -120 -60 | .74: -40 -10 | .9: -24 0 6
            turn    ForeL 0: -34 | .34: -6 | .6: -6 | .9: -34
            turn    ArmR  0: -10 0 -12 | .16: 10 0 10 | .3: -110 -50 | .46: -96 10 40 | .52: -94 12 42 | .56: -60 40 66 | .74: -10 0 30 | .9: -10 0 -12
            turn    ForeR 0: -40 | .3: -20 -20 | .46: -40 -110 | .52: -40 -112 | .57: -30 -50 | .9: -40
            step    FootR 0: .035 0 -.03 | .2: .035 0 -.03 20 | .38: .05 .34 -.14 50 | .52: .05 .34 -.12 40 | .65: .035 0 -.03
            step    FootL 0: -.03 0 .04 | .2: -.03 0 .04 20 | .38: -.05 .42 .08 30 | .52: -.05 .4 .1 20 | .65: -.03 0 .04
            """
        );

    /// <summary>Low and long, so that a blow passes overhead; the face stays with the opponent.</summary>
    private static Motion[] Dodges() =>
        [
            // Ducks under the blow with arms and hair behind her.
            new Motion("DodgeForwards", 0.46f) { Speed = 7f }.Sheet(
                """
                shift   Hips  0: 0 -.03 | .07: 0 -.15 .06 | .18: 0 -.1 .1 | .3: 0 -.22 .04 | .46: 0 -.03
                turn    Hips  0: 0 | .07: 30 | .18: 52 | .3: 30 | .46: 0
                turn    Chest 0: 0 | .07: 14 | .18: 18 | .3: 12 | .46: 0
                turn    Head  0: 0 | .07: -24 | .18: -46 | .3: -26 | .46: 0
                both    Arm   0: -10 0 -10 | .08: 40 0 20 | .18: 74 0 34 | .3: 30 0 30 | .46: -10 0 -10
                both    Fore  0: -36 | .1: -10 | .3: -20 | .46: -36
                step    FootR 0: .035 0 -.03 | .08: .04 .12 .16 10 | .18: .05 .1 .3 -20 | .28: .05 0 .22 | .4: .04 .02 .06 | .46: .035 0 -.03
                step    FootL 0: -.03 0 .04 | .08: -.04 .04 -.2 60 | .18: -.05 .2 -.42 80 | .28: -.05 .06 -.3 60 | .38: -.04 .06 -.06 20 | .46: -.03 0 .04
                """
            ),
            // Feet first, and a hand on the ground where she lands.
            new Motion("DodgeBackwards", 0.46f).Sheet(
                """
                shift   Hips  0: 0 -.03 | .06: 0 -.17 .04 | .16: 0 .16 | .24: 0 .1 | .32: 0 -.24 | .38: 0 -.2 | .46: 0 -.03
                turn    Hips  0: 0 | .06: 12 | .16: -18 | .24: 14 | .32: 34 | .38: 26 | .46: 0
                turn    Chest 0: 0 | .06: 12 | .16: -12 | .24: 14 | .32: 18 | .46: 0
                turn    Head  0: 0 | .06: -14 | .16: 16 | .24: -18 | .32: -40 | .46: 0
                turn    ArmL  0: -24 0 6 | .06: 30 0 -20 | .16: -70 0 -50 | .32: 30 0 -66 | .46: -24 0 6
                turn    ForeL 0: -34 | .16: -10 | .46: -34
                turn    ArmR  0: -10 0 -12 | .06: 30 0 20 | .16: -70 0 50 | .32: -50 0 14 | .46: -10 0 -12
                turn    ForeR 0: -40 | .16: -10 | .32: -4 | .46: -40
                step    FootR 0: .035 0 -.03 | .06: .035 0 -.03 20 | .15: .06 .34 .26 -30 | .24: .07 .2 .08 -10 | .31: .08 0 -.16 | .4: .07 0 -.12 | .46: .035 0 -.03
                step    FootL 0: -.03 0 .04 | .06: -.03 0 .04 20 | .15: -.06 .4 .36 -40 | .24: -.08 .24 .22 -20 | .31: -.1 0 .16 | .4: -.08 0 .12 | .46: -.03 0 .04
                """
            ),
            DodgeRight(),
            DodgeRight().Mirrored("DodgeLeft"),
        ];

    /// <summary>
    /// Written for the right and mirrored by Dodges for the left, so both sides change together.
    /// She crouches until 0.06 s, leaps, and sinks deepest at 0.32 s, between the landings of FootR
    /// at 0.3 and FootL at 0.33; shift those times as a group. The head counters the lean: at 0.16
    /// s hips and chest tip -36 degrees and the head gives back 26, so the face stays nearly level.
    /// The hips stay within 0.06 of the middle and end where they began, so the sheet itself
    /// carries her nowhere.
    /// </summary>
    private static Motion DodgeRight() =>
        new Motion("DodgeRight", 0.46f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .06: -.03 -.17 | .16: 0 .14 | .24: 0 .08 | .32: -.06 -.23 | .38: -.04 -.18 | .46: 0 -.03
            turn    Hips  0: 0 | .06: 10 0 -18 | .16: 4 0 -28 | .24: 4 0 2 | .32: 14 0 20 | .38: 10 0 14 | .46: 0
            turn    Chest 0: 0 | .06: 8 0 -8 | .16: 0 0 -8 | .24: 0 0 6 | .32: 10 0 8 | .46: 0
            turn    Head  0: 0 | .06: -12 0 18 | .16: -4 0 26 | .24: -4 0 -6 | .32: -20 0 -20 | .46: 0
            turn    ArmR  0: -10 0 -12 | .06: -20 0 10 | .16: -30 0 86 | .24: -20 0 70 | .32: 10 0 40 | .46: -10 0 -12
            turn    ForeR 0: -40 | .16: -8 | .32: -20 | .46: -40
            turn    ArmL  0: -24 0 6 | .06: 20 0 -30 | .16: 10 0 -50 | .24: -20 0 -70 | .32: -30 0 -80 | .46: -24 0 6
            turn    ForeL 0: -34 | .16: -16 | .32: -8 | .46: -34
            step    FootR 0: .035 0 -.03 | .06: .08 .08 0 | .16: .36 .28 .04 | .24: .32 .12 .02 | .3: .26 0 | .39: .16 0 | .46: .035 0 -.03
            step    FootL 0: -.03 0 .04 | .06: -.1 0 0 40 | .16: -.34 .22 -.06 70 | .24: -.26 .24 -.04 50 | .33: -.14 0 -.02 10 | .46: -.03 0 .04
            """
        );

    /// <summary>Hand on the hip, a wave to the crowd, wide enough to be seen beside the hair.</summary>
    private static Motion Win() =>
        new Motion("Win", 1.2f, loops: true)
            .Shift("Hips", t => new(-0.035f, -0.035f + 0.016f * Mathf.Cos(t * 2f * MathF.Tau), 0f))
            .Turn("Hips", t => new(0f, 6f, 6f + 2f * Mathf.Sin(t * 2f * MathF.Tau)))
            .Turn("Chest", t => new(-4f, 0f, -8f + 3f * Mathf.Sin((t * 2f - 0.1f) * MathF.Tau)))
            .Turn("Head", t => new(9f, -4f, 4f + 5f * Mathf.Sin((t * 2f - 0.2f) * MathF.Tau)))
            .Turn("ArmR", _ => new(-10f, 0f, 66f))
            .Turn("ForeR", t => new(-10f, 0f, 48f + 26f * Mathf.Sin(t * 2f * MathF.Tau)))
            .Turn("HandR", t => new(0f, 0f, 16f * Mathf.Sin((t * 2f - 0.12f) * MathF.Tau)))
            .Turn("ArmL", _ => new(14f, 0f, -26f))
            .Turn("ForeL", _ => new(-30f, 0f, 70f))
            .Foot('R', _ => new(new(0.05f, 0f, 0.05f), 0f, 20f))
            .Foot('L', _ => new(new(-0.03f, 0f, 0f), 0f, -8f));
}
