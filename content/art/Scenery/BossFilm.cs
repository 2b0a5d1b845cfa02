using Engine;

namespace Art;

/// <summary>The camera's path at a boss's entrance: from his boots up to his face, then back.</summary>
public static class BossFilm
{
    private const float Length = 3.2f;
    private const float Turns = 2f;

    private static readonly Vector3 Start = new(1.5f, 0.4f, -3f);

    public static Model Make()
    {
        Rig rig = new Rig().Bone("Eye", null, Start.x, Start.y, Start.z).Bone("Ember", null, 0f, 0.1f, 0f);
        return new Model("BossFilm", rig)
            .With("Spark", Solid.Gem(1).Scale(0.018f).Paint(Palette.Ruby), Materials.Glow, on: "Ember")
            .With(
                new Motion("Film", Length)
                    .Sheet(
                        """
                        shift Eye 0: 0 0 0     | 1.5: -1.5 0.9 -0.6 | 3.2: -3.1 1.7 -2.6
                        turn  Eye 0: -20 -27 0 | 1.5: -4 0 0        | 3.2: 6 16 0
                        """
                    )
                    .Shift("Ember", Rise)
            );
    }

    /// <summary>The part that circles around him and rises.</summary>
    private static Vector3 Rise(float course)
    {
        (float sin, float cos) = Mathf.SinCos(course * Turns * MathF.Tau);
        return new(sin, course * 2.8f, cos);
    }
}
