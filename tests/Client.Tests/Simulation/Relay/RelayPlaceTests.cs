/*
 * Checks how RelayPlace remembers the secret of a place, so that a later window can claim it by
 * address, player name and wished places. Each call of Open reads the same preferences file
 * through a new store, as a separate window would. A secret can be found by others only after its
 * holder has called LetGo, and 0 means that there is none.
 */
using Engine;

/// <summary>How several windows on one machine return to their places in a relay's battle.</summary>
public sealed class RelayPlaceTests : WorldTest
{
    private const string Here = "127.0.0.1:3010";

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("places");

    private string FilePath => Path.Combine(folder.FullName, "preferences.json");

    public override void Dispose()
    {
        base.Dispose();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void A_new_window_has_the_place_of_one_that_is_closed()
    {
        new Preferences(FilePath).SetInt("level", 1);
        RelayPlace[] open = [Open(), Open(), Open()];
        RelayPlace waiting = Open();
        open[0].Keep(Here, "Anna", 3, secret: 11);
        open[1].Keep(Here, "Anna", 6, secret: 12);
        open[2].Keep(Here, "Bert of the Hill", 4, secret: 13);
        Assert.Equal(0, waiting.FindSecret(Here, "Anna", []));

        foreach (RelayPlace place in open)
            place.LetGo();
        Assert.Equal(0, Open().FindSecret("127.0.0.1:3011", "Anna", []));
        // Place 4 is Bert's, so Anna finds nothing there although two of her own places are free.
        Assert.Equal(0, Open().FindSecret(Here, "Anna", [4]));
        Assert.Equal(13, waiting.FindSecret(Here, "Bert of the Hill", [1, 4]));
        RelayPlace back = Open();
        // The first window claims 11, so the next one gets 12.
        Assert.Equal([11, 12], [back.FindSecret(Here, "Anna", []), Open().FindSecret(Here, "Anna", [])]);
        Assert.Equal((11, 0), (back.FindSecret(Here, "Anna", []), back.FindSecret("127.0.0.1:3011", "Anna", [])));

        back.GiveUp();
        // 11 was given up for good, and 12 belongs to the window that claimed it above.
        Assert.Equal(0, Open().FindSecret(Here, "Anna", []));
    }

    [Fact]
    public void Where_nothing_can_be_written_only_the_window_itself_knows_its_place()
    {
        Directory.CreateDirectory(FilePath);
        // One store has no file, the other a file in a folder that does not exist. The secret then
        // lives only in the RelayPlace object, so a second object on the same store finds 0, and
        // nothing is logged.
        foreach (
            Preferences store in (Preferences[])[new(), new(Path.Combine(FilePath, "missing", "preferences.json"))]
        )
        {
            var place = new RelayPlace(store);
            place.Keep(Here, "Anna", 3, secret: 11);
            Assert.Equal(11, place.FindSecret(Here, "Anna", []));
            place.LetGo();
            Assert.Equal(0, new RelayPlace(store).FindSecret(Here, "Anna", []));
        }
        Assert.Empty(Logged);
    }

    private RelayPlace Open() => new(new(FilePath));
}
