/*
 * Builds an old town's house, well, wall and gate out of simple painted solids. Each public method
 * assembles fresh geometry around its own origin, with the ground near height 0, and leaves
 * placing it to the caller. TownHouse puts its glowing panes into a second solid, so that they can
 * get another look than the walls. Roofs, beams, the door and windows come from private helpers of
 * the same class, which also holds the shared timber and stone colours.
 */
using Engine;

namespace Art;

/// <summary>The buildings of an old town.</summary>
public static partial class Buildings
{
    /// <summary>Narrow and high, with windows on three sides.</summary>
    public static (Solid House, Solid Light) TownHouse(Color plaster, Color roof)
    {
        const float Half = 1.7f;
        const float Middle = 1.75f;
        const float Eaves = 3.1f;
        const float Ridge = 4.7f;
        const float Front = 1.5f;
        Solid house = new Solid().Add(
            Gabled(Half, Eaves, Ridge, Front).Paint(plaster.Deeper(0.15f), plaster),
            Solid.Box(3.6f, 0.5f, 3.2f, 0.05f).Move(0f, 0.15f, 0f).Paint(stone.Deeper(0.2f), stone),
            Roof(Half, Eaves, Ridge, Front + 0.3f, roof),
            Beam(new(-Half, Middle), new(Half, Middle), Front),
            Beam(new(-Half, Eaves), new(Half, Eaves), Front),
            Door().Move(-0.8f, 0f, Front)
        );
        var light = new Solid();
        (float X, float Y, float Z, float Heading)[] windows =
        [
            (0.75f, 1.05f, Front, 0f),
            (0.75f, 2.45f, Front, 0f),
            (-0.75f, 2.45f, Front, 0f),
            (Half, 2.4f, 0f, 90f),
            (-Half, 2.4f, 0f, 270f),
        ];
        foreach ((float x, float y, float z, float heading) in windows)
        {
            // Frame and pane get the same turn and move, or the light would leave its frame. The
            // turn must come first, while the window is still centred on the origin; after the
            // move it would swing around the house.
            house.Add(WindowFrame().Turn(0f, heading, 0f).Move(x, y, z));
            light.Add(Pane().Turn(0f, heading, 0f).Move(x, y, z));
        }
        return (house, light);
    }

    /// <summary>Under a small roof hangs the bucket.</summary>
    public static Solid Well()
    {
        // The water's disc has a radius of 0.7 and the shaft only 0.66 at that height, so no gap
        // shows at the edge.
        Solid well = new Solid().Add(
            Solid
                .Lathe(10, (1f, 0f), (0.95f, 0.75f), (0.7f, 0.75f), (0.66f, 0.3f))
                .Smooth(30f)
                .Paint(stone.Deeper(0.2f), stone.Lighter(0.2f)),
            Solid.Lathe(10, (0.7f, 0.3f), (0f, 0.3f)).Paint(Palette.Navy),
            Roof(0.75f, 1.95f, 2.45f, 0.7f, Palette.Navy),
            Solid.Box(1.8f, 0.1f, 0.1f, 0f).Move(0f, 1.6f, 0f).Paint(Palette.Oak),
            Solid.Lathe(7, (0.13f, 1f), (0.17f, 1.28f), (0f, 1.26f)).Paint(Palette.Oak)
        );
        foreach (float side in (float[])[-0.8f, 0.8f])
            well.Add(Solid.Box(0.13f, 2f, 0.13f, 0f).Move(side, 1f, 0f).Paint(timber));
        return well;
    }

    /// <summary>Four metres of a town wall, along x.</summary>
    public static Solid TownWall()
    {
        Solid wall = new Solid().Add(
            Solid.Box(4f, 2.4f, 0.9f, 0f).Move(0f, 1.2f, 0f).Paint(stone.Deeper(0.25f), stone),
            Solid.Box(4f, 0.16f, 1.1f, 0f).Move(0f, 2.3f, 0f).Paint(stone.Lighter(0.2f))
        );
        // The spacing of 1.33 is a third of the wall's length, so the rhythm goes on across
        // joints: the last block is at 1.33, and the first of the next wall at 4 - 1.33 = 2.67.
        for (int i = 0; i < 3; i++)
            wall.Add(
                Solid.Box(0.75f, 0.55f, 0.9f, 0f).Move((i - 1) * 1.33f, 2.65f, 0f).Paint(stone, stone.Lighter(0.2f))
            );
        return wall;
    }

    /// <summary>A closed gate between two parts of a town wall, which are 4.4 metres apart.</summary>
    public static Solid TownGate()
    {
        const int Planks = 12;
        const float Width = 4.4f;
        Solid gate = new Solid().Add(
            Solid.Box(Width, 0.3f, 0.5f, 0f).Move(0f, 2.25f, 0f).Paint(timber),
            Solid.Box(Width, 2.05f, 0.08f, 0f).Move(0f, 1.02f, 0f).Paint(timber.Deeper(0.3f))
        );
        for (int i = 0; i < Planks; i++)
        {
            // Planks are 2.1 or 2.06 high in turn. Both hide the dark board behind them, which
            // ends at 2.045 and shows only through the gaps of 0.03.
            float tall = 2.1f - i % 2 * 0.04f;
            gate.Add(
                Solid
                    .Box(Width / Planks - 0.03f, tall, 0.14f, 0f)
                    .Move((i + 0.5f) * Width / Planks - Width / 2f, tall / 2f, 0f)
                    .Paint(Palette.Oak.Deeper(0.3f), Palette.Oak.Deeper(i % 3 * 0.06f))
            );
        }
        foreach (float height in (float[])[0.45f, 1.65f])
            gate.Add(Solid.Box(Width - 0.1f, 0.16f, 0.22f, 0f).Move(0f, height, 0f).Paint(Palette.Iron));
        // The depths grow from planks (0.14) to iron bands (0.22), post (0.24) and bar (0.34), so
        // each layer stands out from the one before and no faces coincide.
        return gate.Add(
            Solid.Box(0.1f, 2.1f, 0.24f, 0f).Move(0f, 1.05f, 0f).Paint(timber),
            Solid.Box(1.5f, 0.2f, 0.34f, 0.02f).Move(0f, 1.05f, 0f).Paint(timber.Lighter(0.15f))
        );
    }
}
