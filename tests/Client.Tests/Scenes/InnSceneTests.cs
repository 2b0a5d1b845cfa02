/*
 * Clicks the widgets of the inn and reads its labels, sprites and speech bubbles to check signing
 * in, the reward film, coins and changes of player. The constructor opens the scene anew for each
 * test. Answers arrive some steps after a click, so most results are awaited with WaitUntil.
 * World.ComeAgain begins another visit, before which a Lua script can change who comes and what he
 * owns.
 */
using Engine;
using Korvane;
using KvPackSystem;

/// <summary>The scene "Inn", whose script uses the services of the stand-in publisher.</summary>
public sealed class InnSceneTests : WorldTest
{
    public InnSceneTests()
    {
        World.Open("Inn");
        World.Step();
    }

    /// <summary>
    /// Takes the widget's place through the UI camera, so the click goes through the same hit test
    /// as a player's. A widget that is not found ends the test with an exception.
    /// </summary>
    private void Click(string widget) =>
        World.Click(World.Ui.FindUiCamera(Layers.UI)!.Camera!, World.Find(widget)!.Transform.Position);

    private string Text(string label) => World.Find("GUI/Inn/" + label)!.GetComponent<Label>()!.Text;

    /// <summary>
    /// Several bubbles may be open, and one with the text in any part of it is enough.
    /// </summary>
    private bool IsSaid(string text) =>
        World
            .FindAll<Dialogue3DHandler>()
            .Any(bubble => bubble.SceneObject.GetComponentInChildren<Label>()!.PlainText.Contains(text));

    [Fact]
    public void A_guest_signs_in_and_earns_coins_with_a_film_seen_to_its_end()
    {
        // A button's atlas tells whether it is offered: "UiGray" when it is not, "Ui" when it is.
        string Look(string button) => World.Find("GUI/Inn/" + button)!.GetComponent<Sprite>()!.Atlas!.Name;
        WaitUntil(() => Look("Round") == "UiGray");
        Assert.Equal("Ui", Look("Film"));
        Click("GUI/Inn/Sign in");
        WaitUntil(() => Text("Sign in/Text") == "Switch account");

        Click("GUI/Inn/Film");
        WaitUntil(() => World.FindFirst<RewardFilm>() != null);
        World.Run(seconds: 1);
        Assert.False(GameManager.Instance!.enableEscapeKey);
        // Left after one second, before the end: the coins stay at 0 and the escape key, blocked
        // during the film, works again.
        Click("RewardFilm(Clone)/Leave");
        WaitUntil(() => World.FindFirst<RewardFilm>() == null);
        WaitUntil(() => IsSaid("How does it end?"));
        Assert.Equal((":coin: 0", true), (Text("Coins"), GameManager.Instance.enableEscapeKey));

        Click("GUI/Inn/Film");
        // The coins are paid while the film is still open. They make the round affordable, and the
        // film button turns grey since the day's film is used up.
        WaitUntil(() => Text("Coins") == ":coin: 50");
        WaitUntil(() => Look("Round") == "Ui");
        WaitUntil(() => Look("Film") == "UiGray");
        Assert.False(IsSaid("What a golem!")); // The film still covers him.
        Assert.Null(World.Find("FxLevelUp(Clone)"));
        Click("RewardFilm(Clone)/Leave");
        WaitUntil(() => World.FindFirst<RewardFilm>() == null);
        WaitUntil(() => IsSaid("What a golem!"));
        Assert.NotNull(World.Find("FxLevelUp(Clone)"));
        Click("GUI/Inn/Round");
        // The round costs 50, which takes all that the film has brought.
        Assert.Equal(":coin: 0", Text("Coins"));
        Click("GUI/Inn/Film"); // Only one film per day is allowed.
        Assert.Contains(
            ((SilentSoundOutput)World.Audio.Output).Playing,
            static voice => voice is { Sample.Name: "error", Mix.Volume: > 0f }
        );
        World.Run(seconds: 1);
        Assert.Null(World.FindFirst<RewardFilm>());

        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);
        World.Unload(World.Scenes[^1]);
        Assert.Equal(SDKID.ORIGINAL, GameConfig.sdkID);
    }

    [Fact]
    public void A_guest_who_is_signed_in_can_switch_accounts_on_his_next_visit()
    {
        Click("GUI/Inn/Sign in");
        WaitUntil(() => IsSaid("Guest 1."));
        World.ComeAgain();
        Assert.Equal("Switch account", Text("Sign in/Text"));
        Click("GUI/Inn/Sign in");
        WaitUntil(() => IsSaid("Guest 2."));
    }

    [Fact]
    public void The_next_player_is_not_signed_in_even_by_a_late_answer()
    {
        Click("GUI/Inn/Sign in");
        // The next player arrives before the answer to the first click. The second that follows
        // gives that answer time to come in, and it must not sign him in.
        World.ComeAgain("require('Server').login('Ada')");
        World.Run(seconds: 1f);
        Assert.Equal("Sign in", Text("Sign in/Text"));
        Click("GUI/Inn/Sign in");
        WaitUntil(() => Text("Sign in/Text") == "Switch account");
        World.ComeAgain("require('Server').login('Bea')");
        Assert.Equal("Sign in", Text("Sign in/Text"));
    }

    [Fact]
    public void A_double_click_brings_one_film_which_ends_with_its_place()
    {
        var ad = new LocalRewardAd();
        // Both calls come before the world steps, like a quick double click. If they brought two
        // films, one would be left after Dispose.
        ad.Show();
        ad.Show();
        WaitUntil(() => World.FindFirst<RewardFilm>() != null);
        World.Run(seconds: 1);
        ad.Dispose();
        World.Step();
        Assert.Null(World.FindFirst<RewardFilm>());
    }

    [Fact]
    public void Everybody_comes_as_his_own_hero_and_pays_from_his_own_purse()
    {
        World.ComeAgain("local Server = require 'Server' Server.chooseHero('Mage') Server.earn(70)");
        // The chosen hero appears as the visitor and is therefore missing among the friends in the
        // room.
        Assert.True(World.Find("Visitor/Mage")!.ActiveInHierarchy);
        Assert.Null(World.Find("Room/Friends/Mage"));
        Click("GUI/Inn/Round");
        // 70 earned less 50 for the round leaves 20.
        Assert.Equal(":coin: 20", Text("Coins"));
    }
}
