/*
 * Supplies a skeleton and the clips for it, without a mesh. Rig and Motions need the same size,
 * since joints, shifts and foot positions are multiplied by it, while angles are not. The slow
 * factor stretches the clips, the times in the sheets and the times in Cast alike. The pose around
 * which Idle sways links the clips: Smash, Swipe, Cast and Hit begin and end with its angles for
 * chest, head and arms, and Die begins with them, so a change to that pose has to be made in each.
 */
using Engine;

namespace Art;

/// <summary>The big ones' skeleton and clips: long arms, short legs, much weight. Made for a height of about 2 m and scaled.</summary>
public static class Giant
{
    /// <summary>
    /// The joints are written for size 1 and multiplied one by one: with 1.5, the Hips stand at
    /// 0.93 instead of 0.62. Pair takes the right joint and makes both sides, so the bones ending
    /// in L have no lines of their own.
    /// </summary>
    public static Rig Rig(float size = 1f)
    {
        // The angle of WeaponR isn't scaled, and only the right hand has such a point. The two
        // pivots at the end name no bone as parent, unlike WeaponR, which goes with the hand.
        return new Rig()
            .Bone("Hips", null, 0f, 0.62f * size, 0f)
            .Bone("Spine", "Hips", 0f, 0.78f * size, 0.01f * size)
            .Bone("Chest", "Spine", 0f, 1.02f * size, 0.03f * size)
            .Bone("Head", "Chest", 0f, 1.36f * size, 0.18f * size)
            .Pair("Arm", "Chest", 0.44f * size, 1.28f * size, 0.02f * size)
            .Pair("Fore", "Arm", 0.62f * size, 0.95f * size, 0.03f * size)
            .Pair("Hand", "Fore", 0.69f * size, 0.57f * size, 0.09f * size)
            .Pair("Leg", "Hips", 0.2f * size, 0.6f * size, 0f)
            .Pair("Shin", "Leg", 0.23f * size, 0.35f * size, 0.03f * size)
            .Pair("Foot", "Shin", 0.24f * size, 0.11f * size, -0.02f * size)
            .Point("WeaponR", "HandR", 0.7f * size, 0.44f * size, 0.12f * size, Quaternion.Euler(105f, 0f, 0f))
            .Point("HudPivot", null, 0f, 2.15f * size, 0f)
            .Point("HeadFXPivot", null, 0f, 2.05f * size, 0f);
    }

    /// <param name="size">The figure's scale on all axes.</param>
    /// <param name="slow">The factor on the duration of all clips.</param>
    /// <param name="speed">The pace of the run in metres a second.</param>
    public static Motion[] Motions(float size, float slow, float speed) =>
        [
            Idle(size, slow),
            Run(size, slow, speed),
            Smash(size, slow),
            Swipe(size, slow),
            Cast(size, slow),
            Hit(size, slow),
            Stun(size, slow),
            Die(size, slow),
            Die(size, slow).Backwards("Relive"),
        ];

    /// <summary>
    /// A sine with one cycle for each loop. A negative later lets it run ahead: Wave(0, -0.25) is
    /// 1. With 2f * t as course it makes two cycles, one for each step of the run; a factor that
    /// isn't whole would make the loop jump at its end.
    /// </summary>
    private static float Wave(float course, float later = 0f) => Mathf.Sin((course - later) * MathF.Tau);

    /// <summary>
    /// The middle values are the resting pose that the sheets repeat: Hips -0.05, Chest 4, Head -8,
    /// Arm -8 0 -8, Fore -22 0 -6. The nod climbs from spine to chest to head with delays of 0.05,
    /// 0.1 and 0.2 of the loop, for the head 0.44 s if slow is 1. The feet get constant poses, so
    /// they stay planted while the hips shift.
    /// </summary>
    private static Motion Idle(float size, float slow) =>
        new Motion("Idle", 2.2f * slow, loops: true)
            .Shift("Hips", t => new Vector3(0.012f * Wave(t), -0.05f + 0.014f * Wave(t, 0.25f), 0f) * size)
            .Turn("Spine", t => new(4f + 2f * Wave(t, 0.05f), 0f, 1f * Wave(t)))
            .Turn("Chest", t => new(4f + 3f * Wave(t, 0.1f), 0f, -1f * Wave(t)))
            .Turn("Head", t => new(-8f - 4f * Wave(t, 0.2f), 5f * Wave(t, 0.1f), 0f))
            .TurnBoth("Arm", t => new(-8f + 3f * Wave(t, 0.2f), 0f, -8f + 4f * Wave(t, 0.15f)))
            .TurnBoth("Fore", t => new(-22f + 5f * Wave(t, 0.28f), 0f, -6f))
            .Foot('R', _ => new(new Vector3(0.05f, 0f, -0.05f) * size, 0f, 18f))
            .Foot('L', _ => new(new Vector3(-0.04f, 0f, 0.06f) * size, 0f, -14f));

    /// <summary>
    /// Hips and chest twist against each other, and the head takes out the rest: at t = 0 they turn
    /// by -10, 17.1 and -7.6 degrees, about -0.5 in sum, so the face stays ahead. The rolls of 5
    /// and -5 cancel in the same way. The slow factor lengthens the loop but leaves speed as it is.
    /// </summary>
    private static Motion Run(float size, float slow, float speed) =>
        new Motion("Run", 0.74f * slow, loops: true) { Speed = speed }
            .Stride(standing: 0.4f, lift: 0.17f * size, ahead: 0.03f * size)
            .Shift("Hips", t => new Vector3(0.04f * Wave(t, 0.95f), -0.06f - 0.045f * Wave(2f * t, 0.95f), 0f) * size)
            .Turn("Hips", t => new(10f, -10f * Wave(t, -0.25f), 5f * Wave(t)))
            .Turn("Chest", t => new(12f + 4f * Wave(2f * t, 0.1f), 18f * Wave(t, -0.2f), -5f * Wave(t)))
            .Turn("Head", t => new(-18f - 5f * Wave(2f * t, 0.2f), -8f * Wave(t, -0.2f), 0f))
            .TurnBoth("Arm", t => new(-6f + 40f * Wave(t, -0.21f), 0f, 4f), 0.5f)
            .TurnBoth("Fore", t => new(-40f - 16f * Wave(t, -0.13f), 0f, -8f), 0.5f);

    /// <summary>Both fists high over the head, then down with the whole body.</summary>
    private static Motion Smash(float size, float slow) =>
        new Motion("Attack1", 1.02f * slow).Sheet(
            """
            shift   Hips  0: 0 -.05 | .42: 0 .04 -.1 | .55: 0 -.22 .16 | .77: 0 -.2 .14 | 1.02: 0 -.05
            turn    Hips  0: 0 | .42: -10 | .55: 24 | .77: 22 | 1.02: 0
            turn    Chest 0: 4 | .42: -22 | .55: 34 | .61: 28 | .77: 32 | 1.02: 4
            turn    Head  0: -8 | .42: 8 | .55: -34 | .77: -40 | 1.02: -8
            both    Arm   0: -8 0 -8 | .21: -90 0 6 | .42: -172 -4 -18 | .55: -62 -12 -22 | .77: -58 -12 -22 | 1.02: -8 0 -8
            both    Fore  0: -22 0 -6 | .42: -46 | .55: -6 | .77: -8 | 1.02: -22 0 -6
            step    FootR 0: .05 0 -.05
            step    FootL 0: -.04 0 .06 | .38: -.04 .14 .1 | .53: -.04 0 .24 | .77: -.04 0 .24 | .895: -.04 .06 .14 8 | 1.02: -.04 0 .06
            """,
            size,
            slow
        );

    /// <summary>The right arm swings wide around the body.</summary>
    private static Motion Swipe(float size, float slow) =>
        new Motion("Attack2", 0.9f * slow).Sheet(
            """
            shift   Hips  0: 0 -.05 | .34: .04 -.1 -.04 | .5: -.04 -.12 .1 | .64: -.04 -.11 .09 | .9: 0 -.05
            turn    Hips  0: 0 | .34: 0 30 | .5: 8 -34 | .64: 8 -40 | .9: 0
            turn    Chest 0: 4 | .34: -6 36 4 | .5: 16 -36 -4 | .64: 14 -44 -4 | .9: 4
            turn    Head  0: -8 | .34: -4 -46 | .5: -18 44 | .64: -16 54 | .9: -8
            turn    ArmR  0: -8 0 -8 | .34: -30 30 54 | .5: -66 -40 20 | .64: -50 -62 | .9: -8 0 -8
            turn    ForeR 0: -22 0 -6 | .34: -50 | .5: -8 | .64: -24 | .9: -22 0 -6
            turn    ArmL  0: -8 0 8 | .34: -40 | .5: 30 0 -36 | .64: 26 0 -34 | .9: -8 0 8
            turn    ForeL 0: -22 0 6 | .34: -50 | .5: -40 | .9: -22 0 6
            step    FootR 0: .05 0 -.05 | .34: .05 0 -.05 | .5: .05 0 -.05 34 | .64: .05 0 -.05 30 | .9: .05 0 -.05
            step    FootL 0: -.04 0 .06
            """,
            size,
            slow
        );

    /// <summary>Beats its chest, then roars with arms flung wide.</summary>
    private static Motion Cast(float size, float slow)
    {
        // These three are the sheets' keys at .56, 1.05 and 1.3 in stretched seconds. The head's
        // curve is built on them, so they have to change together with the sheets.
        float roar = 0.56f * slow;
        float hold = 1.05f * slow;
        float end = 1.3f * slow;
        // The arms have rows of their own because they beat in turn: at .11 the left one is drawn
        // in and the right one is out, and at about .21 they have changed places. A row for both
        // would move them as mirror images.
        return new Motion("Cast", end)
            .Sheet(
                """
                shift   Hips  0: 0 -.05 | .39: 0 -.16 | .56: 0 .02 .04 | 1.05: 0 .01 .04 | 1.3: 0 -.05
                turn    Chest 0: 4 | .2: 8 12 | .36: 14 -12 | .45: 20 | .56: -22 | 1.05: -20 | 1.3: 4
                """,
                size,
                slow
            )
            .Turn(
                "Head",
                t =>
                {
                    // The course t goes from 0 to 1 over the clip, so this gives seconds.
                    float time = t * end;
                    // Rises to 1 shortly before the roar, holds, and falls to 0 at the end. If
                    // slow is 1, it is 0 up to 0.448 s, 0.5 at 0.504, 1 from 0.56 to 1.05, and 0.5
                    // again at 1.175.
                    float shout =
                        Mathf.InverseLerp(roar * 0.8f, roar, time) * (1f - Mathf.InverseLerp(hold, end, time));
                    // At 0 this is the resting angle of -8, so the clip starts and ends like the
                    // others; at 1 the head is raised to -26 and shakes by up to 7 degrees to each
                    // side. The shake counts in seconds, about 5.4 cycles in each, so slow doesn't
                    // change its pace.
                    return new(-8f - 18f * shout, 7f * shout * Mathf.Sin(time * 34f), 0f);
                }
            )
            .Sheet(
                """
                turn    ArmR  0: -8 0 -8 | .11: -40 -30 30 | .21: -50 -56 -10 | .34: -40 -20 34 | .45: -40 -50 | .56: -46 30 70 | 1.05: -44 30 66 | 1.3: -8 0 -8
                turn    ArmL  0: -8 0 8 | .11: -50 56 10 | .22: -40 20 -34 | .35: -50 56 10 | .45: -40 50 | .56: -46 -30 -70 | 1.05: -44 -30 -66 | 1.3: -8 0 8
                both    Fore  0: -22 0 -6 | .11: -92 | .45: -92 | .56: -50 | 1.05: -46 | 1.3: -22 0 -6
                """,
                size,
                slow
            )
            .Foot('R', _ => new(new Vector3(0.05f, 0f, -0.05f) * size, 0f, 18f))
            .Foot('L', _ => new(new Vector3(-0.04f, 0f, 0.06f) * size, 0f, -14f));
    }

    /// <summary>
    /// The blow travels outward: hips and chest peak at .08, the arms at .1, the head at .12. Chest
    /// and head then swing past their resting angles, to 10 instead of 4 and to -12 instead of -8,
    /// before all is back at .42. The feet stay planted as in Idle.
    /// </summary>
    private static Motion Hit(float size, float slow) =>
        new Motion("Hit", 0.42f * slow)
            .Sheet(
                """
                shift   Hips  0: 0 -.05 | .08: 0 -.08 -.07 | .42: 0 -.05
                turn    Chest 0: 4 | .08: -12 14 | .24: 10 -3 | .42: 4
                turn    Head  0: -8 | .12: 14 -16 8 | .27: -12 4 | .42: -8
                both    Arm   0: -8 0 -8 | .1: 10 0 24 | .42: -8 0 -8
                both    Fore  0: -22 0 -6 | .1: -60 | .42: -22 0 -6
                """,
                size,
                slow
            )
            .Foot('R', _ => new(new Vector3(0.05f, 0f, -0.05f) * size, 0f, 18f))
            .Foot('L', _ => new(new Vector3(-0.04f, 0f, 0.06f) * size, 0f, -14f));

    /// <summary>Too heavy to fall at once: it reels with hanging arms.</summary>
    private static Motion Stun(float size, float slow) =>
        new Motion("Stun", 1.7f * slow, loops: true)
            .Shift("Hips", t => new Vector3(0.05f * Wave(t), -0.09f - 0.015f * Wave(2f * t), 0f) * size)
            .Turn("Hips", t => new(4f, 0f, -4f * Wave(t)))
            .Turn("Chest", t => new(18f + 6f * Wave(t, 0.3f), 0f, -8f * Wave(t, 0.08f)))
            .Turn("Head", t => new(4f + 12f * Wave(t, 0.45f), 0f, -16f * Wave(t, 0.2f)))
            .TurnBoth("Arm", t => new(-22f + 8f * Wave(t, 0.4f), 0f, -2f + 6f * Wave(t, 0.2f)))
            .TurnBoth("Fore", t => new(-10f + 8f * Wave(t, 0.5f), 0f, 0f))
            .Foot('R', _ => new(new Vector3(0.07f, 0f, -0.03f) * size, 0f, 20f))
            .Foot('L', _ => new(new Vector3(-0.07f, 0f, 0.04f) * size, 0f, -18f));

    /// <summary>Sways, falls on its knees, and forward on its face.</summary>
    private static Motion Die(float size, float slow) =>
        new Motion("Die", 1.46f * slow) { Stays = true }.Sheet(
            """
            shift   Hips  0: 0 -.05 | .24: 0 0 -.06 | .62: 0 -.3 .02 | .72: 0 -.28 .04 | .96: 0 -.36 .16 | 1.06: 0 -.33 .18 | 1.16: 0 -.37 .18
            turn    Hips  0: 0 | .24: -10 0 4 | .62: 12 | .72: 10 | .96: 76 | 1.06: 70 | 1.16: 78
            turn    Chest 0: 4 | .24: -14 10 | .62: 22 | .96: 6
            turn    Head  0: -8 | .24: -14 14 10 | .62: 24 | .96: -26 16 | 1.16: -16 24
            both    Arm   0: -8 0 -8 | .24: -30 0 34 | .62: 0 0 6 | .78: -30 0 30 | .96: -130 0 46 | 1.16: -122 0 40
            turn    HandR 0: 0 | .62: 30 | .96: 60 0 60
            both    Fore  0: -22 0 -6 | .24: -50 | .62: -14 | .96: -30 | 1.16: -20
            step    FootR 0: .05 0 -.05 | .3: .05 0 -.05 | .62: .05 .02 -.3 70 | .96: .06 .04 -.3 84
            step    FootL 0: -.04 0 .06 | .34: -.04 0 .06 | .62: -.05 .02 -.26 70 | .96: -.07 .04 -.27 84
            """,
            size,
            slow
        );
}
