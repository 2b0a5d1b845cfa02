/*
 * Compares two ways to get a figure and be rid of it again: a fresh copy, and one taken from a
 * SpawnPool and given back. Run has the figure read from the JSON that Figure writes, then times
 * Copy and Reuse on it. Torso, Attack and Look do nothing; they are load for the copying, with
 * numbers, text, an enum, data objects, references and properties.
 */
using Engine;

/// <summary>Copying a figure of 10 objects with 30 components. Goal: 50 µs.</summary>
public sealed class TemplateBenchmark : IBenchmark
{
    public enum Mood
    {
        Calm,
        Angry,
    }

    [Data]
    public sealed class Blow
    {
        public float time = 0.2f;
        public int damage = 10;
        public string sound = "hit";
    }

    public sealed class Torso : Component
    {
        public int health = 100;
        public float speed = 4f;
        public string title = "";
        public Vector3 offset;
        public Mood mood;
        /// <summary>
        /// The JSON points this at the root and hand at the last part, so the figure has links
        /// within itself.
        /// </summary>
        public Torso? partner;
        public SceneObject? hand;
    }

    public sealed class Attack : Component
    {
        public Blow[] blows = [];
        public float range = 2f;
        public Color tint = Color.White;
        public bool isStrong;
    }

    public sealed class Look : Component
    {
        public float Size { get; set; } = 1f;
        public Color Color { get; set; }
        public bool Glows { get; set; }
    }

    public void Run()
    {
        using var world = new World();
        // The JSON names component types declared in this class, so their assembly has to be known
        // before Template.Read.
        world.Types.Add(typeof(TemplateBenchmark).Assembly);
        SceneObject figure = Template.Read(world, Figure());
        Scene scene = world.CreateScene("Copies");
        world.ActiveScene = scene;
        SpawnPool pool = new SceneObject("FigurePool").AddComponent<SpawnPool>();

        Measure.Report(
            "10 objects with 30 components, copied and destroyed",
            200,
            calls => Copy(figure, calls),
            rounds: 20
        );
        Measure.Report("the same, out of a pool and back", 200, calls => Reuse(pool, figure, calls), rounds: 20);
    }

    private static void Copy(SceneObject figure, int calls)
    {
        for (int i = 0; i < calls; i++)
            figure.Copy();
        // Throws the copies away with their scene, within the measured time, and opens an empty
        // one, so that they don't pile up from call to call.
        World.Current.Unload(World.Current.ActiveScene);
        World.Current.ActiveScene = World.Current.CreateScene("Copies");
    }

    private static void Reuse(SpawnPool pool, SceneObject figure, int calls)
    {
        for (int i = 0; i < calls; i++)
            pool.Despawn(pool.Spawn(figure, Vector3.One, Quaternion.Identity));
    }

    private static string Figure()
    {
        const string Parts = """
            "components": {
              "Torso": { "title": "part", "partner": "/", "hand": "/Part 9", "offset": [1, 2, 3], "mood": "Angry" },
              "Attack": { "blows": [ { "time": 0.1 }, { "damage": 20 } ] },
              "Look": { "size": 2, "color": "#FF8000" }
            }
            """;
        // Nine children and the root, with three components each, make 10 objects and 30
        // components.
        string children = string.Join(
            ',',
            Enumerable.Range(1, 9).Select(i => $$"""{ "name": "Part {{i}}", {{Parts}} }""")
        );
        return $$"""{ "name": "Figure", {{Parts}}, "children": [ {{children}} ] }""";
    }
}
