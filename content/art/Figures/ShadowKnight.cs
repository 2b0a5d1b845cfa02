/*
 * Builds the ShadowKnight model: plate armour over shared Hero parts, a cape from Knight, a horned
 * helm and a sword. Make fetches the hero rig, hands it to the builders that need it and gathers
 * their solids into named meshes. Body and head are modelled where they stand on the rig and tied
 * to bones with Ride, while the sword and its runes are modelled around their own origin and hung
 * on WeaponR. Glowing pieces have separate methods, because they enter the model as extra entries
 * with Materials.Glow under the mesh name they belong to.
 */
using Engine;

namespace Art;

/// <summary>The hero who stayed after the lights went out: black plate, a horned helm with burning eyes, and a great sword.</summary>
public static class ShadowKnight
{
    private static readonly Color Plate = Palette.Hex("4A4566");
    private static readonly Color Edge = Palette.Hex("8E86B8");
    private static readonly Color Cloth = Palette.Hex("5B2148");
    private static readonly Color Ember = Palette.Hex("FF5FA8");

    public static Model Make()
    {
        Rig rig = Hero.Rig();
        // Occlude runs on the body before the cape joins it, so that call takes no account of the
        // cape.
        return new Model("ShadowKnight", rig)
            .With("BodyMesh", Body(rig).Occlude().Add(Cape(rig)))
            .With("BodyMesh", Seams(), Materials.Glow)
            .With("HeadMesh", Helm(rig).Occlude(0.45f))
            .With("HeadMesh", Eyes(), Materials.Glow)
            .With("Sword", Sword().Occlude(0.35f, 0.15f), on: "WeaponR")
            .With("Sword", Runes(), Materials.Glow, on: "WeaponR")
            .With(Motion.HeadsUp(17f, KnightMotions.All()));
    }

    private static Solid Body(Rig rig)
    {
        Solid breast = Solid
            .Lathe(10, (0.13f, 0.6f), (0.185f, 0.62f), (0.215f, 0.72f), (0.2f, 0.82f), (0.1f, 0.885f))
            .Scale(1f, 1f, 0.86f)
            .Smooth(35f)
            .Paint(Plate.Deeper(0.2f), Plate.Lighter(0.08f))
            .Ride("Chest");
        Solid gorget = Solid
            .Lathe(10, (0.11f, 0.82f), (0.165f, 0.84f), (0.15f, 0.92f), (0.1f, 0.93f))
            .Scale(1f, 1f, 0.9f)
            .Paint(Edge)
            .Ride("Chest");
        var shoulder = new Solid();
        // Two overlapping plates step outward and down: the first has radius 0.135 at (0.2, 0.85),
        // the second 0.11 at (0.235, 0.795), tilted 10 degrees further. Shape flattens the ball
        // below -0.03 while it is still centred on the origin, so it has to come before Turn and
        // Move.
        for (int i = 0; i < 2; i++)
        {
            shoulder.Add(
                Solid
                    .Ball(0.135f - i * 0.025f, 8, 5)
                    .Shape(static point => point with { y = MathF.Max(point.y, -0.03f) })
                    .Scale(1f, 0.8f, 1.05f)
                    .Turn(0f, 0f, -30f - i * 10f)
                    .Move(0.2f + i * 0.035f, 0.85f - i * 0.055f, 0f)
                    .Paint(Plate, i == 0 ? Edge : Plate.Lighter(0.12f))
            );
        }
        shoulder.Add(
            Solid
                .Tube(5, (new(0.2f, 0.91f, 0f), 0.04f), (new(0.27f, 0.99f, 0f), 0.03f), (new(0.3f, 1.09f, -0.01f), 0f))
                .Paint(Edge.Deeper(0.1f), Palette.Milk)
        );
        // The shoulder plates and their spike are modelled for the right side alone, and are tied
        // to ArmR before AddMirrored supplies the other side.
        return new Solid().Add(
            Hero.Coat(rig, Cloth, Edge, skirt: 0.21f),
            Hero.Belt(Plate.Deeper(0.3f), Edge),
            Hero.Legs(rig, Plate.Deeper(0.3f), Plate, Edge),
            Hero.Arms(rig, Plate.Deeper(0.25f), Edge, Plate),
            breast,
            gorget,
            shoulder.Ride("ArmR").AddMirrored()
        );
    }

    /// <summary>Torn along its hem.</summary>
    private static Solid Cape(Rig rig) =>
        Knight
            .Cape(rig, Cloth, 0.68f)
            .Shape(static point =>
                point.y < 0.25f ? point with { y = point.y + 0.11f * MathF.Abs(Mathf.Sin(point.x * 17f)) } : point
            );

    /// <summary>
    /// Sits just proud of the armour: the breastplate reaches about 0.215 * 0.86 = 0.185 forward at
    /// this height, and the piece is moved to 0.187. A deeper breastplate would bury it.
    /// </summary>
    private static Solid Seams() =>
        Solid
            .Plate(0.02f, 0f, 0.02f, new(0f, -0.09f), new(0.05f, 0f), new(0f, 0.08f), new(-0.05f, 0f))
            .Move(0f, 0.73f, 0.187f)
            .Paint(Ember)
            .Ride("Chest");

    private static Solid Helm(Rig rig)
    {
        // The lifts decide what covers what: dome 0.02, visor 0.026, jaw 0.04, brow 0.045. Eyes
        // uses 0.032, in front of the dark visor but behind brow and jaw.
        Skull skull = Hero.Skull;
        Solid dome = skull.Shell(0f, 360f, -90f, 90f, 0.02f, 8, 12).Paint(Plate.Deeper(0.25f), Plate.Lighter(0.12f));
        Solid visor = skull.Shell(-52f, 52f, -16f, 16f, 0.026f, 2, 8).Paint(Palette.Hex("1B1528"));
        Solid brow = skull.Shell(-62f, 62f, 14f, 23f, 0.045f, 1, 8).Paint(Edge);
        Solid jaw = skull
            .Shell(-50f, 50f, -62f, -14f, 0.04f, 3, 6)
            .Smooth(25f)
            .Paint(Plate.Deeper(0.1f), Edge.Deeper(0.1f));
        Solid nose = Solid
            .Plate(0.03f, 0.008f, 0.01f, new(-0.03f, 0.07f), new(0.03f, 0.07f), new(0f, -0.13f))
            .Move(skull.At(0f, 2f, 0.045f))
            .Paint(Edge);
        Solid horn = Solid
            .Tube(
                6,
                (new(0.24f, 1.25f, 0.02f), 0.075f),
                (new(0.35f, 1.31f, 0.02f), 0.065f),
                (new(0.42f, 1.42f, 0.03f), 0.045f),
                (new(0.4f, 1.56f, 0.05f), 0f)
            )
            .Paint(Palette.Hex("6C5A72"), Palette.Milk);
        Solid plume = Solid
            .Tube(
                6,
                (new(0f, 1.4f, 0f), 0.02f),
                (new(0f, 1.48f, -0.1f), 0.055f),
                (new(0f, 1.42f, -0.26f), 0.075f),
                (new(0f, 1.22f, -0.38f), 0.07f),
                (new(0f, 1f, -0.4f), 0f)
            )
            .Paint(Cloth, Ember.Deeper(0.2f))
            .Ride(rig, 0.16f, "Head", "Hair", "HairTip");
        // The plume joins after Ride("Head"), because it already has its own ride over Head, Hair
        // and HairTip.
        return new Solid().Add(dome, visor, brow, jaw, nose, horn.AddMirrored()).Ride("Head").Add(plume);
    }

    private static Solid Eyes()
    {
        Skull skull = Hero.Skull;
        // Shape slants the eyes: a point 0.15 from the middle rises by 0.22 * 0.05 = 0.011, and
        // one at 0.05 drops by as much.
        return new Solid()
            .Add(skull.Spot(22f, 0f, 11f, 6.5f, 0.032f, 6), skull.Spot(-22f, 0f, 11f, 6.5f, 0.032f, 6))
            .Shape(static point => point with { y = point.y + 0.22f * (MathF.Abs(point.x) - 0.1f) })
            .Paint(Ember.Lighter(0.25f))
            .Ride("Head");
    }

    private static Solid Sword()
    {
        Solid blade = Solid
            .Plate(
                0.04f,
                0.035f,
                0f,
                new(-0.06f, 0.1f),
                new(0.06f, 0.1f),
                new(0.085f, 0.3f),
                new(0.065f, 0.36f),
                new(0.085f, 0.74f),
                new(0f, 0.98f),
                new(-0.085f, 0.74f),
                new(-0.065f, 0.36f),
                new(-0.085f, 0.3f)
            )
            .Paint(Plate.Deeper(0.1f), Edge);
        Solid guard = Solid
            .Box(0.32f, 0.05f, 0.06f, 0.015f)
            .Shape(static point => point with { y = point.y - MathF.Abs(point.x) * 0.35f })
            .Move(0f, 0.1f, 0f)
            .Paint(Edge);
        return new Solid().Add(
            blade,
            guard,
            Solid.Lathe(6, (0.022f, -0.14f), (0.025f, 0.07f)).Paint(Cloth),
            Solid.Ball(0.038f, 6, 4).Move(0f, -0.16f, 0f).Paint(Edge)
        );
    }

    /// <summary>
    /// The strip stays within the blade's outline, at most 0.014 to a side and from 0.2 to 0.7
    /// high. It shares the sword's space on WeaponR, so reshape the two together.
    /// </summary>
    private static Solid Runes() =>
        Solid
            .Plate(0.05f, 0.004f, 0.05f, new(-0.014f, 0.2f), new(0.014f, 0.2f), new(0.01f, 0.7f), new(-0.01f, 0.7f))
            .Paint(Ember, Ember.Lighter(0.4f));
}
