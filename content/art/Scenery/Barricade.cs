/*
 * Models a barricade in three states at once, whole, in fragments and as a ruin, each mesh hung on
 * its own point of the rig. All three go through Finish and so get the same shading. The Die
 * motion scales the Body bone, which flattens the first two but leaves the ruin, whose point has
 * no parent, at full height.
 */
using Engine;

namespace Art;

/// <summary>Barrels and beams piled up in a hurry: whole, half broken, and as a ruin. One of the three is shown.</summary>
public static class Barricade
{
    public static Model Make()
    {
        Rig rig = new Rig()
            .Bone("Body", null, 0f, 0f, 0f)
            .Point("Whole", "Body", 0f, 0f, 0f)
            .Point("Fragments", "Body", 0f, 0f, 0f)
            .Point("Ruin", null, 0f, 0f, 0f);
        return new Model("Barricade", rig)
            .With("WholeMesh", Finish(Whole()), on: "Whole")
            .With("FragmentMesh", Finish(Fragments()), on: "Fragments")
            .With("RuinMesh", Finish(Ruin()), on: "Ruin")
            .With(
                new Motion("Idle", 1f, loops: true),
                new Motion("Die", 0.4f) { Stays = true }.Sheet(
                    "scale Body 0: 1 1 1 | .1: 1.1 .9 1.1 | .4: 1.25 .1 1.25"
                )
            );
    }

    private static Solid Finish(Solid solid) => solid.Occlude(0.45f, 0.35f, ground: true);

    private static Solid Whole() =>
        new Solid().Add(
            Barrel(-0.62f, 0f, 0.1f),
            Barrel(0.1f, 0f, 0.3f),
            Barrel(0.74f, 0f, 0f),
            Props.Barrel().Turn(0f, 0f, 90f).Move(0.42f, 1.14f, 0.15f),
            Beam(2.3f, 12f).Move(0f, 0.55f, -0.42f),
            Beam(2.2f, -16f).Move(0.05f, 0.6f, -0.5f)
        );

    private static Solid Fragments() =>
        new Solid().Add(
            Barrel(-0.62f, -14f, 0.1f),
            Barrel(0.66f, 20f, 0.1f),
            Props.Barrel().Turn(90f, 40f, 0f).Move(0f, 0.36f, -0.2f),
            Beam(1.3f, 34f).Move(-0.5f, 0.5f, -0.45f),
            Beam(1.2f, -8f).Move(0.7f, 0.08f, -0.7f)
        );

    private static Solid Ruin()
    {
        var ruin = new Solid();
        // Successive beams lie 2.4 radians (about 137.5 degrees) apart, which spreads them around
        // the centre while their distance grows from 0.25 to 1. For i = 5 the length is 0.5 + 2 *
        // 0.22 = 0.94 and the tilt 3 degrees.
        for (int i = 0; i < 11; i++)
        {
            (float sin, float cos) = Mathf.SinCos(i * 2.4f);
            float far = 0.25f + i * 0.075f;
            ruin.Add(Beam(0.5f + i % 3 * 0.22f, i % 4 * 3f).Turn(0f, i * 67f, 0f).Move(cos * far, 0.06f, sin * far));
        }
        return ruin.Add(Props.Barrel().Scale(1f, 0.4f, 1f).Turn(0f, 0f, 12f).Move(-0.3f, 0f, 0.3f));
    }

    /// <summary>
    /// Tilts the barrel before moving it; the other way round, the turn would swing it away from
    /// the given x.
    /// </summary>
    private static Solid Barrel(float x, float tilt, float z) => Props.Barrel().Turn(0f, 0f, tilt).Move(x, 0f, z);

    private static Solid Beam(float length, float tilt) =>
        Solid.Box(length, 0.17f, 0.08f, 0.015f).Turn(0f, 0f, tilt).Paint(Palette.Bark.Lighter(0.06f), Palette.Oak);
}
