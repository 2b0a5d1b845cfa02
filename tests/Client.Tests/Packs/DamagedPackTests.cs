/*
 * Flips single bits in the game's assets and checks that loading them never ends in an unexpected
 * exception. The constructor collects the files of all packs by kind; each turn picks one, writes
 * it alone into a temporary pack and loads it through Use. One test damages the finished pack,
 * which must be noticed, the other the content before packing, which need only be survived.
 */
using Engine;

/// <summary>Assets of the game with one wrong bit: each gives a message or a stand-in, and the game goes on.</summary>
public sealed class DamagedPackTests : WorldTest
{
    private const int FlipsEach = 500;

    private readonly string path = Path.GetTempFileName();
    /// <summary>
    /// The fixed seed, together with the ordinal order of the packs below, repeats the same choices
    /// in each run.
    /// </summary>
    private readonly Random random = new(1);
    private readonly AssetFile[][] kinds;

    public DamagedPackTests()
    {
        ClientStart.Prepare(World);
        World.Assets.AddPacks(World.Paths.Content);
        // Grouped by kind, so that kinds with few files get as many turns as those with many.
        kinds =
        [
            .. Directory
                .GetFiles(World.Paths.Content, "*" + Pack.Extension, SearchOption.AllDirectories)
                .Order(StringComparer.Ordinal)
                .SelectMany(pack => Pack.Open(pack).Files)
                .GroupBy(file => file.Kind)
                .Select(kind => kind.ToArray()),
        ];
    }

    public override void Dispose()
    {
        base.Dispose();
        File.Delete(path);
    }

    [Fact]
    public void A_bit_that_changed_in_the_pack_is_noticed()
    {
        for (int i = 0; i < FlipsEach; i++)
        {
            AssetFile file = PickFile(i);
            Pack.Write(path, "", [(file.Kind, file.Name, file.ReadBytes())]);
            // The flip can hit any byte of the pack, not just the content of the file.
            File.WriteAllBytes(path, Flip(File.ReadAllBytes(path)));
            if (TryOpen() is { } pack)
                Use(pack);
            // The entry must name this pack, whether it comes from TryOpen or from loading.
            Assert.Contains(Logged, entry => entry.Text.Contains(Path.GetFileName(path)));
            // Otherwise an entry of an earlier turn would satisfy the check.
            Logged.Clear();
        }
    }

    [Fact]
    public void A_bit_that_was_wrong_before_packing_ends_nothing()
    {
        for (int i = 0; i < FlipsEach; i++)
        {
            AssetFile file = PickFile(i);
            // Here the pack is written around the damaged bytes and opened without a catch: it
            // must count as intact, and no log entry is required.
            Pack.Write(path, "", [(file.Kind, file.Name, Flip(file.ReadBytes()))]);
            Use(Pack.Open(path));
        }
    }

    private Pack? TryOpen()
    {
        // Refusing the pack is a valid outcome if it comes as InvalidDataException; any other
        // exception fails the test.
        try
        {
            return Pack.Open(path);
        }
        catch (InvalidDataException exception)
        {
            Log.Error(exception.Message);
            return null;
        }
    }

    private AssetFile PickFile(int turn)
    {
        AssetFile[] kind = kinds[turn % kinds.Length];
        return kind[random.Next(kind.Length)];
    }

    /// <summary>
    /// Changes one bit in the given array itself, for example 0x41 to 0x49 for bit 3; an empty
    /// array stays as it is.
    /// </summary>
    private byte[] Flip(byte[] bytes)
    {
        if (bytes.Length > 0)
            bytes[random.Next(bytes.Length)] ^= (byte)(1 << random.Next(8));
        return bytes;
    }

    private void Use(Pack pack)
    {
        World.Assets.Add(pack);
        AssetFile file = pack.Files[0];
        if (file.Kind == Assets.SceneKind)
            PlayScene(file.Name);
        else if (World.Assets.Load(file) is SceneObject template)
            template.Copy().DestroyNow();
        // The next turn writes another pack to the same path, so this one has to go first.
        World.Assets.Remove(pack);
    }

    private void PlayScene(string name)
    {
        try
        {
            Scene scene = World.LoadScene(name);
            // Stepping runs what the scene contains, where damage may show that loading let
            // through.
            World.Step();
            World.Step();
            World.Unload(scene);
        }
        catch (DataException exception)
        {
            Log.Error(exception.Message);
        }
    }
}
