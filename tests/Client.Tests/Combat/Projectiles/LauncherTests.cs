/*
 * Checks in which step status effects and attacks launch projectiles, where these appear, and what
 * happens when a launch isn't possible. The effect tests describe an effect with AddLauncher, put
 * it on a character and let Watch step the battle while it notes the steps that add to Flying. A
 * step is a twentieth of a second, so 0.5 in the settings means step 10. AddLauncher has to come
 * before Add, because an effect reaches only characters that are made afterwards.
 */
using Engine;
using Lockstep.Math;

/// <summary>The projectiles that attacks and status effects launch, and when.</summary>
public class LauncherTests : ProjectileTest
{
    /// <summary>
    /// Either argument may be empty; the comma before it then stays in the text, so the template
    /// reader has to accept trailing commas.
    /// </summary>
    private void AddLauncher(string values, string projectile = "")
    {
        World.Assets.Add("Arrow", Shell(""" "duration": 1000 """));
        AddEffect(
            "Volley",
            $$""", "GenerateProjectailLogic": { "projectiles": [{ "projectile": "Arrow", {{projectile}} }], {{values}} } """,
            "\".:GenerateProjectailLogic\""
        );
    }

    /// <summary>The steps in which something was launched.</summary>
    private string Watch(int steps)
    {
        List<int> found = [];
        // The count is only followed upwards, so a projectile that ended meanwhile would hide a
        // later launch. The duration of 1000 keeps the arrows flying for longer than a test
        // watches.
        int before = Flying.Count;
        for (int i = 1; i <= steps; i++)
        {
            Step();
            for (; before < Flying.Count; before++)
                found.Add(i);
        }
        return string.Join(' ', found);
    }

    /// <summary>
    /// The start at 0.5 is step 10 and the interval of 1 adds 20 steps: 10, 30, 50. By maxLoopTimes
    /// the third launch is the last, so nothing follows up to step 80.
    /// </summary>
    [Theory]
    [InlineData("", "10 30 50")]
    [InlineData("triggerRatio = 6500", "10 50")] // The second try fails and isn't repeated.
    public void An_effect_launches_by_its_own_time(string row, string steps)
    {
        AddLauncher(""" "loopStartTime": 0.5, "loopIntervalTime": 1 """, """ "loop": true, "maxLoopTimes": 3 """);
        Player archer = Add(Self);
        Begin();
        if (row != "")
        {
            Load(StatusEffectDataManager.Init, $"{{ {{ name = \"Volley\", level = 1, {row} }} }}");
            // The seed fixes which tries pass the ratio; an additional random draw before them
            // could change the expected steps.
            SimulationRandom.Seed = 1;
            Assert.True(archer.AddBuff("Volley", 1, BuffType.None, null, null, loosely: false));
        }
        else
        {
            Assert.True(archer.AddStatusEffect("Volley", null));
        }
        Assert.Equal(steps, Watch(80));
    }

    /// <summary>
    /// The strike in frame 3 plus a startFrame of 3 gives step 6. Though the entry loops up to 5
    /// times, one attack brings one launch.
    /// </summary>
    [Fact]
    public void Each_attack_launches_one_after_it_struck()
    {
        AddLauncher("", """ "startFrame": 3, "loop": true, "maxLoopTimes": 5 """);
        Player archer = Add(Self);
        Begin();
        archer.AddStatusEffect("Volley", null);
        archer.ChangeStateByName("Attack01"); // Strikes in frame 3.
        Assert.Equal("6", Watch(20));
        archer.ChangeStateByName("Idle");
        Step();
        archer.ChangeStateByName("Attack01");
        Assert.Equal("6", Watch(20));
    }

    [Fact]
    public void An_attack_launches_by_its_frames_from_the_hand()
    {
        Player archer = Add(Self);
        var attack = (AttackStateEx)archer.GetStateByName("Skill01")!;
        attack.projectiles =
        [
            new()
            {
                projectile = Shell(""" "duration": 1000 """),
                startFrame = 2,
                loop = true,
                maxLoopTimes = 3,
                loopIntervalFrame = 4,
                offset = LVector3.forward * 2,
                rotation = LVector3.up * 90,
            },
        ];
        var hand = new SceneObject("Hand");
        hand.Transform.Position = new(0f, 1f, 0f);
        archer.projectileLaunchPoint = hand.AddComponent<Lockstep.Collision.KvTransform>();
        Begin();
        archer.ChangeStateByName("Skill01");
        Assert.Equal("2 6 10", Watch(20));
        // The shell has no move mode, so it's still where it was launched: the hand at (0, 1, 0)
        // plus 2 forward.
        Assert.Equal(new LVector3(0, 1, 2), Flying[0].transform3D.position);
        Assert.Equal(90f, AngleOf(Flying[0].transform3D.forward), 0.5f);

        // Without its launch point the attack launches nothing and logs the reason. Five steps are
        // enough to pass startFrame 2.
        hand.Destroy();
        archer.ChangeStateByName("Skill01");
        Assert.Equal("", Watch(5));
        Assert.Contains(Logged, entry => entry.Text == "need Kvtransform name:Player1 projectileLaunchPoint");
    }

    [Fact]
    public void What_is_no_projectile_is_named_and_leaves_no_trace()
    {
        Player archer = Add(Self);
        Begin();
        SceneObject stone = Template.Read(World, """{ "components": { "ProjectileController": {} } }""", "Stone");
        var order = new ProjectileOrder(archer, null, Targeting.Nowhere, "");
        Assert.Null(ProjectileLauncher.Launch(stone, archer.transform3D, order));
        Assert.Contains(Logged, entry => entry.Text.EndsWith("projectile need Projectile Component"));
        Assert.Empty(Flying);
        Assert.DoesNotContain(World.FindAll<ProjectileController>(), left => left.SceneObject is { IsResting: false });
    }

    [Fact]
    public void Effects_of_all_that_may_come_of_a_projectile_are_found()
    {
        // No trigger leads to Burst, yet its effect must be found as well.
        SceneObject shell = Shell(
            """ "projectileFXs": [{ "stateFXName": "Smoke" }] """,
            more: """ "ProjectileState Burst": { "projectileFXs": [{ "stateFXName": "Blast" }] }, """
        );
        // A projectile that launches itself mustn't cause an endless loop.
        ProjectileState flight = shell.GetComponentInChildren<ProjectileState>(includeInactive: true)!;
        flight.batchProjectiles = [new() { projectile = shell }];
        HashSet<string> found = [];
        shell.GetComponent<Projectile>()!.CollectPreloadFXInfos(found);
        Assert.Equal(["Smoke", "Blast"], found);
    }
}
