/*
 * Makes the clips for the skeleton of Hero in two ways. Idle, Run and Stun compute each bone from
 * waves over the course of the clip, which runs from 0 to 1 whatever its length; Rest, Hit and Die
 * read sheets of text, where a row names a kind of track, a bone and its keys in seconds. Shared
 * bundles the clips that need no weapon pose, and gets Relive by playing a second Die backwards.
 * Idle and Rest take the pose of the arms from the caller.
 */
using Engine;

namespace Art;

/// <summary>The clips of heroes. Keys are in seconds; a blow hits where the weapon is fastest.</summary>
public static class HeroMotions
{
    /// <summary>The clips that don't depend on the weapon, such as running and falling.</summary>
    public static Motion[] Shared(float rightArm = 0f) =>
        [Run(rightArm), Hit(), Stun(), Die(), Die().Backwards("Relive")];

    /// <summary>
    /// One full wave per clip, so a loop closes without a jump as long as the course is multiplied
    /// by whole numbers only. The delay is a share of the wave: Sin(t, 0.1f) peaks at 0.35 instead
    /// of 0.25, which in a clip of 2 seconds is 0.2 seconds later.
    /// </summary>
    private static float Sin(float course, float later = 0f) => Mathf.Sin((course - later) * MathF.Tau);

    /// <summary>
    /// With a doubled course the delay counts in the shorter wave: Cos(2f * t, 0.76f) peaks at 0.38
    /// and 0.88 of the clip.
    /// </summary>
    private static float Cos(float course, float later = 0f) => Mathf.Cos((course - later) * MathF.Tau);

    /// <summary>
    /// The given angles are the middle of the pose, and small waves are added to them. Delays grow
    /// from the spine (0.05) over the chest (0.1) to the forearms (0.28), so that a breath travels
    /// outwards. The hips move between 0.04 and 0.016 below their rest height, while both feet have
    /// constant places and stay planted.
    /// </summary>
    public static Motion Idle(Vector3 arm, Vector3 fore, Vector3 leftArm, Vector3 leftFore) =>
        new Motion("Idle", 2f, loops: true)
            .Shift("Hips", t => new(0.004f * Sin(t), -0.028f - 0.012f * Cos(t), 0f))
            .Turn("Hips", t => new(2f, 0f, 0.8f * Sin(t)))
            .Turn("Spine", t => new(1f + 1.5f * Sin(t, 0.05f), 0f, 0f))
            .Turn("Chest", t => new(1f + 2.5f * Sin(t, 0.1f), 0f, -0.8f * Sin(t)))
            .Turn("Head", t => new(-3f - 2.5f * Sin(t, 0.2f), 3f * Sin(t, 0.1f), 1f * Sin(t, 0.3f)))
            .Turn("ArmR", t => arm + new Vector3(2f * Sin(t, 0.2f), 0f, 3f * Sin(t, 0.15f)))
            .Turn("ForeR", t => fore + new Vector3(4f * Sin(t, 0.28f), 0f, 0f))
            .Turn("ArmL", t => leftArm + new Vector3(2f * Sin(t, 0.2f), 0f, -3f * Sin(t, 0.15f)))
            .Turn("ForeL", t => leftFore + new Vector3(4f * Sin(t, 0.28f), 0f, 0f))
            .Foot('R', _ => new(new(0.035f, 0f, -0.03f), 0f, 14f))
            .Foot('L', _ => new(new(-0.03f, 0f, 0.04f), 0f, -10f));

    /// <summary>Idle: breathes, looks around and blinks. The weapon determines the pose of the arms.</summary>
    public static Motion Rest(string arms) =>
        new Motion("Rest", 6f, loops: true)
            .Sheet(
                """
                shift   Hips  0: -.025 -.012 | 1.5: -.027 -.018 | 3: -.025 -.012 | 4.5: -.027 -.018
                turn    Hips  0: 0 4 4
                turn    Spine 0: 0 0 -3 | 1.5: 2 0 -3 | 3: 0 0 -3 | 4.5: 2 0 -3
                turn    Chest 0: -3 -4 -3 | 1.6: 1 -5 -3 | 3.1: -3 -4 -3 | 4.6: 1 -5 -3
                turn    Head  0: -4 0 5 | 1: -3 -1 5 | 1.5: -5 20 1 | 2.6: -5 21 0 | 3.1: -3 0 -4 | 4: -4 -1 -5 | 4.4: -8 -16 -2 | 5.1: -8 -17 -2 | 5.6: -4 0 5
                scale   Eyes  0: 1 1 1 | 1.1: 1 1 1 | 1.2: 1 .08 1 | 1.33: 1 1 1 | 3: 1 1 1 | 3.1: 1 .08 1 | 3.23: 1 1 1 | 5.3: 1 1 1 | 5.4: 1 .08 1 | 5.53: 1 1 1
                step    FootR 0: .06 0 .05
                step    FootL 0: -.01
                """
            )
            .Sheet(arms);

    /// <summary>
    /// Hips, spine and chest lean forward by about 21 degrees together, and the head turns back by
    /// 20 to keep looking ahead. The hips rise and sink twice per clip, once for each step, and
    /// turn against the chest. A larger rightArm calms the arm with the weapon: 0 swings it by 48
    /// degrees like the left one, 30 by 18, and 48 holds it still. The legs have no tracks here;
    /// Stride moves the feet.
    /// </summary>
    private static Motion Run(float rightArm) =>
        new Motion("Run", 0.5f, loops: true) { Speed = 4.5f }
            .Stride(standing: 0.26f, lift: 0.17f, ahead: 0.03f)
            .Shift("Hips", t => new(0f, -0.055f + 0.045f * Cos(2f * t, 0.76f), 0f))
            .Turn("Hips", t => new(10f, -11f * Cos(t, 0.02f), 3f * Sin(t)))
            .Turn("Spine", t => new(5f, 7f * Cos(t, 0.05f), 0f))
            .Turn("Chest", t => new(6f + 3f * Cos(2f * t, 0.9f), 13f * Cos(t, 0.05f), -2f * Sin(t)))
            .Turn("Head", t => new(-20f - 4f * Cos(2f * t, 0.95f), -9f * Cos(t, 0.05f), 0f))
            .Turn("ArmR", t => new(8f + (48f - rightArm) * Cos(t, 0.04f), 0f, -8f))
            .Turn("ForeR", t => new(-62f - 22f * Cos(t, 0.12f), 0f, -10f))
            .Turn("ArmL", t => new(8f - 48f * Cos(t, 0.04f), 0f, 8f))
            .Turn("ForeL", t => new(-62f + 22f * Cos(t, 0.12f), 0f, 10f));

    /// <summary>
    /// The blow runs through the body: hips are thrown furthest at 0.07 seconds, the chest at 0.08,
    /// the arms at 0.09, and the head whips the other way at 0.12. The right foot steps back, lands
    /// at 0.18 and returns by 0.36, while the left one stays. Each track ends on the values it
    /// began with, so the clip returns to its first pose; Die starts from the same one, and
    /// changing it here means changing it there.
    /// </summary>
    private static Motion Hit() =>
        new Motion("Hit", 0.4f).Sheet(
            """
            shift   Hips  0: 0 -.03 | .07: 0 -.07 -.09 | .2: 0 -.06 -.06 | .4: 0 -.03
            turn    Hips  0: 0 | .07: -12 12 | .22: -3 4 | .4: 0
            turn    Chest 0: 0 | .08: -20 16 6 | .22: 8 -4 | .4: 0
            turn    Head  0: 0 | .06: -4 | .12: 24 -14 8 | .26: -6 4 | .4: 0
            turn    ArmR  0: -10 0 -10 | .09: 26 0 42 | .25: -20 0 8 | .4: -10 0 -10
            turn    ForeR 0: -35 | .09: -70 | .4: -35
            turn    ArmL  0: -10 0 10 | .09: 20 0 -48 | .25: -20 0 -8 | .4: -10 0 10
            turn    ForeL 0: -35 | .09: -80 | .4: -35
            step    FootR 0: .03 0 -.03 | .06: .03 0 -.03 | .12: .05 .04 -.1 12 | .18: .05 0 -.14 | .28: .04 .03 -.07 8 | .36: .03 0 -.03
            step    FootL 0: -.03 0 .04
            """
        );

    /// <summary>Sways on the spot, head rolling and arms hanging.</summary>
    private static Motion Stun() =>
        new Motion("Stun", 1.4f, loops: true)
            .Shift("Hips", t => new(0.035f * Sin(t), -0.06f - 0.01f * Cos(2f * t), 0.02f * Cos(t)))
            .Turn("Hips", t => new(6f + 4f * Cos(t), 0f, -5f * Sin(t)))
            .Turn("Chest", t => new(4f + 6f * Cos(t, 0.08f), 0f, -8f * Sin(t, 0.08f)))
            .Turn("Head", t => new(-4f + 12f * Cos(t, 0.2f), 0f, -19f * Sin(t, 0.2f)))
            .TurnBoth("Arm", t => new(-12f + 9f * Cos(t, 0.16f), 0f, 2f + 8f * Sin(t, 0.16f)))
            .TurnBoth("Fore", t => new(-16f + 8f * Cos(t, 0.28f), 0f, 0f))
            .Foot('R', _ => new(new(0.05f, 0f, -0.02f), 0f, 16f))
            .Foot('L', _ => new(new(-0.05f, 0f, 0.03f), 0f, -14f));

    /// <summary>Knocked off the feet, a bounce on the back, and still.</summary>
    private static Motion Die() =>
        new Motion("Die", 1.1f) { Stays = true }.Sheet(
            """
            shift   Hips  0: 0 -.03 | .1: 0 .04 -.06 | .3: 0 .02 -.3 | .46: 0 -.36 -.48 | .58: 0 -.3 -.54 | .7: 0 -.375 -.58 | 1.1: 0 -.375 -.58
            turn    Hips  0: 0 | .1: -14 | .46: -84 | .58: -74 | .7: -88 | 1.1: -88
            turn    Spine 0: 0 | .12: -12 | .32: 16 | .5: -2 | .6: 8 | .75: 0
            turn    Chest 0: 0 | .1: -16 | .34: 18 | .52: 0
            turn    Head  0: 0 | .12: 16 | .36: 28 | .52: -4 10 | .62: 12 14 | .76: 2 20
            both    Arm   0: -10 0 -10 | .14: -60 0 30 | .36: -80 0 50 | .52: 0 0 62 | .62: -18 0 58 | .76: 4 0 56
            both    Hand  0: 0 | .2: 10 | .5: 50
            both    Fore  0: -35 | .14: -30 | .5: -8 | .62: -24 | .76: -6
            step    FootR 0: .03 0 -.03 | .12: .03 | .32: .06 .34 .02 -50 | .48: .06 .2 -.06 -82 | .58: .07 .24 -.08 -80 | .7: .08 .05 -.1 -74 | 1.1: .08 .05 -.1 -74
            step    FootL 0: -.03 0 .04 | .14: -.03 0 .04 | .34: -.05 .4 .06 -50 | .5: -.05 .28 -.04 -82 | .6: -.06 .3 -.04 -80 | .74: -.07 .05 -.07 -66 | 1.1: -.07 .05 -.07 -66
            """
        );
}
