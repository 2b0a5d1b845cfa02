/*
 * Builds the whole figure from code: Make sets up the skeleton, has Body shape and paint the mesh
 * around it, and adds the clips. Solids use the skeleton's coordinates, with y up, z ahead and the
 * right side at positive x; AddMirrored supplies the left. Ride ties the solids to bones by name,
 * and the clips move the same bones, so a bone renamed or moved in Make has to be followed in the
 * solids, the motions and the text of the sheets. Looping clips are written as waves, the others
 * as sheets of keys.
 */
using Engine;

namespace Art;

/// <summary>The charger: a barrel of a boar with curved tusks and a crest of bristles.</summary>
public static class Boar
{
    private static readonly Color Hide = Palette.Hex("9C5A44");
    private static readonly Color Crest = Palette.Hex("FFE0A0");
    /// <summary>
    /// Also blended into the belly, the muzzle and the ears, so a new value changes more than the
    /// disc of the nose.
    /// </summary>
    private static readonly Color Snout = Palette.Hex("F2A08C");

    public static Model Make()
    {
        // Pair makes two bones from one position, with R and L added to the name. No clip turns
        // the Tail; its movement is left to Dangle.
        Rig rig = new Rig()
            .Bone("Hips", null, 0f, 0.55f, -0.2f)
            .Bone("Chest", "Hips", 0f, 0.58f, 0.12f)
            .Bone("Head", "Chest", 0f, 0.68f, 0.36f)
            .Bone("Tail", "Hips", 0f, 0.66f, -0.52f)
            .Pair("ForeLeg", "Chest", 0.2f, 0.4f, 0.22f)
            .Pair("HindLeg", "Hips", 0.19f, 0.4f, -0.32f)
            .Pair("Ear", "Head", 0.16f, 0.88f, 0.42f)
            .Dangle("Tail", new(0f, -0.06f, -0.16f), stiffness: 120f, damping: 6f, weight: 0.2f, limit: 60f)
            .Point("HudPivot", null, 0f, 1.4f, 0f)
            .Point("HeadFXPivot", null, 0f, 1.3f, 0.2f);
        // Die is built twice, so Relive is made from a Motion of its own, and a change to Die's
        // keys reaches both.
        return new Model("Boar", rig)
            .With("BodyMesh", Body(rig).Occlude(0.5f, 0.35f))
            .With(
                Motion.HeadsUp(
                    12f,
                    Idle(),
                    Run(),
                    Gore(),
                    Charge(),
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
        // A radius of 0 at both ends closes the tube. The paint goes by height: from y 0.42 down
        // the belly blends towards Snout, by 22.5 % at 0.34 and 45 % at 0.26, and from 0.75 up the
        // back gets darker. The barrel spans two bones, so it rides on both.
        Solid barrel = Solid
            .Tube(
                12,
                (new(0f, 0.57f, -0.58f), 0f),
                (new(0f, 0.58f, -0.52f), 0.19f),
                (new(0f, 0.58f, -0.32f), 0.3f),
                (new(0f, 0.6f, -0.04f), 0.335f),
                (new(0f, 0.64f, 0.2f), 0.35f),
                (new(0f, 0.66f, 0.4f), 0.27f),
                (new(0f, 0.66f, 0.48f), 0f)
            )
            .Paint(static point =>
                Hide.To(Snout, 0.45f * Mathf.InverseLerp(0.42f, 0.26f, point.y))
                    .Deeper(0.25f * Mathf.InverseLerp(0.75f, 0.98f, point.y))
            )
            .Ride(rig, 0.24f, "Hips", "Chest");
        // The x and z here and for the hind leg repeat the joints given to Pair in Make; off its
        // joint, a leg would swing around a point beside it.
        Solid foreLeg = Leg(0.2f, 0.22f, 0.1f).Ride("ForeLegR");
        Solid hindLeg = Leg(0.19f, -0.32f, 0.115f).Ride("HindLegR");
        Solid tail = Solid
            .Tube(
                5,
                (new(0f, 0.64f, -0.5f), 0.03f),
                (new(0f, 0.7f, -0.6f), 0.022f),
                (new(0.03f, 0.66f, -0.68f), 0.03f),
                (new(0.02f, 0.58f, -0.72f), 0f)
            )
            .Paint(Crest, Hide)
            .Ride("Tail");
        return new Solid().Add(barrel, foreLeg.AddMirrored(), hindLeg.AddMirrored(), tail, Bristles(rig), Head());
    }

    /// <summary>
    /// Makes the right leg only, with the hoof's sole at y = 0. The tube doesn't taper to 0 like
    /// the barrel, but its ends are hidden: the upper one at 0.52 inside the barrel, the lower one
    /// at 0.1 inside the hoof, which reaches up to 0.12. All radii follow from thick, the hoof's
    /// too.
    /// </summary>
    private static Solid Leg(float x, float z, float thick) =>
        new Solid().Add(
            Solid
                .Tube(7, (new(x, 0.52f, z), thick), (new(x, 0.34f, z), thick * 0.95f), (new(x, 0.1f, z), thick * 0.62f))
                .Paint(Hide.Deeper(0.28f), Hide),
            Solid
                .Lathe(7, (0f, 0f), (thick * 0.85f, 0f), (thick * 0.7f, 0.11f), (0f, 0.12f))
                .Smooth(40f)
                .Move(x, 0f, z + 0.01f)
                .Paint(Palette.Ink.To(Palette.Bark, 0.5f))
        );

    /// <summary>From between the ears down to the middle of the back.</summary>
    private static Solid Bristles(Rig rig)
    {
        // The fixed seed gives the same crest each time the model is made.
        var random = new Random(4);
        var crest = new Solid();
        for (int i = 0; i < 8; i++)
        {
            // Goes from 0 at the ears to 1 at the back: the roots run from z 0.42 to -0.38, 0.05
            // higher halfway, while the bristles shrink from 0.26 to 0.13.
            float along = i / 7f;
            var root = new Vector3(0f, 0.88f + 0.05f * Mathf.Sin(along * MathF.PI), 0.42f - along * 0.8f);
            float tall = 0.26f - 0.13f * along;
            float aside = random.Range(-0.05f, 0.05f);
            crest.Add(
                Solid.Tube(
                    6,
                    (root, 0.09f),
                    (root + new Vector3(aside * 0.5f, tall * 0.55f, -0.04f), 0.075f),
                    (root + new Vector3(aside, tall, -0.15f), 0f)
                )
            );
        }
        return crest.Smooth(50f).Paint(Palette.Amber.Deeper(0.1f), Crest).Ride(rig, 0.2f, "Hips", "Chest");
    }

    private static Solid Head()
    {
        Skull skull = new(new(0f, 0.68f, 0.48f), new(0.255f, 0.245f, 0.25f), 0f);
        Solid head = skull.Head(Hide, 12, 8);
        // The last two rings share a place, with radii of 0.125 and 0, which closes the muzzle
        // with a flat end.
        Solid muzzle = Solid
            .Tube(
                9,
                (new(0f, 0.62f, 0.56f), 0.19f),
                (new(0f, 0.6f, 0.74f), 0.15f),
                (new(0f, 0.6f, 0.84f), 0.125f),
                (new(0f, 0.6f, 0.84f), 0f)
            )
            .Paint(point => Hide.To(Snout, 0.25f * Mathf.InverseLerp(0.56f, 0.84f, point.z)));
        // The profile is turned around the y axis, and the 90 degrees point that axis ahead. Scale
        // comes before Turn, so the 0.85 on z ends up in the disc's height. Its front face lies at
        // z 0.85 + 0.035 = 0.885.
        Solid disc = Solid
            .Lathe(10, (0.1f, -0.03f), (0.135f, -0.02f), (0.135f, 0.02f), (0.11f, 0.035f), (0f, 0.035f))
            .Scale(1f, 1f, 0.85f)
            .Turn(90f, 0f, 0f)
            .Move(0f, 0.605f, 0.85f)
            .Paint(Snout);
        // Centred just behind the disc's face at 0.885. Half its depth is 0.026 * 0.5 = 0.013, so
        // it stands out to 0.897; further back it would vanish in the disc.
        Solid nostril = Solid
            .Ball(0.026f, 6, 4)
            .Scale(0.8f, 1.3f, 0.5f)
            .Move(0.048f, 0.61f, 0.884f)
            .Paint(Palette.Ink.To(Palette.Ruby, 0.25f));
        // The root lies inside the muzzle; from there the tusk bends out to x 0.24 and back in to
        // a tip at 0.21.
        Solid tusk = Solid
            .Tube(
                6,
                (new(0.11f, 0.52f, 0.74f), 0.04f),
                (new(0.2f, 0.54f, 0.81f), 0.038f),
                (new(0.24f, 0.64f, 0.84f), 0.028f),
                (new(0.21f, 0.76f, 0.83f), 0f)
            )
            .Paint(Palette.Milk.Deeper(0.12f), Palette.Milk);
        Solid ear = Solid
            .Plate(0.04f, 0.01f, 0.01f, new(-0.07f, 0f), new(0.07f, 0f), new(0.05f, 0.13f), new(0.02f, 0.22f))
            .Turn(-14f, 20f, -32f)
            .Move(0.15f, 0.86f, 0.4f)
            .Paint(Hide.Deeper(0.1f), Snout)
            .Ride("EarR");
        // The ears are added after Ride, which ties everything added so far to the Head; added
        // earlier, they would lose their own bones.
        return new Solid()
            .Add(
                head,
                muzzle,
                disc,
                nostril.AddMirrored(),
                tusk.AddMirrored(),
                skull.Eyes(Palette.Hex("E0452F"), 34f, 22f, 9f, 11f),
                skull.Brows(Palette.Hex("5A2E2A"), 34f, 38f, 8f)
            )
            .Ride("Head")
            .Add(ear.AddMirrored());
    }

    /// <summary>
    /// A sine with one cycle while course goes from 0 to 1, delayed by later: Wave(0.25) is 1, and
    /// so is Wave(0.4, 0.15). A loop closes without a jump only if t is multiplied by whole
    /// numbers.
    /// </summary>
    private static float Wave(float course, float later = 0f) => Mathf.Sin((course - later) * MathF.Tau);

    /// <summary>
    /// The head nods around -6 degrees, the angle at which the attacks, Cast and Hit begin and end.
    /// The ears use only the upper half of a wave with two cycles: they flick by 14 degrees at
    /// about t = 0.225 and 0.725, and rest in between.
    /// </summary>
    private static Motion Idle() =>
        new Motion("Idle", 1.8f, loops: true)
            .Scale("Chest", static t => Vector3.One * (1f + 0.018f * Wave(t)))
            .Turn("Head", static t => new(-6f + 4f * Wave(t, 0.15f), 7f * Wave(t, 0.1f), 0f))
            .TurnBoth("Ear", static t => new(0f, 0f, 14f * MathF.Max(0f, Wave(t * 2f, 0.2f))), 0.2f);

    /// <summary>A gallop: both hind legs push, both fore legs catch.</summary>
    private static Motion Run() =>
        new Motion("Run", 0.42f, loops: true) { Speed = 4.6f }
            .Shift("Hips", static t => new(0f, 0.05f + 0.07f * Wave(t, 0.1f), 0f))
            .Turn("Hips", static t => new(9f * Wave(t, 0.35f), 0f, 0f))
            .Turn("Chest", static t => new(7f * Wave(t, 0.45f), 0f, 0f))
            .Turn("Head", static t => new(2f - 10f * Wave(t, 0.45f), 0f, 0f))
            .TurnBoth("ForeLeg", static t => new(-6f + 50f * Wave(t, 0.05f), 0f, 0f), 0.1f)
            .TurnBoth("HindLeg", static t => new(6f + 50f * Wave(t, 0.5f), 0f, 0f), 0.1f)
            .TurnBoth("Ear", static t => new(-20f, 0f, 12f * Wave(t, 0.3f)));

    /// <summary>Head down, and up with the tusks.</summary>
    private static Motion Gore() =>
        new Motion("Attack1", 0.6f).Sheet(
            """
            shift   Hips  0: 0 | .2: 0 -.04 -.1 | .3: 0 .05 .2 | .42: 0 .02 .14 | .6: 0
            turn    Hips  0: 0 | .2: 8 | .3: -12 | .42: -6 | .6: 0
            turn    Chest 0: 0 | .2: 10 | .3: -14 | .42: -8 | .6: 0
            turn    Head  0: -6 | .2: 38 -8 | .3: -44 8 6 | .42: -34 4 | .6: -6
            both    ForeLeg 0: 0 | .2: 16 | .3: -34 | .42: -14 | .6: 0
            both    HindLeg 0: 0 | .2: -12 | .3: 26 | .42: 14 | .6: 0
            """
        );

    /// <summary>Throws its whole weight ahead.</summary>
    private static Motion Charge() =>
        new Motion("Attack2", 0.9f).Sheet(
            """
            shift   Hips  0: 0 | .3: 0 -.1 -.26 | .44: 0 .14 .4 | .56: 0 -.04 .54 | .68: 0 0 .4 | .9: 0
            turn    Hips  0: 0 | .3: -8 | .44: 4 | .56: 12 | .9: 0
            turn    Head  0: -6 | .12: 16 | .2: 8 | .3: 24 | .44: 12 | .56: -30 | .9: -6
            both    ForeLeg 0: 0 | .3: -30 | .44: -64 | .56: 10 | .68: 20 | .9: 0
            both    HindLeg 0: 0 | .3: -26 | .44: 62 | .56: 20 | .9: 0
            """
        );

    /// <summary>Paws the ground, then rears up with a roar.</summary>
    private static Motion Cast() =>
        new Motion("Cast", 1.1f).Sheet(
            """
            shift   Hips  0: 0 | .3: 0 -.03 | .55: 0 .1 -.1 | .8: 0 .1 -.1 | .95: 0 -.05 | 1.1: 0
            turn    Hips  0: 0 | .3: 6 | .55: -36 | .8: -34 | .95: 8 | 1.1: 0
            turn    Head  0: -6 | .15: 18 8 | .3: 18 -8 | .55: -22 | .66: -28 6 | .8: -20 -6 | .95: 14 | 1.1: -6
            turn    ForeLegR 0: 0 | .1: -40 | .2: 30 | .28: -40 | .38: 20 | .55: -50 | .66: -20 | .8: -60 | .95: 0
            turn    ForeLegL 0: 0 | .38: 0 | .55: -20 | .66: -60 | .8: -20 | .95: 0
            both    HindLeg 0: 0 | .3: -6 | .55: 36 | .8: 34 | .95: -8 | 1.1: 0
            """
        );

    /// <summary>
    /// The recoil takes 0.08 s, the recovery the other 0.28 s. The head is thrown up to -34
    /// degrees, nods past its resting angle to 10 and settles at -6.
    /// </summary>
    private static Motion Hit() =>
        new Motion("Hit", 0.36f).Sheet(
            """
            shift   Hips  0: 0 | .08: 0 .02 -.14 | .36: 0
            turn    Hips  0: 0 | .08: -8 8 4 | .2: 4 | .36: 0
            turn    Head  0: -6 | .08: -34 16 10 | .2: 10 | .36: -6
            both    Ear   0: 0 | .08: 0 0 -50 | .36: 0
            """
        );

    /// <summary>
    /// The head rolls a fifth of a cycle, 0.26 s, after the hips, and hangs at 14 degrees on
    /// average. The legs stay spread at fixed angles.
    /// </summary>
    private static Motion Stun() =>
        new Motion("Stun", 1.3f, loops: true)
            .Shift("Hips", static t => new(0.03f * Wave(t), -0.03f, 0f))
            .Turn("Hips", static t => new(0f, 0f, 5f * Wave(t)))
            .Turn("Head", static t => new(14f + 10f * Wave(t, 0.45f), 8f * Wave(t, 0.1f), 18f * Wave(t, 0.2f)))
            .TurnBoth("Ear", static t => new(0f, 0f, -30f + 10f * Wave(t, 0.3f)))
            .TurnBoth("ForeLeg", static t => new(0f, 0f, 9f))
            .TurnBoth("HindLeg", static t => new(0f, 0f, 7f));

    /// <summary>Legs give way, and it rolls over on its side.</summary>
    private static Motion Die() =>
        new Motion("Die", 1f) { Stays = true }.Sheet(
            """
            shift   Hips  0: 0 | .18: 0 .08 -.08 | .46: .1 -.2 -.08 | .58: .12 -.16 -.08 | .7: .12 -.22 -.08
            turn    Hips  0: 0 | .18: -14 | .46: 0 0 -84 | .58: 0 0 -74 | .7: 0 0 -86
            turn    Head  0: -6 | .18: -34 | .46: 10 0 -10 | .58: -14 | .7: 4 0 -8
            both    ForeLeg 0: 0 | .18: -50 | .46: -20 | .58: -40 | .7: -16
            both    HindLeg 0: 0 | .18: 30 | .46: 10 | .58: 30 | .7: 12
            """
        );
}
