/*
 * Builds an owlet as a rig, one skinned mesh and a set of motions, handed out together by Make as
 * a Model. The rig comes first, because Body needs it to blend the ball and the wings across two
 * bones. Bone names are plain strings that tie the three together: a name changed in the rig must
 * also change in the Ride calls and in the motions. Looping motions are formulas built on Wave,
 * while the one-shot ones are Sheet texts that list poses by time in seconds.
 */
using Engine;

namespace Art;

/// <summary>The pet: a round fluffy owlet that never walks where it can flutter.</summary>
public static class Pip
{
    /// <summary>
    /// Base colour of the ball and the ears.
    /// </summary>
    private static readonly Color Down = Palette.Hex("FFC95C");
    /// <summary>
    /// Colours the wings and tail, and is one end of the gradient on the ears and the tuft.
    /// </summary>
    private static readonly Color Wing = Palette.Hex("F08A4B");

    /// <summary>
    /// The mesh is finished before it is shaded: Occlude runs on the joined body, so parts are
    /// taken together and not one by one.
    /// </summary>
    public static Model Make()
    {
        // Positions are in model space, not relative to the parent: Foot hangs from Hips at 0.55
        // yet is given y 0.41, right where its mesh starts. Pair takes the +x side and yields
        // names ending in R and L. No motion here turns Tail or Tuft, so their own swing comes
        // from the Dangle settings.
        Rig rig = new Rig()
            .Bone("Hips", null, 0f, 0.55f, 0f)
            .Bone("Head", "Hips", 0f, 0.66f, 0f)
            .Bone("Tail", "Hips", 0f, 0.48f, -0.15f)
            .Bone("Tuft", "Head", 0f, 0.79f, 0f)
            .Pair("Arm", "Hips", 0.17f, 0.6f, -0.01f)
            .Pair("Hand", "Arm", 0.3f, 0.62f, -0.02f)
            .Pair("Foot", "Hips", 0.06f, 0.41f, 0.03f)
            .Dangle("Tail", new(0f, -0.06f, -0.14f), stiffness: 120f, damping: 7f, weight: 0.2f, limit: 40f)
            .Dangle("Tuft", new(0f, 0.12f, -0.03f), stiffness: 160f, damping: 6f, weight: 0.2f, limit: 45f)
            .Point("HudPivot", null, 0f, 1.05f, 0f)
            .Point("HeadFXPivot", null, 0f, 0.98f, 0f);
        // Idle and Run share one formula: 3 beats in 1.2 s give 2.5 wingbeats a second, 3 beats in
        // 0.8 s give 3.75. Relive is a second Die() played backwards, so an edit to Die changes
        // both.
        return new Model("Pip", rig)
            .With("BodyMesh", Body(rig).Occlude(0.4f, 0.15f))
            .With(
                Flutter("Idle", 1.2f, 3f, 0f, 0f),
                Flutter("Run", 0.8f, 3f, 22f, 4.5f),
                Peck(),
                Buffet(),
                Cast(),
                Hit(),
                Stun(),
                Die(),
                Die().Backwards("Relive"),
                Win()
            );
    }

    /// <summary>
    /// Models the parts in place in model space, with the paired ones on the +x side only, and ties
    /// each to its bones before they are joined.
    /// </summary>
    private static Solid Body(Rig rig)
    {
        // The ball spans y 0.37 to 0.77. The face parts are placed by angle on this same shape, so
        // they follow when it is resized.
        Skull skull = new(new(0f, 0.57f, 0f), new(0.2f, 0.2f, 0.185f), 0f);
        // The belly is the part in front of z 0.07 and below y 0.56. Elsewhere the down darkens
        // towards the bottom: by 0.15 at y 0.4, by 0.075 at 0.525 and not at all at 0.65.
        Solid ball = skull
            .Head(Down, 12, 8)
            .Paint(point =>
                point.z > 0.07f && point.y < 0.56f
                    ? Palette.Milk
                    : Down.Deeper(0.15f * (1f - Mathf.InverseLerp(0.4f, 0.65f, point.y)))
            )
            .Ride(rig, 0.12f, "Hips", "Head");
        // The eyes sit on a skull grown by 0.006 on each axis, so that they lie in front of the
        // pale patches at the same angles instead of sinking into them. The beak is a five-sided
        // cone; turning it 118 degrees about x points it forwards and 28 degrees down.
        Solid face = new Solid().Add(
            skull.Spot(-21f, 12f, 17f, 18f, 0.004f, 12).Paint(Palette.Milk),
            skull.Spot(21f, 12f, 17f, 18f, 0.004f, 12).Paint(Palette.Milk),
            new Skull(skull.Center, skull.Radii + Vector3.One * 0.006f, 0f).Eyes(
                Palette.Hex("3B6FB5"),
                21f,
                12f,
                10f,
                13f
            ),
            Solid
                .Lathe(5, (0.03f, 0f), (0f, 0.07f))
                .Scale(1f, 1f, 0.8f)
                .Turn(118f, 0f, 0f)
                .Move(0f, 0.585f, 0.175f)
                .Paint(Palette.Amber.Deeper(0.1f), Palette.Amber),
            skull.Cheeks(Palette.Blush, 50f, -6f)
        );
        // Stays unsmoothed and unpainted until the three strands are joined, so one gradient
        // covers them together.
        Solid tuft = new();
        // Side 0 stands in the middle, while -1 and 1 lean outwards until their tips are 0.09 off
        // centre. The last radius of 0 closes each strand in a point.
        foreach (int side in (int[])[-1, 0, 1])
            tuft.Add(
                Solid.Tube(
                    5,
                    (new(side * 0.03f, 0.75f, 0f), 0.022f),
                    (new(side * 0.05f, 0.82f, -0.01f), 0.026f),
                    (new(side * 0.09f, 0.9f, -0.035f), 0f)
                )
            );
        Solid ear = Solid
            .Tube(
                5,
                (new(0.11f, 0.71f, 0.02f), 0.05f),
                (new(0.15f, 0.77f, 0.01f), 0.035f),
                (new(0.19f, 0.84f, -0.02f), 0f)
            )
            .Paint(Down, Wing);
        // The outline starts at the shoulder and ends up between x 0.16 and 0.42 after Move. Paint
        // must follow Move, since it reads the final x: the ruby share is 0 at 0.2, a quarter at
        // 0.31 and half at the tip. The blend from ArmR to HandR lets the wing bend instead of
        // folding at a hard edge.
        Solid wing = Solid
            .Plate(
                0.03f,
                0.01f,
                0f,
                new(0f, 0.05f),
                new(0.12f, 0.075f),
                new(0.26f, 0.04f),
                new(0.24f, -0.02f),
                new(0.17f, -0.035f),
                new(0.14f, -0.075f),
                new(0.07f, -0.07f),
                new(0.03f, -0.06f)
            )
            .Turn(24f, 0f, 0f)
            .Move(0.16f, 0.6f, -0.02f)
            .Paint(point => Wing.To(Palette.Ruby, Mathf.InverseLerp(0.2f, 0.42f, point.x) * 0.5f))
            .Ride(rig, 0.1f, "ArmR", "HandR");
        // The outline's root lies at y 0, so turning before moving swings the tail about its root,
        // which then lands beside the Tail bone. At -112 degrees it points backwards and a little
        // down.
        Solid tail = Solid
            .Plate(
                0.024f,
                0.008f,
                0f,
                new(-0.04f, 0f),
                new(0.04f, 0f),
                new(0.07f, 0.13f),
                new(0.03f, 0.17f),
                new(0f, 0.14f),
                new(-0.03f, 0.17f),
                new(-0.07f, 0.13f)
            )
            .Turn(-112f, 0f, 0f)
            .Move(0f, 0.48f, -0.14f)
            .Paint(Wing)
            .Ride("Tail");
        // The toes end at y 0.355, well above the ground, because the owlet hovers.
        Solid foot = new();
        // The three toes share one ankle point and fan out to x 0.028, 0.06 and 0.092.
        for (int i = -1; i <= 1; i++)
            foot.Add(
                Solid.Tube(
                    4,
                    (new(0.06f, 0.42f, 0.03f), 0.014f),
                    (new(0.06f + i * 0.02f, 0.375f, 0.055f), 0.014f),
                    (new(0.06f + i * 0.032f, 0.355f, 0.08f), 0f)
                )
            );
        // AddMirrored comes after Ride, so the other side is made from geometry that already knows
        // its bone. The tail and tuft sit on the centre line and need no mirror.
        return new Solid().Add(
            ball,
            face.Ride("Head"),
            tuft.Smooth(50f).Paint(Wing, Palette.Ruby).Ride("Tuft"),
            ear.Ride("Head").AddMirrored(),
            wing.AddMirrored(),
            tail,
            foot.Paint(Palette.Amber).Ride("FootR").AddMirrored()
        );
    }

    /// <summary>
    /// A sine counted in whole cycles, with later as a delay in cycles: Wave(0.25f) is 1 and
    /// Wave(0.25f, 0.25f) is 0. A loop closes without a jump only if t is multiplied by a whole
    /// number.
    /// </summary>
    private static float Wave(float course, float later = 0f) => Mathf.Sin((course - later) * MathF.Tau);

    /// <summary>
    /// Here t is the share of the loop, so beats has to be whole. The arms swing between -40 and 56
    /// degrees, and the hands follow 0.14 of a beat later, which makes the wing whip. The head
    /// takes back 0.7 of the lean: at 22 degrees it keeps only 6.6, so the face still looks ahead.
    /// </summary>
    private static Motion Flutter(string name, float seconds, float beats, float lean, float speed) =>
        new Motion(name, seconds, loops: true) { Speed = speed }
            .Shift("Hips", t => new(0f, 0.03f * Wave(t) + 0.018f * Wave(t * beats, 0.3f), 0f))
            .Turn("Hips", t => new(lean + 3f * Wave(t, 0.2f), 0f, 4f * Wave(t, 0.1f)))
            .Turn("Head", t => new(-lean * 0.7f, 0f, -4f * Wave(t, 0.2f)))
            .TurnBoth("Arm", t => new(0f, 0f, 8f + 48f * Wave(t * beats)))
            .TurnBoth("Hand", t => new(0f, 0f, 34f * Wave(t * beats, 0.14f)))
            .TurnBoth("Foot", t => new(lean * 1.5f + 8f * Wave(t, 0.3f), 0f, 0f));

    /// <summary>
    /// Draws back for 0.16 s, then strikes within 0.09 s. Omitted trailing numbers count as zero.
    /// The arms begin and end at 8 degrees, the middle of Flutter's beat, so the wings meet the
    /// idle pose.
    /// </summary>
    private static Motion Peck() =>
        new Motion("Attack1", 0.5f).Sheet(
            """
            shift   Hips  0: 0 | .16: 0 .1 -.16 | .25: 0 -.06 .3 | .34: 0 0 .2 | .5: 0
            turn    Hips  0: 0 | .16: -34 | .25: 50 | .36: 14 | .5: 0
            both    Arm   0: 0 0 8 | .16: 0 0 66 | .25: 0 50 -20 | .36: 0 0 50 | .5: 0 0 8
            """
        );

    /// <summary>Climbs, and comes down with both wings.</summary>
    private static Motion Buffet() =>
        new Motion("Attack2", 0.6f).Sheet(
            """
            shift   Hips  0: 0 | .2: 0 .24 -.08 | .32: 0 -.08 .22 | .44: 0 -.04 .16 | .6: 0
            turn    Hips  0: 0 | .2: -24 | .32: 30 | .44: 12 | .6: 0
            both    Arm   0: 0 0 8 | .2: 0 -20 84 | .32: 0 60 -50 | .44: 0 40 -30 | .6: 0 0 8
            both    Hand  0: 0 | .2: 0 0 30 | .32: 0 0 -30 | .6: 0
            """
        );

    /// <summary>
    /// After winding up to -40 degrees, the body spins 400 degrees in 0.3 s. It ends at 360 and not
    /// at 0: the facing is the same, but a key of 0 would unwind the spin on the way down.
    /// </summary>
    private static Motion Cast() =>
        new Motion("Cast", 0.8f).Sheet(
            """
            shift   Hips  0: 0 | .2: 0 -.08 | .5: 0 .2 | .8: 0
            turn    Hips  0: 0 | .2: 0 -40 | .5: 0 360 | .8: 0 360
            both    Arm   0: 0 0 8 | .2: 0 30 -40 | .4: 0 0 60 | .6: 0 0 50 | .8: 0 0 8
            """
        );

    /// <summary>
    /// The squash peaks at 0.06 s, just before the body is thrown furthest back at 0.08 s, so the
    /// blow reads before the recoil.
    /// </summary>
    private static Motion Hit() =>
        new Motion("Hit", 0.35f).Sheet(
            """
            shift   Hips  0: 0 | .08: 0 -.04 -.14 | .35: 0
            stretch Hips  0: 1 | .06: .8 | .16: 1.1 | .35: 1
            turn    Hips  0: 0 | .08: -30 0 10 | .2: 10 | .35: 0
            both    Arm   0: 0 0 8 | .08: 0 -20 60 | .2: 0 0 -30 | .35: 0 0 8
            """
        );

    /// <summary>Flutters in a small circle and can't keep its height.</summary>
    private static Motion Stun() =>
        new Motion("Stun", 1.2f, loops: true)
            .Shift("Hips", t => new(0.07f * Wave(t), -0.12f + 0.03f * Wave(t * 3f), 0.07f * Wave(t, 0.25f)))
            .Turn("Hips", t => new(14f * Wave(t, 0.3f), 0f, 18f * Wave(t, 0.05f)))
            .Turn("Head", t => new(10f + 12f * Wave(t, 0.5f), 0f, 14f * Wave(t, 0.25f)))
            .TurnBoth("Arm", t => new(0f, 0f, -8f + 40f * Wave(t * 3f)))
            .TurnBoth("Hand", t => new(0f, 0f, 30f * Wave(t * 3f, 0.14f)));

    /// <summary>
    /// Stays is set because the last pose is not the starting one. The hips drop from 0.55 to 0.16,
    /// about the ball's depth radius, so it comes to rest on its back after one bounce. Relive runs
    /// the same keys in reverse.
    /// </summary>
    private static Motion Die() =>
        new Motion("Die", 0.9f) { Stays = true }.Sheet(
            """
            shift   Hips  0: 0 | .14: 0 .1 | .42: 0 -.4 | .54: 0 -.28 | .68: 0 -.39 | .9: 0 -.39
            stretch Hips  0: 1 | .3: 1.12 | .43: .76 | .56: 1.06 | .7: .95
            turn    Hips  0: 0 | .2: -20 30 | .42: -70 60 | .7: -86 70
            both    Arm   0: 0 0 8 | .2: 0 0 70 | .42: 0 0 20 | .7: 0
            """
        );

    /// <summary>
    /// Two rises for one sideways swing draw a lying figure of eight. The bank follows a tenth of a
    /// loop behind the swing, and the wings beat four times per loop.
    /// </summary>
    private static Motion Win() =>
        new Motion("Win", 0.8f, loops: true)
            .Shift("Hips", t => new(0.08f * Wave(t), 0.07f * Wave(t * 2f), 0f))
            .Turn("Hips", t => new(0f, 0f, -18f * Wave(t, 0.1f)))
            .TurnBoth("Arm", t => new(0f, 0f, 10f + 54f * Wave(t * 4f)))
            .TurnBoth("Hand", t => new(0f, 0f, 34f * Wave(t * 4f, 0.14f)));
}
