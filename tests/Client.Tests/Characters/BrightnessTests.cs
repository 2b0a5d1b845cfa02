/*
 * Loads real character prefabs, darkens one spawned figure to 0.5 and checks which materials
 * change. It then returns the figure to its pool and spawns again, because a reused figure must
 * not bring the old brightness into its next life. Materials are read from the renderers, not only
 * from the character's own list.
 */
using Engine;

/// <summary>The game's own figures, which scripts make brighter and darker.</summary>
public class BrightnessTests : WorldTest
{
    [Theory]
    [InlineData("Fighters/Knight")]
    [InlineData("Fighters/Knight", true)]
    [InlineData("Monsters/Shroom")]
    [InlineData("Monsters/Wisp")]
    [InlineData("Monsters/Golem")]
    public void It_lasts_for_one_life(string name, bool isInGrass = false)
    {
        World.Open("Glade");
        SceneObject? template = null;
        KvPackSystem.ResourceManager.Instance.LoadCharacter(name, (SceneObject? loaded) => template = loaded);
        // Loading answers through a callback, so the test must wait before it can spawn from the
        // template.
        WaitUntil(() => template != null);
        SpawnPool pool = new SceneObject("Pool").AddComponent<SpawnPool>();
        FightableCharacter fighter = Spawn();
        // Who is in tall grass has other materials until he leaves it.
        CloakOperator? grass = isInGrass ? fighter.rendererHolder.BuildOperator<CloakOperator>(1, []) : null;
        CharacterHelper.SetCharacterBrightness(fighter.SceneObject, 0.5f);
        // The brightness was set while the cloak's materials were on. Once they are released, the
        // materials that come back must carry the 0.5 too.
        grass?.Release();
        Material[] body = MaterialsOf(fighter);
        Assert.Contains(body, static material => material.GetFloat("_Brightness") == 0.5f);
        Assert.All(fighter.materials, static material => Assert.True(material.HasProperty("_Brightness")));
        // Eyes and other lights have a brightness of their own.
        Assert.DoesNotContain(
            body,
            static material => material.Shader.Name == "Glow" && material.GetFloat("_Brightness") < 1f
        );

        pool.Despawn(fighter.SceneObject);
        Assert.DoesNotContain(MaterialsOf(Spawn()), static material => material.GetFloat("_Brightness") == 0.5f);

        FightableCharacter Spawn() =>
            pool.Spawn(template, default, Quaternion.Identity)!.GetComponentInChildren<FightableCharacter>()!;
    }

    /// <summary>
    /// Inactive renderers count as well, and OfType drops empty material slots.
    /// </summary>
    private static Material[] MaterialsOf(FightableCharacter fighter) =>
        [
            .. fighter
                .SceneObject.GetComponentsInChildren<Renderer>(includeInactive: true)
                .SelectMany(static renderer => renderer.SharedMaterials)
                .OfType<Material>(),
        ];
}
