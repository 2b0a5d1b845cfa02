/*
 * Checks what the rest of the game sees of a fighter: messages for panels, layers, the mark of its
 * side, its shadow, its glow when hit, its body colliders and the resources its attacks need. Most
 * tests register a JSON template, copy it through MakeFighter and then read the resulting objects.
 * Two work differently: the glow is tested on bodies from a SpawnPool, and the preload methods are
 * called on the template itself.
 */
using Engine;

/// <summary>
/// The events, layers, markers and body parts through which panels, effects and the engine's physics use a character.
/// </summary>
public class CharacterPictureTests : FsmTest
{
    public CharacterPictureTests() => ClientStart.Prepare(World);

    /// <summary>
    /// Both arguments are raw JSON, data for the inside of the FightableCharacter component and
    /// children for the array, and either may stay empty. The fighter is on the layer Wall, so that
    /// a child declared on UI can show whether its layer was changed.
    /// </summary>
    private FightableCharacter MakeFighter(string data = "", string children = "") =>
        AddTemplate(
                "Fighter",
                $$"""{ "layer": "Wall", "components": { "FightableCharacter": { {{data}} } }, "children": [{{children}}] }"""
            )
            .Copy()
            .GetComponent<FightableCharacter>()!;

    [Fact]
    public void Panels_hear_of_its_beginning_and_end()
    {
        // One listener serves both add events. The name of the pivot it receives tells them apart
        // in the record.
        Callback<FightableCharacter, Transform> begin = (_, pivot) => Calls.Add(pivot.SceneObject.Name);
        Callback<FightableCharacter> end = _ => Calls.Add("end");
        Messenger.AddListener(MessengerEvents.ON_ADD_FLOATING_TEXT, begin);
        Messenger.AddListener(MessengerEvents.ON_ADD_FLOATING_CHAR_INFO, begin);
        Messenger.AddListener(MessengerEvents.ON_REMOVE_FLOATING_TEXT, end);
        FightableCharacter fighter = MakeFighter(""" "isFloatingCharInfoEnabled": true """, """{ "layer": "UI" }""");
        World.Step();
        fighter.SceneObject.Destroy();
        World.Step();
        // Messenger is reached through its class and not through this World, so the listeners are
        // taken off here. That happens before the assertion, so they are removed even when the
        // comparison fails.
        Messenger.RemoveListener(MessengerEvents.ON_ADD_FLOATING_TEXT, begin);
        Messenger.RemoveListener(MessengerEvents.ON_ADD_FLOATING_CHAR_INFO, begin);
        Messenger.RemoveListener(MessengerEvents.ON_REMOVE_FLOATING_TEXT, end);
        // Two announcements are followed by one single removal, and only after the fighter was
        // destroyed.
        Assert.Equal("FloatingTextPivot, FloatingCharInfoPivot, end", TakeCalls());
    }

    [Fact]
    public void Everything_below_it_is_on_its_layer()
    {
        // The child asks for UI in its own data, so finding Wall on it proves that the layer of
        // the parent was handed down.
        FightableCharacter fighter = MakeFighter(children: """{ "name": "Hand", "layer": "UI" }""");
        World.Step();
        Assert.Equal(GameLayer.ID.Wall, fighter.Transform.Find("Hand")!.SceneObject.Layer);
    }

    [Fact]
    public void One_mark_shows_its_side()
    {
        // The settings and the RedRing template are in place before the mark is created, because
        // the effect is looked up by the name given here.
        var settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        settings.characterOptions.factionEffects = new() { enableFactionEffect = true, oppoFactionEffect = "RedRing" };
        AddTemplate("RedRing", """{ "rotation": [90, 0, 0], "components": { "MeshRenderer": {} } }""");
        FightableCharacter fighter = MakeFighter();
        // The scale is set before the creation and is expected on the mark as it is.
        fighter.fxScale = new(2f, 1f, 2f);
        fighter.CreateFactionEffect();
        SceneObject mark = fighter.factionEffect!;
        // A repeated call must keep the existing mark, otherwise a second ring would lie under the
        // fighter.
        fighter.CreateFactionEffect();
        Assert.Same(mark, fighter.factionEffect);
        // The mark lies 0.01 above the feet, takes its scale from fxScale and keeps the 90 degrees
        // about x of its own template. The angle is rounded because it comes back from a
        // quaternion.
        Assert.Equal(
            (new Vector3(0f, 0.01f, 0f), new Vector3(2f, 1f, 2f), 90f),
            (
                mark.Transform.LocalPosition,
                mark.Transform.LocalScale,
                MathF.Round(mark.Transform.Rotation.EulerAngles.x)
            )
        );

        fighter.EnableRender(false);
        // Asking for the mark does not overrule EnableRender(false): while the fighter is hidden,
        // the renderer of its mark stays off.
        fighter.ShowFactionMark(true); // A film is over.
        Assert.False(mark.GetComponent<MeshRenderer>()!.Enabled);
    }

    [Fact]
    public void Its_spot_on_the_ground_stays_hidden_until_it_is_available_again()
    {
        AddTemplate("Spot", """{ "components": { "Shadow": {} } }""");
        // With the planar shadow switched off the fighter uses the prefab named here, which is the
        // object that the test watches.
        FightableCharacter fighter = MakeFighter(""" "enablePlanarShadow": false, "shadowPrefab": "Spot" """);
        SceneObject spot = fighter.shadow!.SceneObject;
        fighter.SetShadowAvailable(false);
        // Showing the fighter again does not bring the spot back as long as the shadow is marked
        // as not available.
        fighter.EnableRender(true);
        Assert.False(spot.ActiveSelf);
        fighter.SetShadowAvailable(true);
        fighter.EnableRender(true);
        Assert.True(spot.ActiveSelf);
    }

    [Fact]
    public void A_hit_lights_up_what_it_wears_then_after_tall_grass_and_in_each_life()
    {
        SceneObject template = AddTemplate(
            "Fighter",
            """{ "components": { "FightableCharacter": {}, "MeshRenderer": {} } }"""
        );
        // The shader's own glow is black, so reading black later means that the light of the hit
        // has gone out.
        Shader skin = ShaderReader.Read("Skin", "kind surface\ncolor _GlowColor 0 0 0 1\n---\n");
        template.GetComponent<MeshRenderer>()!.SharedMaterials = [new(skin)];
        new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        SpawnPool pool = new SceneObject("Pool").AddComponent<SpawnPool>();
        // The second round takes a body from the pool after the first was returned, so a glow or a
        // material left over from the first life would make it fail.
        for (int life = 0; life < 2; life++)
        {
            FightableCharacter fighter = pool.Spawn(template, default, Quaternion.Identity)!
                .GetComponent<FightableCharacter>()!;
            MeshRenderer body = fighter.GetComponent<MeshRenderer>()!;
            fighter.ShowDamageColor();
            Assert.Equal(Color.White, Glow());
            // The cloak is built and released while the glow is still on. The glow must fade all
            // the same, and a further hit must light up the materials that the renderer has by
            // then.
            CloakOperator grass = fighter.rendererHolder.BuildOperator<CloakOperator>(1, [null, 0.5f])!;
            grass.Release();
            Assert.NotEmpty(body.Materials); // The mark of its side uses them as well.
            // 0.3 seconds are enough for the glow to end by itself.
            World.Run(seconds: 0.3f);
            Assert.Equal(Color.Black, Glow());
            fighter.ShowDamageColor();
            Assert.Equal(Color.White, Glow());
            pool.Despawn(fighter.SceneObject);

            // Slot 0 is read anew at each call, since a material kept from before could be one
            // that the renderer no longer uses.
            Color Glow() => body.SharedMaterials[0]!.GetColor("_GlowColor");
        }
    }

    [Fact]
    public void Parts_of_its_body_keep_their_numbers_and_switch_by_name()
    {
        AddTemplate(
            "Part",
            """{ "components": { "BoxCollider": {}, "CharacterColliderComponent": { "colliderType": "Box" } } }"""
        );
        // The entry in the middle names no collider prefab and yields no part, yet it uses up its
        // number. The head is therefore 0 and the tail 2, not 1.
        FightableCharacter fighter = MakeFighter(
            """
            "characterColliders": [
              { "collider": "Part", "colliderName": "head", "size": [1, 2, 3] }, { "colliderName": "none" },
              { "collider": "Part", "colliderName": "tail" }
            ]
            """
        );
        fighter.CreateCharacterCollider();
        fighter.EnableCharacterColliders(["tail"], enabled: false);
        // The tail was switched off by name just before, so without inactive objects the search
        // would miss it.
        CharacterColliderComponent[] parts = fighter.SceneObject.GetComponentsInChildren<CharacterColliderComponent>(
            includeInactive: true
        );
        Assert.Equal(
            [("head", 0, true), ("tail", 2, false)],
            parts.Select(part => (part.ColliderName, part.ColliderIndex, part.SceneObject.ActiveSelf))
        );
        Assert.Equal(new(1f, 2f, 3f), ((BoxCollider)parts[0].collider!).Size);
    }

    [Fact]
    public void A_template_tells_what_its_attacks_need()
    {
        AddTemplate("Arrow", """{ "components": { "Projectile": {} } }""");
        AddTemplate("Sparks", """{ "components": { "HitOnFX": { "FXs": [{ "stateFXName": "FxSpark" }] } } }""");
        // FxBreath stands in a state directly, while FxSpark is only reached through the HitOnFX
        // component of the Sparks prefab that the attack names. The puppet and the arrow come from
        // the same attack.
        Character template = AddTemplate(
                "Archer",
                FigureText(
                    """
                    "CharacterBaseState Idle": { "name": "Idle", "stateFXs": [{ "stateFXName": "FxBreath" }] },
                    "AttackStateEx Shoot": {
                      "name": "Shoot", "projectiles": [{ "projectile": "Arrow" }], "puppets": [{ "puppetID": 7 }],
                      "attackInfos": [{ "hitOnEffectProvider": "Sparks" }]
                    }
                    """,
                    components: """ "FightableCharacter": {}, """
                )
            )
            .GetComponent<Character>()!;
        // The pool and the limit exist before the preload. With one projectile type and a limit of
        // 3 the pool ends up with three children.
        var pool = new SceneObject("ProjectilePool").AddComponent<SpawnPool>();
        new SceneObject("Settings")
            .AddComponent<GameGlobalSettings>()
            .resourceOptions.maxAmountToPreloadPerProjectileType = 3;
        HashSet<string> effects = [];
        HashSet<int> puppets = [];

        template.CollectPreloadFXInfos(effects);
        template.CollectPreloadPuppetInfos(puppets);
        template.PreloadProjectileInfos();

        Assert.Equal(["FxBreath", "FxSpark"], effects);
        Assert.Equal([7], puppets);
        Assert.Equal(3, pool.Transform.ChildCount);
    }
}
