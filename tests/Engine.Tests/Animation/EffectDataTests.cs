/*
 * Reads templates from JSON text and checks that their components get the right values and work in
 * copies. The constructor registers the component types, because the text refers to them by name
 * and is read after that. Each test then copies its template, steps the world and looks at the
 * copy.
 */
using Engine;

public class EffectDataTests : WorldTest
{
    public EffectDataTests()
    {
        World.Types.Add(typeof(World).Assembly);
        World.Types.Add(typeof(Dancer));
    }

    [Fact]
    public void An_effect_is_written_in_few_words()
    {
        SceneObject template = Template.Read(
            World,
            """
            {
              "name": "Sparks",
              "components": {
                "ParticleSystem": {
                  "isLooping": false, "rate": 0, "bursts": [ { "count": [8, 12] } ],
                  "startSpeed": [2, 4], "startColor": ["#FFF0A0", "#FF8020"], "stretch": 0.05, "gravity": 0.5, "glows": true,
                  "startSize": { "curve": { "keys": [ { "value": 1 }, { "time": 1, "value": 3 } ] } },
                  "colorOverLifetime": [ [0, "#FFFFFF"], [1, "#FFFFFF00"] ]
                }
              }
            }
            """
        );
        ParticleSystem sparks = template.Copy().GetComponent<ParticleSystem>()!;
        Assert.Equal(new ValueCurve(2f, 4f), sparks.StartSpeed);
        Assert.Equal((ValueCurve)0f, sparks.Rate);
        // The first key gives no time and counts as time 0, so the size runs from 1 to 3 and is 2
        // at the middle.
        Assert.Equal(2f, sparks.StartSize.Evaluate(0.5f, 0f));
        Assert.Equal(0.5f, ColorKey.Evaluate(sparks.ColorOverLifetime, 0.5f).a);
        World.Step();
        // With a rate of 0, the particles can only come from the burst of 8 to 12.
        Assert.InRange(sparks.ParticleCount, 8, 12);
    }

    [Fact]
    public void Clips_and_controllers_come_by_name()
    {
        // The clip goes in first because the controller looks it up while it is built, and the
        // template names both.
        World.Assets.Add("walk", Dancer.Clip("walk", 1f, 0f, 10f, WrapMode.Loop));
        World.Assets.Add<DataAsset>(
            "Walker",
            new AnimatorController
            {
                States = [new() { Name = "Walk", Clip = World.Assets.Find<AnimationClip>("walk") }],
            }
        );
        SceneObject template = Template.Read(
            World,
            """
            {
              "name": "Figure",
              "components": {
                "Dancer": {},
                "ClipPlayer": { "states": [ { "name": "go", "clip": "walk", "speed": 2 } ] },
                "Animator": { "controller": "Walker", "enabled": false }
              },
              "children": [ { "name": "Hips" } ]
            }
            """
        );
        SceneObject figure = template.Copy();
        World.Step(0.1f);
        // At speed 2, a step of 0.1 s plays 0.2 s of the clip: x = 2.
        Assert.Equal(2f, figure.GetComponent<Dancer>()!.X);
        // The copy has states of its own, so playing it leaves the template's time at 0.
        Assert.Equal(0f, template.GetComponent<ClipPlayer>()!["go"]!.Time);

        figure.GetComponent<ClipPlayer>()!.Enabled = false;
        figure.GetComponent<Animator>()!.Enabled = true;
        World.Step(0.1f);
        // The Animator starts only now and plays the same clip from its beginning at normal speed,
        // so x is 1 and not more than 2.
        Assert.Equal(1f, figure.GetComponent<Dancer>()!.X);
    }
}
