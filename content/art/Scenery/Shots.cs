/*
 * Builds the models of projectiles and one flat ground ring in code, from simple painted solids.
 * Each public method shapes its parts and wraps them in a Model. Those that rotate go through
 * Spinning, which adds a rig with one bone and a looping motion, while the others come without a
 * rig. Lathes are made upright along y, so long parts are turned by 90 degrees about x to lie
 * along z. The methods share no state, and each call builds its model anew.
 */
using Engine;

namespace Art;

/// <summary>Projectiles. Each has its own shape and colour, so that players recognise it from afar.</summary>
public static class Shots
{
    /// <summary>
    /// Lies along z, with the tip at 0.52 and the tail of the shaft at -0.45. The head starts at
    /// 0.28, a little before the shaft ends at 0.3, so that no gap shows between them.
    /// </summary>
    public static Model Arrow()
    {
        Solid shaft = Rod(0.022f, -0.45f, 0.3f).Paint(Palette.Oak);
        Solid head = Solid.Lathe(4, (0.075f, 0.28f), (0f, 0.52f)).Turn(90f, 0f, 0f).Paint(Palette.Iron, Palette.Steel);
        Solid feathers = new();
        // Each feather is moved off the axis before it is turned, so the turn about z carries it
        // around the shaft, to 0, 120 and 240 degrees. Turned first, the three would cross each
        // other above the shaft.
        for (int i = 0; i < 3; i++)
            feathers.Add(Solid.Box(0.012f, 0.1f, 0.2f, 0f).Move(0f, 0.055f, -0.36f).Turn(0f, 0f, i * 120f));
        return new Model("Arrow").With("Mesh", new Solid().Add(shaft, head, feathers.Paint(Palette.Ruby)).Flat());
    }

    /// <summary>A projectile that homes in on its target.</summary>
    public static Model SeekerBolt() =>
        Spinning(
            "SeekerBolt",
            new(0f, 0f, 360f),
            Solid.Gem(0).Scale(0.16f, 0.16f, 0.34f).Paint(Palette.Violet, Palette.Lilac),
            Materials.Glow
        );

    /// <summary>One of several projectiles that spread out.</summary>
    public static Model Dart() =>
        new Model("Dart").With(
            "Mesh",
            Solid
                .Lathe(4, (0f, -0.26f), (0.09f, -0.1f), (0f, 0.34f))
                .Turn(90f, 0f, 0f)
                .Scale(1.6f, 0.5f, 1f)
                .Paint(Palette.Teal, Palette.Sky),
            Materials.Glow
        );

    /// <summary>Bursts into shards.</summary>
    public static Model ClusterShell() =>
        Spinning("ClusterShell", new(360f, 0f, 0f), Spiked(0.2f).Paint(Palette.Amber, Palette.Lemon), Materials.Glow);

    /// <summary>
    /// Has the colours of ClusterShell, so a change of colour there has to be repeated here if the
    /// two are to match.
    /// </summary>
    public static Model Shard() =>
        new Model("Shard").With(
            "Mesh",
            Solid.Gem(0).Scale(0.07f, 0.07f, 0.2f).Paint(Palette.Amber, Palette.Lemon),
            Materials.Glow
        );

    public static Model Grenade()
    {
        Solid ball = Solid.Ball(0.2f, 10, 7).Paint(Palette.Ink, Palette.Navy);
        // The radius of 0.206 is just more than the 0.2 of the ball, so the band stands out and
        // does not vanish inside it.
        Solid band = Solid.Lathe(10, (0.206f, -0.035f), (0.206f, 0.035f)).Paint(Palette.Ruby);
        Solid neck = Solid.Lathe(8, (0.07f, 0.18f), (0.07f, 0.26f), (0f, 0.26f)).Paint(Palette.Iron);
        Solid fuse = Solid
            .Tube(4, (new(0f, 0.25f, 0f), 0.016f), (new(0.03f, 0.34f, 0f), 0.014f), (new(0.1f, 0.38f, 0f), 0.012f))
            .Paint(Palette.Cloth);
        // The spark is bound to "Item", the bone that Spinning creates, so it tumbles with the
        // ball and stays at the end of the fuse. The two names have to agree.
        return Spinning("Grenade", new(360f, 0f, 0f), new Solid().Add(ball, band, neck, fuse), Materials.Painted)
            .With(
                "Spark",
                Solid.Gem(0).Scale(0.05f).Move(0.11f, 0.39f, 0f).Paint(Palette.Lemon),
                Materials.Glow,
                "Item"
            );
    }

    /// <summary>A projectile that returns to the thrower.</summary>
    public static Model ReturningBlade()
    {
        Solid wings = new();
        for (int i = 0; i < 3; i++)
            wings.Add(
                Solid
                    .Slab(
                        0.05f,
                        0.02f,
                        new(-0.07f, 0f),
                        new(-0.04f, 0.3f),
                        new(0.12f, 0.5f),
                        new(0.09f, 0.26f),
                        new(0.08f, 0f)
                    )
                    .Paint(Palette.Azure, Palette.Steel.Lighter(0.3f))
                    .Turn(0f, i * 120f, 0f)
            );
        Solid hub = Solid.Lathe(8, (0.1f, -0.02f), (0.1f, 0.07f), (0f, 0.09f)).Paint(Palette.Gold);
        return Spinning("ReturningBlade", new(0f, 360f, 0f), wings.Add(hub), Materials.Painted, turn: 0.3f);
    }

    /// <summary>The ring of a healing area, with its radius of 3.</summary>
    public static Model HealingCircle()
    {
        // The profile runs from the outside inwards, like the top of a closed lathe, so the flat
        // ring faces upwards.
        Solid ring = Solid.Lathe(48, (3f, 0.03f), (2.86f, 0.03f));
        Solid inner = Solid.Lathe(40, (2.2f, 0.03f), (2.14f, 0.03f));
        Solid signs = new();
        // The crosses sit at 2.52, between the two rings: their arms reach 0.18 each way, from
        // 2.34 to 2.7, and so touch neither.
        for (int i = 0; i < 6; i++)
            signs.Add(
                new Solid()
                    .Add(Solid.Box(0.36f, 0.01f, 0.12f, 0f), Solid.Box(0.12f, 0.01f, 0.36f, 0f))
                    .Move(0f, 0.03f, 2.52f)
                    .Turn(0f, i * 60f, 0f)
            );
        return Spinning(
            "HealingCircle",
            new(0f, 360f, 0f),
            new Solid().Add(ring, inner, signs).Paint(Palette.Leaf),
            Materials.Glow,
            turn: 16f
        );
    }

    /// <summary>
    /// The profile starts and ends on the axis, which closes both ends of the rod.
    /// </summary>
    private static Solid Rod(float radius, float from, float to) =>
        Solid.Lathe(5, (0f, from), (radius, from), (radius, to), (0f, to)).Turn(90f, 0f, 0f);

    /// <summary>
    /// A body with six spikes along the axes. For a radius of 0.2, a spike starts at 0.16, sunk
    /// into the body, and ends at 0.32.
    /// </summary>
    private static Solid Spiked(float radius)
    {
        Solid body = Solid.Gem(1).Scale(radius);
        // These are angles for Turn, not directions: the first four point the spike to +y, +z, -y
        // and -z, the last two to -x and +x.
        foreach (
            Vector3 way in (Vector3[])
                [
                    new(0f, 0f, 0f),
                    new(90f, 0f, 0f),
                    new(180f, 0f, 0f),
                    new(270f, 0f, 0f),
                    new(0f, 0f, 90f),
                    new(0f, 0f, 270f),
                ]
        )
            body.Add(Solid.Lathe(4, (radius * 0.4f, radius * 0.8f), (0f, radius * 1.6f)).Turn(way.x, way.y, way.z));
        return body;
    }

    /// <param name="way">The degrees of one turn.</param>
    /// <param name="turn">The duration of one turn, in seconds.</param>
    private static Model Spinning(string name, Vector3 way, Solid solid, string material, float turn = 0.6f)
    {
        // The mesh, the motion and further parts find this bone by its name. A whole turn of 360
        // degrees ends in the pose in which it began, so the loop shows no jump.
        Rig rig = new Rig().Bone("Item", null, 0f, 0f, 0f);
        return new Model(name, rig)
            .With("Mesh", solid, material, "Item")
            .With(new Motion("Idle", turn, loops: true).Turn("Item", course => way * course));
    }
}
