/*
 * Changes the hero's outfit and weapon in the scene "Wardrobe" and checks the looks, the moves and
 * what others say about them. Press holds a key briefly and lets time pass, and Looks, WeaponName
 * and Shine read the result from the hero's customization. ComeAgain leaves the scene, runs a Lua
 * script against the server and loads the scene anew, which shows what has been kept. Dispose
 * resets static state that would otherwise reach the next test.
 */
using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>The scene "Wardrobe": the player changes clothes, attacks and visits the smith, all with keys.</summary>
public sealed class WardrobeSceneTests : WorldTest
{
    /// <summary>
    /// The scene that is loaded now. ComeAgain needs it for unloading and then replaces it.
    /// </summary>
    private Scene scene;

    public WardrobeSceneTests()
    {
        scene = World.Open("Wardrobe");
        World.Run(seconds: 1f);
    }

    public override void Dispose()
    {
        // The room, the delegate and the player's number are reached through static members, so
        // they outlive this object unless they are reset here before the base cleans up.
        Room.current?.SceneObject.Destroy();
        LuaFunctionHelper.GetWeaponStarLevel = null;
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        base.Dispose();
    }

    /// <summary>
    /// Looked up at each use, because ComeAgain brings a new player.
    /// </summary>
    private static Player Self => RoomStatic.GetSelfPlayer()!;

    /// <summary>
    /// The weapon is the last word of Looks, so its order and names without spaces matter here.
    /// </summary>
    private static string WeaponName => Looks.Split(' ')[^1];

    private static string Looks
    {
        get
        {
            CustomizationData worn = Self.customization!.data;
            // Gives for example "HeadRanger BodyKnight FaceRanger Sword" once the folder has been
            // cut off.
            string?[] pieces = [worn.head.resName, worn.body.resName, worn.face.resName, worn.weapons[0].resName];
            return string.Join(' ', pieces).Replace("Wardrobe/", "");
        }
    }

    private static SceneObject Weapon => Self.customization!.data.weapons[0].main!;

    /// <summary>
    /// The smith's work shows in this value of the weapon's material, which is 0 before it.
    /// </summary>
    private static float Shine => Weapon.GetComponent<MeshRenderer>()!.Material!.GetFloat("_Power");

    /// <param name="script">What happens meanwhile.</param>
    private void ComeAgain(string script = "")
    {
        // The script runs between the two scenes, so the new one starts from what the server holds
        // by then.
        World.Unload(scene);
        LuaManager.Instance!.DoString("local Server = require 'Server' " + script, "test.lua");
        scene = World.LoadScene("Wardrobe");
        World.Run(seconds: 0.1f);
    }

    private void Press(Key key, float seconds = 0.5f)
    {
        World.Input.Press(key);
        World.Run(seconds: 0.1f);
        World.Input.Release(key);
        World.Run(seconds);
    }

    private string? MoveOf(Key key)
    {
        // Short enough to find the attack still playing. The longer run after it lets the attack
        // end before the next key.
        Press(key, seconds: 0.1f);
        var clips = Self.SceneObject.GetComponentInChildren<ClipPlayer>()!;
        Assert.True(clips.IsPlaying("WeaponAttack"));
        World.Run(seconds: 1.5f);
        // The state has the same name for all weapons, so the clip behind it tells the moves
        // apart.
        return clips.GetClip("WeaponAttack")?.Name;
    }

    [Fact]
    public void Another_weapon_brings_other_moves()
    {
        Dictionary<string, string?> moves = [];
        // Goes from weapon to weapon until one comes up a second time. The name is read before the
        // attack, as arguments are evaluated from left to right.
        while (moves.TryAdd(WeaponName, MoveOf(Key.J)))
            Press(Key.Digit4);
        Assert.Equal("Knight/Attack1", moves["Sword"]);
        Assert.Equal("Ranger/Attack1", moves["Bow"]);
        Assert.Equal("Mage/Attack1", moves["Staff"]);

        Press(Key.K, seconds: 0.1f);
        Assert.Equal("Whirlwind", Self.GetCurrentStateName());
        Press(Key.Digit4); // In the middle of a skill.
        Assert.NotEqual("Sword", WeaponName);
        // A switch in the middle of a skill must not leave the moves of the old weapon behind.
        Assert.Equal(moves[WeaponName], MoveOf(Key.J));
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Theory]
    [InlineData("Bow")]
    [InlineData("Staff")]
    public void A_shot_finds_the_target(string weapon)
    {
        while (WeaponName != weapon)
            Press(Key.Digit4);
        bool hits = false;
        Self.onAttacking += _ => hits = true;
        Press(Key.J);
        WaitUntil(() => hits);
    }

    [Fact]
    public void Each_part_changes_by_itself_and_the_smith_makes_the_weapon_shine()
    {
        // One press for each part takes it from the knight's piece to the ranger's, while the
        // weapon stays.
        foreach (Key key in (Key[])[Key.Digit1, Key.Digit2, Key.Digit3])
            Press(key);
        Assert.Equal("HeadRanger BodyRanger FaceRanger Sword", Looks);
        SceneObject sword = Weapon;
        Assert.Equal(0f, Shine);
        Press(Key.Digit5, seconds: 4f);
        // The smith changes the weapon in the hand and doesn't replace it by a new object.
        Assert.Same(sword, Weapon);
        Assert.True(Shine > 0f);
        Assert.Equal("Idle", Self.GetCurrentStateName());
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void Each_hero_comes_back_as_he_left()
    {
        Press(Key.Digit1);
        Press(Key.Digit3);
        Press(Key.Digit5, seconds: 4f);
        ComeAgain();
        // The body was left alone and is still the knight's, so the parts are kept one by one.
        Assert.Equal("HeadRanger BodyKnight FaceRanger Sword", Looks);
        Assert.True(Shine > 0f);

        ComeAgain("Server.chooseHero('Mage')");
        Assert.Equal("HeadMage BodyMage FaceMage Staff", Looks);
        // The unknown head falls back to the mage's own and the nine stars give no shine, while
        // the valid body is still accepted.
        ComeAgain("Server.keepOutfit('Mage', { head = 'Nightcap', body = 'BodyShadow', stars = 9 })");
        Assert.Equal("HeadMage BodyShadow FaceMage Staff", Looks);
        Assert.Equal(0f, Shine);
    }

    [Theory]
    [InlineData("Knight")]
    [InlineData("Mage")]
    [InlineData("Ranger")]
    public void Only_his_own_hair_is_familiar_to_a_hero(string hero)
    {
        ComeAgain($"Server.chooseHero('{hero}')");
        World.Run(seconds: 1f);
        for (int head = 0; head < 4; head++)
        {
            Press(Key.Digit1);
            string said = World.FindAll<Dialogue3DHandler>()[0].SceneObject.GetComponentInChildren<Label>()!.Text;
            // Holds in both directions: with "HeadMage" the mage must say it, and with another
            // head he must not.
            Assert.Equal(Looks.StartsWith("Head" + hero, StringComparison.Ordinal), said == "My own hair. Good.");
        }
    }

    [Fact]
    public void Who_arrives_with_a_key_held_strikes_at_once()
    {
        World.Input.Press(Key.J);
        // The key stays down while the scene is loaded, and the 0.1 s that follow are all the time
        // the strike has to begin.
        ComeAgain();
        Assert.Equal("Attack01", Self.GetCurrentStateName());
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void The_pet_strolls_along_its_line()
    {
        Transform pet = World.Find("Pip")!.Transform;
        Transform line = World.Find("Stroll")!.Transform;
        // The marks are taken in the order of the children, and the pet has 8 seconds for each to
        // come within 0.3.
        foreach (Transform mark in line)
        {
            for (float time = 0f; Vector3.Distance(mark.Position, pet.Position) > 0.3f; time += 0.1f)
            {
                Assert.InRange(time, 0f, 8f);
                World.Run(seconds: 0.1f);
            }
        }
    }

    [Fact]
    public void Who_clicks_the_tailor_hears_what_she_thinks_of_the_coat()
    {
        // One unit above her position, so that the click meets her body and not the ground at her
        // feet.
        World.Click(GameMainCamera.Instance.camera!, World.Find("Tailor")!.Transform.Position + Vector3.Up);
        World.Step();
        Dialogue3DHandler bubble = Assert.Single(World.FindAll<Dialogue3DHandler>());
        // The bubble follows a child of the tailor, hence the step to the parent.
        Assert.Equal("Tailor", bubble.GetComponent<UIFollowTarget>()!.target!.Parent!.SceneObject.Name);
        Assert.Equal("Steel again? Try some wool!", bubble.SceneObject.GetComponentInChildren<Label>()!.Text);
    }

    [Fact]
    public void A_sign_turns_to_who_walks_by()
    {
        GameMainCamera.Instance.SetFollowTarget(Self); // The camera may have been created after the player.
        Transform sign = World.Find("TailorSign")!.Transform;
        Vector3 before = sign.Forward;
        World.Input.Press(Key.D);
        World.Run(seconds: 1f);
        Vector3 way = sign.Position - GameMainCamera.Instance.camera!.Transform.Position;
        Assert.NotEqual(before, sign.Forward);
        // The sign looks along the line from the camera to itself, to within a tenth of a degree,
        // while the hero is still walking.
        Assert.InRange(Vector3.Angle(way, sign.Forward), 0f, 0.1f);
    }
}
