/*
 * Plays the scene "Duel" with simulated keys and clicks and checks how the player and his partner,
 * the Troll, fight, hide, run and rest. The constructor opens the scene and fetches both; each
 * test then lets game time pass with World.Run and looks at states, health or places. Hold is the
 * usual way to press a key, as it returns the states that the player went through. Since the
 * partner acts by himself, tests that need him quiet lock his AI first.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;
using Tarvex;

/// <summary>The scene "Duel".</summary>
public class DuelSceneTests : WorldTest
{
    private readonly Player player;
    private readonly Player partner;

    public DuelSceneTests()
    {
        World.Open("Duel");
        World.Run(seconds: 0.2f);
        player = RoomStatic.GetSelfPlayer()!;
        partner = World.Find("Troll")!.GetComponent<Player>()!;
    }

    public override void Dispose()
    {
        // The stage is completed while its world still exists. The room and the physics manager
        // are static and outlive the world, so they are emptied after it, or the next test would
        // find them filled.
        LockstepManager.Instance!.OnStageCompleted();
        base.Dispose();
        LockstepManager.Room = null;
        KvPhysicsManager.instance.Clear();
    }

    /// <summary>Holds a key and tells which states that leads through.</summary>
    private string Hold(Key key, float seconds, float rest = 0f)
    {
        // The states are noted from before the press until the rest is over, for example "Attack01
        // Attack02 Idle". An empty string means that the key changed nothing. The listener is
        // removed at the end, so that each call notes only its own time.
        var states = new List<string>();
        player.fsm!.onStateChanged += Note;
        World.Input.Press(key);
        World.Run(seconds);
        World.Input.Release(key);
        World.Run(rest);
        player.fsm!.onStateChanged -= Note;
        return string.Join(' ', states);

        void Note(BaseState now, BaseState? before) => states.Add(now.name);
    }

    [Theory]
    [InlineData(4, true)]
    [InlineData(-2, false)] // Else he would strike unseen.
    public void Tall_grass_hides_the_partner_only_from_afar(int x, bool isHidden)
    {
        // Locked, so that he stays in the grass at (-5, 4). From x = 4 the player is about 9 units
        // away and doesn't see him; from x = -2 it is about 3.6 and he does.
        partner.LockCharacterAI(true);
        partner.moveAgent!.Teleport(new LVector3(-5, 0, 4));
        player.moveAgent!.Teleport(new LVector3(x, 0, 2));
        World.Run(seconds: 0.3f);
        Assert.Equal((true, isHidden), (partner.IsInCloakGrass(), partner.IsGone));
    }

    [Fact]
    public void A_tap_strikes_at_once_and_a_held_key_goes_on()
    {
        World.Run(seconds: 0.8f); // The partner comes near.
        partner.LockCharacterAI(true);
        int hits = 0;
        partner.onDamaged += _ => hits++;
        World.Tap(Key.J);
        World.Run(seconds: 0.1f);
        Assert.Equal("Attack01", player.GetCurrentStateName());
        World.Run(seconds: 1f);
        Assert.Equal(1, hits);
        // Half a second is long enough for the second blow to follow. The tap gave 1 hit, this
        // first blow gives 1 and the second 2, so the count goes from 1 to 4.
        Assert.Equal("Attack01 Attack02 Idle", Hold(Key.J, seconds: 0.5f, rest: 1f));
        Assert.Equal(4, hits); // The second blow strikes twice.
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void The_partner_strikes_only_who_has_run_or_struck_lately()
    {
        World.Run(seconds: 10f);
        // Ten seconds without a key have cost nothing. One tap then brings blows, but they cease:
        // the last ten seconds leave the health as it was.
        Assert.Equal(player.maxHP, player.curHP);
        World.Tap(Key.J);
        World.Run(seconds: 10f);
        int left = player.curHP;
        Assert.InRange(left, 1, player.maxHP - 1);
        World.Run(seconds: 10f);
        Assert.Equal(left, player.curHP);
    }

    [Fact]
    public void The_partner_waits_for_whoever_reads_and_lets_him_breathe()
    {
        World.Input.Press(Key.K); // Who aims plays.
        World.Run(seconds: 5f);
        Assert.InRange(player.curHP, 1, player.maxHP - 1);
        SceneObject window = RoomStatic.FindSceneObject("FencingBook")!.FindChild("Window")!;
        window.SetActive(true);
        World.Run(seconds: 1f); // A blow may be on its way.
        // Taken only now, after the second for a blow already under way. The health must then hold
        // for 6 s of reading and 2.5 s after the book is closed, although K is still held.
        int left = player.curHP;
        World.Run(seconds: 6f);
        window.SetActive(false);
        World.Run(seconds: 2.5f);
        Assert.Equal(left, player.curHP);
        World.Run(seconds: 4f);
        Assert.InRange(player.curHP, 1, left - 1);
    }

    [Fact]
    public void Who_reads_stands_still_also_after_a_menu_over_the_book()
    {
        SceneObject window = RoomStatic.FindSceneObject("FencingBook")!.FindChild("Window")!;
        window.SetActive(true);
        // The menu's pause and its end come while the book is open. Ending the pause must not free
        // the player from the book, so A still leads to no state.
        LuaHelper.PauseGame(true);
        LuaHelper.PauseGame(false);
        Assert.Equal("", Hold(Key.A, seconds: 0.5f));
        window.SetActive(false);
        Assert.Equal("Run Idle", Hold(Key.A, seconds: 0.5f, rest: 0.2f));
    }

    [Fact]
    public void A_skill_needs_a_rest_and_who_runs_can_go_on()
    {
        Assert.Equal($"{KnownSkills.On(0, player).stateName} Idle", Hold(Key.K, seconds: 0.1f, rest: 1.2f));
        // Pressed again 1.2 s after the first release, the skill is still resting, so no state
        // follows. Running, tried next, must work in spite of that.
        Assert.Equal("", Hold(Key.K, seconds: 0.1f, rest: 0.2f));
        float from = player.Transform.Position.x;
        Assert.Equal("Run Idle", Hold(Key.A, seconds: 1f, rest: 0.2f));
        Assert.InRange(from - player.Transform.Position.x, 4f, 5.2f);
    }

    [Fact]
    public void Who_runs_when_everybody_is_stopped_stands_still()
    {
        World.Input.Press(Key.A);
        World.Run(seconds: 0.3f);
        Assert.Equal("Run", player.GetCurrentStateName());
        // A is still held, so the lock itself must stop the run, not the release of the key.
        RoomStatic.LockAllCharactersAI();
        World.Run(seconds: 0.1f);
        Assert.Equal("Idle", player.GetCurrentStateName());
    }

    [Theory]
    [InlineData(4, -9, 16, -9)] // The pond
    [InlineData(-8, 2, -6, -13)] // Two columns that he doesn't fit between
    public void The_partner_comes_around_what_is_in_his_way(int fromX, int fromZ, int toX, int toZ)
    {
        player.moveAgent!.Teleport(new LVector3(toX, 0, toZ));
        partner.moveAgent!.Teleport(new LVector3(fromX, 0, fromZ));
        // The straight way is blocked, so he must walk around to come within 2.2. By the pond he
        // starts 12 away.
        World.Run(seconds: 7f);
        Assert.InRange((partner.transform3D.position - player.transform3D.position).magnitude.ToFloat(), 0f, 2.2f);
    }

    [Fact]
    public void The_rocks_around_the_arena_hold_whoever_runs()
    {
        partner.LockCharacterAI(true);
        // A run covers at least 4 units a second, as the test of running shows, so 6 s would be 24
        // or more. The partner is locked so that he doesn't get in the way.
        Hold(Key.S, seconds: 6f);
        Assert.InRange(player.Transform.Position.z, -19f, -14f);
    }

    [Theory]
    [InlineData(UIJoystick.Mode.Fixed, 0.02f)]
    [InlineData(UIJoystick.Mode.Fixed, 0.3f)]
    [InlineData(UIJoystick.Mode.Pinned, 0.02f)]
    [InlineData(UIJoystick.Mode.Follow, 0.02f)]
    public void A_click_on_the_skills_very_centre_casts_it(UIJoystick.Mode mode, float frame)
    {
        UIJoystickSkill skill = PlayerController.Instance!.curSkillJoystick!;
        skill.SetMode(mode);
        // A click on the very centre gives the stick no direction, and the skill must be cast
        // nevertheless.
        World.Click(World.Ui.FindUiCamera(Layers.UI)!.Camera!, skill.joystick!.Position, frame);
        World.Run(seconds: 0.1f);
        Assert.Equal(KnownSkills.On(0, player).stateName, player.GetCurrentStateName());
    }

    [Fact]
    public void Whoever_falls_gets_up_again()
    {
        World.Input.Press(Key.K); // Who aims plays.
        World.Run(seconds: 5f);
        Assert.True(player.curHP < 400);
        // Leaves exactly 1 health: at 350, for example, the change is -349. The partner's next
        // blow then fells the player, as K is still held.
        player.ChangeHP(1 - player.curHP, null, 0, null, false, 0);
        World.Run(seconds: 4f);
        Assert.True(player.isDead);
        World.Run(seconds: 4f);
        // He had 1 health before he fell, so more than 300 shows that getting up also restores it.
        Assert.True(player is { isDead: false, curHP: > 300 });
    }
}
