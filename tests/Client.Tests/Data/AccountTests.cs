/*
 * Runs the Server script against a preferences file on disk and checks that a player's earnings
 * survive a second window, unknown heroes and damaged entries. Each test has a temporary folder of
 * its own for the file. Script calls go through Run, while the stored JSON is read or changed
 * directly under Key, so that a test can play another window or a broken store.
 */
using Engine;
using Lua;

/// <summary>What a player has earned, with the game open in several windows.</summary>
public sealed class AccountTests : ScriptTest
{
    private readonly string folder;

    /// <summary>
    /// The base constructor already needs the folder for the world's preferences, so it is made
    /// here and handed on to the private constructor.
    /// </summary>
    public AccountTests()
        : this(Directory.CreateTempSubdirectory("accounts").FullName) { }

    private AccountTests(string folder)
        : base(new World { Preferences = new(Path.Combine(folder, "preferences.json")) })
    {
        this.folder = folder;
        ClientStart.Prepare(World);
        World.Assets.AddPacks(World.Paths.Content);
        Run("Server = require 'Server'");
    }

    private static string Key => GameSettings.MakeKey("StandInServer") + "-Ada";

    public override void Dispose()
    {
        // The world goes first, so that it is done with its files when the folder is deleted.
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Two_windows_of_one_player_add_up()
    {
        Run("Server.login('Ada') Server.winStage('Glade', 50)");
        // A second Preferences on the same file plays the other window, in which 30 gold were
        // spent and MoonGate was won instead of Glade.
        new Preferences(Path.Combine(folder, "preferences.json")).Change(
            Key,
            static account => account.Replace("\"gold\":50", "\"gold\":20").Replace("\"Glade\"", "\"MoonGate\"")
        );
        // The script must go by the 20 gold in the file, not by the 50 it last saw. The next win
        // adds 5 to them, giving 25, and puts Glade beside MoonGate instead of replacing it.
        Assert.False(Get<bool>("Server.pay(50)"));
        Run("Server.winStage('Glade', 5)");
        TableHandle player = Table("Server.player()");
        Assert.Equal(25.0, player["gold"]);
        Assert.Equal((true, true), (Get<bool>("Server.player().won.Glade"), Get<bool>("Server.player().won.MoonGate")));
    }

    [Fact]
    public void A_name_is_stored_as_it_was_typed_and_shown_letter_by_letter()
    {
        Run("Server.login('MAP_GLADE') Server.earn(1)");
        Assert.Contains("\"name\":\"MAP_GLADE\"", GameSettings.Store.GetText(Key.Replace("Ada", "MAP_GLADE")));
        Assert.Equal(TypedText.Of("MAP_GLADE"), Get<string>("Server.player().name"));
        // The second login must find the account by the name as typed, or the 1 gold would be
        // gone.
        Run("Server.login('MAP_GLADE')");
        Assert.Equal(1.0, Get<double>("Server.player().gold"));
    }

    [Theory]
    [InlineData("Mage", true)]
    [InlineData("Dragon", false)]
    public void Whoever_was_somebody_unknown_chooses_again(string hero, bool hasChosen)
    {
        // Only the hero differs between the cases. An unknown one takes back hasChosen and is
        // replaced, but the gold stays.
        GameSettings.Store.SetText(
            Key,
            $$"""{ "name": "Ada", "gold": 3, "won": {}, "hasChosen": true, "hero": "{{hero}}" }"""
        );
        Run("Server.login('Ada')");
        Assert.Equal(
            (hasChosen, 3.0),
            (Get<bool>("Server.player().hasChosen == true"), Get<double>("Server.player().gold"))
        );
        Assert.NotEqual("Dragon", Get<string>("Server.player().hero"));
    }

    /// <summary>
    /// The rows damage only parts that an account can do without. 1e999 is well-formed JSON but
    /// exceeds the range of a double, whereas 1e308 still fits and is merely absurd as a level.
    /// </summary>
    [Theory]
    [InlineData(""" "creatures": "x", "seen": "x" """)]
    [InlineData(""" "creatures": null, "seen": null """)]
    [InlineData(""" "creatures": [1], "seen": [1] """)]
    [InlineData(""" "creatures": { "1": {}, "2": 5 } """)]
    [InlineData(""" "creatures": { "1": { "level": 1e308, "coins": 0 }, "2": { "level": 1, "coins": "x" } } """)]
    [InlineData(""" "outfits": "x" """)]
    [InlineData(""" "outfits": { "Knight": 5, "Mage": { "stars": 1e999 }, "Ranger": { "head": {} } } """)]
    [InlineData(""" "belt": "x" """)]
    [InlineData(""" "belt": [1e999, {}] """)]
    public void Damaged_parts_of_an_account_are_dropped_and_the_rest_goes_on(string parts)
    {
        GameSettings.Store.SetText(Key, $$"""{ "name": "Ada", "gold": 3, "won": { "Glade": true }, {{parts}} }""");
        // These calls work with the parts that were damaged, so a bad value left in place would
        // show here. The later login reads back what they stored.
        Run("Server.login('Ada') Server.see('Home') Server.winStage('MoonGate', 5) Server.collectCoins(1)");
        Run("Server.keepOutfit('Mage', Server.outfit('Knight'))");
        Run("Server.login('Ada')");
        // 3 gold were stored, the stage brings 5, and the remaining 8 come from the other calls.
        Assert.Equal(
            (true, true, 3.0 + 5.0 + 8.0),
            (
                Get<bool>("Server.player().won.MoonGate"),
                Get<bool>("Server.hasSeen('Home')"),
                Get<double>("Server.player().gold")
            )
        );
    }

    [Theory]
    [InlineData("{")]
    [InlineData("""{ "name": "Ada", "gold": 1e999, "won": {} }""")]
    [InlineData("""{ "name": "Ada", "gold": 1, "won": { "Glade": 1e999 } }""")]
    public void A_damaged_account_is_kept_aside_and_the_player_told(string account)
    {
        GameSettings.Store.SetText(Key, account);
        // Broken text, or a number out of range in the gold or the wins, gives up the whole
        // account: the player starts from 0 and has 2 after earning them. The old text is kept
        // unchanged under its own key. The second login finds the new account, so the loss is
        // logged once.
        Run("Server.login('Ada') Server.earn(2) Server.login('Ada')");
        Assert.Equal(2.0, Get<double>("Server.player().gold"));
        Assert.Equal(account, GameSettings.Store.GetText(Key + "-damaged"));
        Assert.IsType<LostPreferencesException>(Assert.Single(Logged).Exception);
    }
}
