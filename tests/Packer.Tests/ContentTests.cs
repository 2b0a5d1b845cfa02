/*
 * Loads the packed game content into a world and checks that what the game looks up by name is
 * there and usable: sounds, animation clips and portraits. The constructor listens to the log
 * before it adds the packs, so trouble while adding them is noted as well. Dispose undoes both for
 * each test.
 */
using Engine;

public class ContentTests : IDisposable
{
    private readonly World world = new();
    private readonly List<string> complaints = [];

    public ContentTests()
    {
        Log.Written += Note;
        world.Assets.AddPacks(world.Paths.Content);
    }

    public void Dispose()
    {
        // The event is static and would keep this instance alive, noting the entries of later
        // tests.
        Log.Written -= Note;
        world.Dispose();
    }

    private void Note(LogEntry entry)
    {
        if (entry.Level != LogLevel.Info)
            complaints.Add(entry.Text);
    }

    [Fact]
    public void All_events_have_their_sounds()
    {
        TextAsset bank = world.Assets.Find<TextAsset>("sonantbank_Master")!;
        world.Audio.LoadBank("Master", bank.Bytes, loadSamples: true);
        Assert.Empty(complaints);
    }

    [Theory]
    [InlineData("Knight", 3)]
    [InlineData("Mage", 3)]
    [InlineData("Ranger", 3)]
    [InlineData("ShadowKnight", 3)]
    [InlineData("Pip", 2)]
    [InlineData("Shroom", 2)]
    [InlineData("Troll", 2)]
    [InlineData("Boar", 2)]
    [InlineData("Wisp", 2)]
    [InlineData("Golem", 2)]
    public void Fighters_have_a_clip_for_everything_that_befalls_them(string figure, int attacks)
    {
        ClipPlayer clips = world.Assets.Find<SceneObject>(figure)!.GetComponent<ClipPlayer>()!;
        // Three attacks need the clips Attack1, Attack2 and Attack3.
        IEnumerable<string> needed = Enumerable.Range(1, attacks).Select(static number => $"Attack{number}");
        foreach (string name in needed.Concat(["Idle", "Run", "Cast", "Hit", "Stun", "Die", "Relive"]))
            Assert.True(clips.GetClip(name)?.Length > 0.2f, $"{figure} lacks {name}");

        Atlas atlas = world.Assets.Find<SceneObject>("Ui")!.GetComponent<Atlas>()!;
        Assert.NotNull(atlas.Find("Portrait" + figure));
    }

    [Fact]
    public void Sprites_lie_apart_within_their_atlas()
    {
        Atlas atlas = world.Assets.Find<SceneObject>("Ui")!.GetComponent<Atlas>()!;
        AtlasSprite[] sprites = atlas.Sprites;
        for (int i = 0; i < sprites.Length; i++)
        {
            AtlasSprite one = sprites[i];
            Assert.True(one.X > 0 && one.Y > 0);
            Assert.True(one.X + one.Width < atlas.Texture!.Width && one.Y + one.Height < atlas.Texture.Height);
            Assert.DoesNotContain(
                sprites.Skip(i + 1),
                other =>
                    Touch(one.X, one.Width, other.X, other.Width) && Touch(one.Y, one.Height, other.Y, other.Height)
            );
        }

        static bool Touch(int from, int length, int otherFrom, int otherLength) =>
            from <= otherFrom + otherLength && otherFrom <= from + length;
    }
}
