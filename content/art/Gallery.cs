/*
 * Lists the art as pairs of a path and a function that makes the content, so that a caller can go
 * through the paths and build just what it needs. Models gives model entries, whose paths have no
 * extension; Files gives finished bytes under full file names. Both draw on the same battleground
 * objects, which are created once with the class, so a ground's model, map and walls come from one
 * instance. The private helpers turn bare solids into models with suitable shading, materials and,
 * for some, an idle motion.
 */
using System.Text;
using System.Text.Json;
using Engine;

namespace Art;

/// <summary>All art made by code, with the paths that it would have as files in content/.</summary>
public static class Gallery
{
    /// <summary>One model file: the name is also that of its template.</summary>
    public sealed record Entry(string Path, Func<Model> Make);

    /// <summary>The battlegrounds, each with its own layout.</summary>
    private static readonly Battleground[] lands =
    [
        new Arena("scene/arena/Arena", Climate.Summer),
        new FightingRing(),
        new WinterWood(),
        new YearMeadow(),
        new OldTown("scene/town/OldTown", isRuin: false),
    ];

    /// <summary>The same battlegrounds at other times. They use the same walls.</summary>
    private static readonly Battleground[] otherTimes =
    [
        new Arena("scene/dusk/ArenaDusk", Climate.Dusk),
        new Arena("scene/snow/ArenaSnow", Climate.Snow),
        new OldTown("scene/ruins/OldTownRuins", isRuin: true),
    ];

    /// <summary>
    /// Each read builds a new list of entries, but no model: the work waits in Make. The
    /// battlegrounds, too, are asked for their Model only inside the lambda. In the entries made
    /// with a helper, the name given to the model repeats the last part of the path, so change both
    /// together.
    /// </summary>
    public static IEnumerable<Entry> Models =>
        [
            new("character/Knight", Knight.Make),
            new("character/Mage", Mage.Make),
            new("character/Ranger", Ranger.Make),
            new("character/Shroom", Shroom.Make),
            new("character/Puffball", Puffball.Make),
            new("character/Troll", Troll.Make),
            new("character/Boar", Boar.Make),
            new("character/Wisp", Wisp.Make),
            new("character/ShadowKnight", ShadowKnight.Make),
            new("character/Golem", Golem.Make),
            new("character/Pip", Pip.Make),
            .. lands.Concat(otherTimes).Select(static land => new Entry(land.Path, () => land.Model)),
            new(
                "common/props/HighGrass",
                static () => new Model("HighGrass").With("Grass", Plants.HighGrass(4), Materials.Grass)
            ),
            new(
                "common/props/Bush",
                static () => Simple("Bush", Plants.Bush(3, Palette.Moss, berries: true), Materials.Leaves)
            ),
            new("common/props/Oak", static () => Grown("Oak", Plants.Broadleaf(1, Palette.Leaf))),
            new("common/props/Cherry", static () => Grown("Cherry", Plants.Broadleaf(5, Palette.Rose))),
            new("common/props/Fir", static () => Grown("Fir", Plants.Fir(2, Palette.Fir))),
            new("common/props/Rock", static () => Simple("Rock", Props.Rock(3, 1.6f, 1.2f, 1.4f))),
            new("common/props/Crate", static () => Simple("Crate", Props.Crate())),
            new("common/props/Barrel", static () => Simple("Barrel", Props.Barrel())),
            new("common/props/Column", static () => Simple("Column", Props.Column(4, 2.4f))),
            new("common/props/Fence", static () => Simple("Fence", Props.Fence(3))),
            new("common/props/Lantern", static () => Shining("Lantern", Props.Lantern())),
            new("common/props/FireBowl", static () => Simple("FireBowl", Shrine.MakeBowl())),
            new("common/props/Signboard", static () => Simple("Signboard", Props.Signboard())),
            new("common/props/InnHouse", static () => Shining("InnHouse", Buildings.Inn())),
            new("common/props/StudyTower", static () => Shining("StudyTower", Buildings.Study())),
            new("common/props/Stall", static () => Simple("Stall", Buildings.Stall())),
            new("common/props/BannerRed", static () => Flag("BannerRed", Palette.Ruby)),
            new("common/props/BannerBlue", static () => Flag("BannerBlue", Palette.Azure)),
            new("common/props/RunePlate", static () => Shining("RunePlate", Props.RunePlate(Palette.Teal))),
            new(
                "common/props/WayArrow",
                static () => new Model("WayArrow").With("Mesh", Props.WayArrow(), Materials.Glow)
            ),
            new("common/props/Chest", Treasure.Chest),
            new("common/props/Padlock", static () => Simple("Padlock", Treasure.Padlock())),
            new("common/props/Barricade", Barricade.Make),
            new("common/props/Card", Card),
            new("common/props/MoonGate", MoonGate.Make),
            new("common/props/MistWall", MoonGate.MistWall),
            new("common/props/IceBlock", Treasure.IceBlock),
            new("common/props/BossFilm", BossFilm.Make),
            new("common/props/Turntable", Turntable),
            new("common/props/Stage", Stage),
            new("common/props/Meadow", Meadow.Make),
            new("scene/shrine/Shrine", Shrine.Make),
            new("scene/login/LoginFilm", LoginFilm.Make),
            new("scene/worldmap/Isles", Isles.Make),
            new("common/shots/Arrow", Shots.Arrow),
            new("common/shots/SeekerBolt", Shots.SeekerBolt),
            new("common/shots/Dart", Shots.Dart),
            new("common/shots/ClusterShell", Shots.ClusterShell),
            new("common/shots/Shard", Shots.Shard),
            new("common/shots/Grenade", Shots.Grenade),
            new("common/shots/ReturningBlade", Shots.ReturningBlade),
            new("common/shots/HealingCircle", Shots.HealingCircle),
            new("common/loot/Coin", Loot.Coin),
            new("common/loot/Star", static () => Floating("Star", Treasure.Star())),
            new("common/loot/Jar", Loot.Jar),
            new("common/food/Rune", Loot.Rune),
            new("common/food/Spirit", Loot.Spirit),
            new("common/food/RuneRing", Loot.RuneRing),
            new("common/food/RuneDisc", Loot.RuneDisc),
            new("common/food/Berries", static () => Floating("Berries", Treasure.Berries())),
            new("common/food/Meat", static () => Floating("Meat", Treasure.Meat())),
            new("common/food/StarFruit", static () => Floating("StarFruit", Treasure.StarFruit())),
            new("common/food/Crown", static () => Floating("Crown", Treasure.Crown())),
            new("common/food/Key", static () => Floating("Key", Treasure.Key())),
            new("common/food/PotionRed", static () => Floating("PotionRed", Treasure.Potion(Palette.Ruby))),
            new("common/food/PotionBlue", static () => Floating("PotionBlue", Treasure.Potion(Palette.Azure))),
        ];

    /// <summary>Everything else: pictures, sounds and their descriptions.</summary>
    public static IEnumerable<(string Path, Func<byte[]> Make)> Files
    {
        // Being an iterator, this runs piece by piece as the caller enumerates, and starts afresh
        // for each enumeration. What stands in the lambdas runs only when the caller invokes Make,
        // possibly long after the loop has moved on; that works because each pass of a foreach has
        // its own variables to capture.
        get
        {
            // The picture and its description come from one call of Interface.Atlas, so they match
            // and the atlas is painted once. Whichever Make runs first does the work and the other
            // reuses it. If the call throws, Lazy keeps the exception and both files fail. A
            // second enumeration has its own Lazy and paints again.
            var atlas = new Lazy<(byte[] Png, string Description)>(Interface.Atlas);
            yield return ("ui/Ui.png", () => atlas.Value.Png);
            yield return ("ui/Ui.template.json", () => Encoding.UTF8.GetBytes(atlas.Value.Description));
            // Only the grounds in lands get walls and a navigation mesh. A ground added to
            // otherTimes gets a model and a map, but none of these two files, so it has to share
            // the layout of a ground in lands.
            foreach (Battleground land in lands)
            {
                // Path has no extension, so the suffix is joined straight to the name:
                // "scene/arena/Arena" gives "scene/arena/ArenaWalls.template.json".
                yield return (land.Path + "Walls.template.json", () => Walls.Describe(land));
                yield return (land.Path + "NavMesh.json", () => NavMesh.Describe(land));
            }
            // One small file per fire, which holds nothing but its position. The name becomes the
            // file name, so two fires with equal names would give the same path twice.
            foreach ((string name, Vector3 place) in WinterWood.WatchFires)
                yield return ($"scene/wood/WatchFires/{name}.template.json", () => DescribePlace(place));
            // The shrine is not a Battleground and so is not covered by the loop above; its walls
            // are described from its room and bowls instead.
            yield return (
                "scene/shrine/ShrineWalls.template.json",
                static () => Walls.DescribeRound(Shrine.Room, Shrine.Bowls)
            );
            // Unlike the walls, the map is made for all eight grounds, since it is drawn from the
            // model, and that differs with season and ruin. Asking for a map therefore needs the
            // ground's whole model.
            foreach (Battleground land in lands.Concat(otherTimes))
                yield return (land.Path + "Map.png", () => MapSigns.MapOf(land.Model).ToPng());
            yield return ("ui/SampleRows.template.json", SampleRows.Make);
            // The table supplies a name and a painter; the painter runs only when the bytes are
            // wanted. Veils, BarFills and Effects below follow the same pattern, so a new row in
            // one of those tables becomes a file without a change here.
            foreach ((string name, Func<Picture> paint) in Sparks.All)
                yield return ($"effect/particles/{name}.png", () => paint().ToPng());
            // Each icon yields three files with the same base name: picture, material and
            // template. They share the folder of the particles above, so an icon must not have the
            // name of a spark, or two entries would claim one .png path.
            foreach (Sprite icon in StatusIcons.All())
            {
                yield return ($"effect/particles/{icon.Name}.png", () => icon.Picture.ToPng());
                yield return ($"effect/particles/{icon.Name}.material.json", () => StatusIcons.DescribeMaterial(icon));
                yield return ($"effect/particles/{icon.Name}.template.json", () => StatusIcons.DescribeSign(icon));
            }
            foreach ((string name, Func<Picture> paint) in Veils.All)
                yield return ($"effect/veils/{name}.png", () => paint().ToPng());
            yield return ("common/buffs/Moods.png", static () => Moods.Sheet().ToPng());
            // These go straight into ui/, next to Ui.png, so a fill called "Ui" would clash with
            // the atlas.
            foreach ((string name, Func<Picture> paint) in BarFills.All)
                yield return ($"ui/{name}.png", () => paint().ToPng());
            foreach ((string name, Func<Sound> play) in Effects.All)
                yield return ($"common/sounds/{name}.wav", () => play().ToWav());
            // Both methods are handed over as they are, not called, so the banks are described
            // only on demand, like the rest.
            yield return ("common/sounds/sonantbank_Master.bytes", Bank.Describe);
            yield return ("common/sounds/sonantbank_Master.strings.bytes", Bank.DescribeCompanion);
            yield return ("common/musicLobby.wav", static () => Music.Lobby().ToWav());
            yield return ("common/musicBattle.wav", static () => Music.Battle().ToWav());
            yield return ("common/musicBoss.wav", static () => Music.Boss().ToWav());
        }
    }

    /// <summary>
    /// The property name of the anonymous object is the key in the JSON, so renaming it changes the
    /// file format. A place of (1.5, 0, -2) becomes {"position":[1.5,0,-2]}. The serializer throws
    /// on NaN and infinity.
    /// </summary>
    private static byte[] DescribePlace(Vector3 place) =>
        JsonSerializer.SerializeToUtf8Bytes(new { position = new[] { place.x, place.y, place.z } });

    /// <summary>
    /// For things of a single material that stand on the ground, hence ground: true in the shading.
    /// Objects with glowing parts go through Shining instead, as this would shade the light along
    /// with the body.
    /// </summary>
    private static Model Simple(string name, Solid solid, string material = Materials.Faceted) =>
        new Model(name).With("Mesh", solid.Occlude(0.45f, 0.35f, ground: true).Smooth(), material);

    /// <summary>A pickup: turns and hovers, so that players notice it.</summary>
    private static Model Floating(string name, Solid solid)
    {
        // The bone lies at 0.25 and the solid is lowered by the same amount, because a part put on
        // a bone is placed relative to it. A point modelled at height 0.25 thus becomes 0 and is
        // carried back to 0.25 by the bone. The item then turns about that height and not about
        // its foot; change both numbers together.
        Rig rig = new Rig().Bone("Item", null, 0f, 0.25f, 0f);
        // One full turn and two hovers fit into each loop of 3 seconds, so its end meets its
        // start. The shift stays between 0.08 and 0.20, which never takes the item below its rest
        // height. The fixed 8 degrees tilt the item a little.
        return new Model(name, rig)
            .With("Mesh", solid.Occlude(0.4f, 0.2f).Move(0f, -0.25f, 0f), on: "Item")
            .With(
                new Motion("Idle", 3f, loops: true)
                    .Turn("Item", static course => new(8f, 360f * course, 0f))
                    .Shift("Item", static course => new(0f, 0.14f + 0.06f * Mathf.Sin(course * 2f * MathF.Tau), 0f))
            );
    }

    /// <summary>A stand that turns what is put on its "Plate".</summary>
    private static Model Turntable()
    {
        // Heights in the profile are relative to the bone: -0.12 is the ground and 0 the top of
        // the plate. What is attached to "Plate" at its origin therefore stands on the surface. A
        // thicker plate needs both the bone's height and the profile changed.
        Rig rig = new Rig().Bone("Plate", null, 0f, 0.12f, 0f);
        Solid plate = Solid
            .Lathe(24, (0.9f, -0.12f), (0.9f, -0.04f), (0.84f, 0f), (0f, 0f))
            .Smooth(30f)
            .Paint(Palette.Hex("8D8FC4"), Palette.Hex("D9DAF2"));
        // A full round in 12 seconds is 30 degrees per second, and the end at 360 equals the
        // start, so the loop shows no jump.
        return new Model("Turntable", rig)
            .With("Mesh", plate, on: "Plate")
            .With(new Motion("Idle", 12f, loops: true).Turn("Plate", static course => new(0f, 360f * course, 0f)));
    }

    /// <summary>The floor under exhibited objects.</summary>
    private static Model Stage() =>
        new Model("Stage").With(
            "Mesh",
            Solid
                .Lathe(48, (60f, 0f), (16f, 0f), (15.8f, 0f), (0f, 0f))
                .PaintRegions(
                    static (_, middle) => middle.Magnitude < 15.9f ? Palette.Hex("C9C4E0") : Palette.Hex("B3ADD2")
                )
        );

    /// <summary>A flat card, whose picture is set by its scene.</summary>
    private static Model Card() =>
        new Model("Card").With(
            "Mesh",
            Solid.Grid(1, 1, static (row, column) => new(column - 0.5f, 0f, row - 0.5f)),
            Materials.Paved
        );

    /// <summary>
    /// Wood and leaves are used just as the tree delivers them; no shading or smoothing is added
    /// here, in contrast to the other helpers for props.
    /// </summary>
    private static Model Grown(string name, Tree tree) =>
        new Model(name).With("Tree", tree.Wood).With("Tree", tree.Leaves, Materials.Leaves);

    /// <summary>
    /// Only the body is shaded and smoothed. The light is left as it is, so that no darkening gets
    /// into the glow. The parameter is a pair, which lets the result of a maker such as
    /// Props.Lantern be passed on directly.
    /// </summary>
    private static Model Shining(string name, (Solid Body, Solid Light) parts) =>
        new Model(name)
            .With("Mesh", parts.Body.Occlude(0.4f, 0.3f, ground: true).Smooth(), Materials.Faceted)
            .With("Mesh", parts.Light, Materials.Glow);

    /// <summary>
    /// The pole is treated like any solid prop, while the cloth stays unshaded and takes the
    /// material that the trees use for foliage.
    /// </summary>
    private static Model Flag(string name, Color color)
    {
        (Solid pole, Solid cloth) = Props.Banner(color);
        // Both parts carry the name "Mesh" and differ in material, so they end up as one mesh with
        // two surfaces.
        return new Model(name)
            .With("Mesh", pole.Occlude(0.4f, 0.3f, ground: true).Smooth(), Materials.Faceted)
            .With("Mesh", cloth, Materials.Leaves);
    }
}
