/*
 * Builds the two global settings components from JSON and checks both the values read and the
 * answers the settings compute from them. Each test passes a fragment of data to Make, which wraps
 * it in a one-component template, reads it against the test's World and returns the component of a
 * fresh copy. The constructor must have registered the component types and shaders by then, since
 * the data refers to both by name. Sounds are caught in a list instead of being played.
 */
using Engine;
using Lockstep.Math;

public sealed class OptionTests : WorldTest
{
    /// <summary>
    /// Receives the path of each sound in playing order, through the SoundPlayer set in the
    /// constructor.
    /// </summary>
    private readonly List<string> sounds = [];

    public OptionTests()
    {
        World.Types.Add(typeof(LFloat).Assembly);
        World.Types.Add(typeof(GameGlobalSettings).Assembly);
        // Stands ready under the name that the dissolve options fall back on when the data gives
        // no shader, as the weapon test checks at its end.
        World.Assets.Add("Custom/DissolveEffect", new Shader("Custom/DissolveEffect"));
        World.Assets.Add("Own", new Shader("Own"));
        World.Ui.SoundPlayer = (path, _, _) => sounds.Add(path);
    }

    /// <summary>
    /// The component's key in the JSON is the type name of T, so T must come from an assembly
    /// registered in World.Types.
    /// </summary>
    private T Make<T>(string data)
        where T : Component =>
        Template.Read(World, $$"""{ "components": { "{{typeof(T).Name}}": {{data}} } }""").Copy().GetComponent<T>()!;

    [Fact]
    public void Data_changes_what_it_names_and_leaves_the_rest()
    {
        GameGlobalSettings settings = Make<GameGlobalSettings>(
            """
            {
              "rewardOptions": { "dropArgs": { "gravity": -12.5 }, "preloadInfos": [{ "prefabName": "Meat" }] },
              "characterOptions": { "weightFlinchFactor": { "max": 2 }, "moveStates": ["Run"], "deathDissolveArgs": { "dissolveShader": "Own" } },
              "attackLockingOptions": { "defaultLockInfo": { "lockInAngle": 45, "lockingPreference": "Distance" } },
              "shaderControllerOptions": { "fogMode": "Exponential", "FogColor": "#FF0000" }
            }
            """
        );
        // Creating the component is enough to make it the global instance.
        Assert.Equal(settings, GameGlobalSettings.Instance);

        GameGlobalSettings.DropArgs drop = settings.rewardOptions.dropArgs;
        // Raw values count ten-thousandths: -12.5 becomes -125000. The other three aren't in the
        // data and keep their defaults of 0.5, 0.7 and 0.1.
        Assert.Equal(
            [-125000, 5000, 7000, 1000],
            [drop.gravity._val, drop.bornHeight._val, drop.hAttenuation._val, drop.stopSpeedV._val]
        );
        // Defaults hold inside list items too: the item names a prefab but no count, and gets 5.
        Assert.Equal(
            ("Meat", 5),
            (settings.rewardOptions.preloadInfos[0].prefabName, settings.rewardOptions.preloadInfos[0].preloadCount)
        );
        Assert.Equal(["Run"], settings.characterOptions.moveStates);
        Assert.Equal("Own", settings.characterOptions.deathDissolveArgs.dissolveShader!.Name);
        Assert.Equal(
            (45, 30),
            (settings.attackLockingOptions.defaultLockInfo.lockInAngle, settings.attackLockingOptions.keepLockingAngle)
        );
        Assert.Equal(
            (Color.Red, 300f),
            (settings.shaderControllerOptions.FogColor, settings.shaderControllerOptions.fogFar)
        );
        // The data sets just "max" to 2, raw 20000. The lighter weights keep 0, 0.8 and 1, in the
        // order of the enum's values.
        Assert.Equal(
            [0, 8000, 10000, 20000],
            Enum.GetValues<CharacterWeight>().Select(weight => settings.GetWeightFlinchFactor(weight)._val)
        );
        Assert.Equal(12000, settings.GetWeightFloatFactor(CharacterWeight.Max)._val);
    }

    [Fact]
    public void Each_weapon_has_its_hits()
    {
        // The prefab's effects are sorted by kind of hit: FXs serve the normal hit, blockFXs the
        // parry, and critAudioClip the critical hit alone, so the normal hit has no audio.
        World.Assets.Add(
            "Sparks",
            Template.Read(
                World,
                """
                { "components": {
                  "HitOnFX": { "FXs": [{ "stateFXName": "FxHit" }], "blockFXs": [{ "stateFXName": "FxDust" }] },
                  "HitOnAudio": { "critAudioClip": { "audioClip": { "eventName": "Smash" } } } } }
                """
            )
        );
        // Spear and star level 3 are listed twice, and the second entry is empty. The assertions
        // below find the values of the first.
        GameGlobalSettings settings = Make<GameGlobalSettings>(
            """
            { "weaponHitOptions": { "hitOptions": [
                { "weaponType": "Spear", "option": { "hitOnEffectProvider": "Sparks" } },
                { "weaponType": "Spear" }, { "weaponType": "Claw" }] },
              "equipFlowLightings": [{ "starLevel": 3, "flowLightingArgs": { "speed": 2 } }, { "starLevel": 3 }] }
            """
        );
        HitOnInfo hit = settings.GetHitOnInfo(WeaponType.Spear)!;
        Assert.Equal(("FxHit", "FxDust"), (hit.normal.FXs[0].stateFXName, hit.parry.FXs[0].stateFXName));
        Assert.Equal(("Smash", null), (hit.crit.audio!.audioClip!.eventName, hit.normal.audio));
        // A listed weapon without effects gives an info that isn't valid, whereas an unlisted one,
        // such as Glove, gives null.
        Assert.False(settings.GetHitOnInfoOnParried(WeaponType.Spear)!.isValid);
        Assert.False(settings.GetHitOnInfo(WeaponType.Claw)!.isValid);
        Assert.Null(settings.GetHitOnInfo(WeaponType.Glove));
        Assert.Equal((2f, null), (settings.GetEquipFlowLighting(3)!.speed, settings.GetEquipFlowLighting(4)));
        Assert.Equal("Custom/DissolveEffect", settings.characterOptions.deathDissolveArgs.dissolveShader!.Name);
    }

    [Fact]
    public void An_impossible_dialogue_draws_no_random_number()
    {
        var settings = new SceneObject("Options").AddComponent<GameGlobalSettings>();
        // Drawing a number changes the seed and so shifts all later draws. Probability 0 must
        // therefore be answered without a draw, while probability 1 still makes one.
        ulong seed = SimulationRandom.Seed;
        settings.characterOptions.stateDialogueTextTriggerProbability = 0f;
        Assert.False(settings.CanTriggerStateTextDialogue("Idle"));
        Assert.Equal(seed, SimulationRandom.Seed);
        settings.characterOptions.stateDialogueTextTriggerProbability = 1f;
        Assert.True(settings.CanTriggerStateTextDialogue("Idle"));
        Assert.NotEqual(seed, SimulationRandom.Seed);
    }

    /// <summary>
    /// A tab outranks a button and a toggle, and a toggle outranks a button unless ButtonSound is
    /// present. WidgetSound or UIPlaySoundEx silences the click, even on a tab.
    /// </summary>
    [Theory]
    [InlineData("Toggle Button", "event:/toggle")]
    [InlineData("Toggle Button ButtonSound", "event:/button")]
    [InlineData("Toggle Button ButtonSound Tab", "event:/tab")]
    [InlineData("Button", "event:/button")]
    [InlineData("Button Tab WidgetSound", null)]
    [InlineData("Button Tab UIPlaySoundEx", null)]
    [InlineData("Widget", null)]
    public void A_click_sounds_like_what_is_clicked(string components, string? expected)
    {
        UIGlobalSettings settings = Make<UIGlobalSettings>(
            """
            { "soundOptions": { "clickTab": { "eventName": "tab" }, "clickButton": { "eventName": "button" }, "clickToggle": { "eventName": "toggle" } } }
            """
        );
        var item = new SceneObject("Item");
        foreach (string component in components.Split(' '))
            item.AddComponent(World.Types.Find(component)!);
        settings.PlayClickSound(item);
        // No expected path means that nothing at all was played, hence the empty list.
        Assert.Equal(expected == null ? [] : [expected], sounds);
    }

    [Fact]
    public void The_first_look_of_a_team_counts()
    {
        // The list becomes a dictionary keyed by faction. PlayerB appears twice, and its first
        // entry, the one with the sprite, is kept.
        UIGlobalSettings settings = Make<UIGlobalSettings>(
            """
            { "uiOptions": {
                "teamModeBattleUISetting": [
                    { "teamFaction": "PlayerB", "uiSetting": { "hpTableSprite": "Blue" } }, { "teamFaction": "PlayerB" }, { "teamFaction": "Monster" }],
                "flowSettings": [{ "atlasName": "Ui", "speedX": 2 }] } }
            """
        );
        var looks = settings.uiOptions.teamModeBattleUISettings;
        Assert.Equal([FactionEnum.PlayerB, FactionEnum.Monster], looks.Keys);
        Assert.Equal("Blue", looks[FactionEnum.PlayerB].uiSetting.hpTableSprite);
        // Atlas names are matched with regard to case, so "ui" doesn't find "Ui".
        Assert.Equal((2f, null), (settings.GetUIFlowSetting("Ui")!.speedX, settings.GetUIFlowSetting("ui")));
    }
}
