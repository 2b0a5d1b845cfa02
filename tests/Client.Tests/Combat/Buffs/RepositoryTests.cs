/*
 * Checks how a repository is built from sets of effect templates, how it draws random effects for
 * a stage, and how a filter thins out a list of characters by their running effects. Build makes a
 * new owner for every repository, and its flag chooses the sets bit by bit: 0 takes none and 3
 * takes both.
 */
using Engine;
using StatusEffectNameSpace;

public class RepositoryTests : BuffTest
{
    private StatusEffectRepository Build(int flag) =>
        StatusEffects.Instance.BuildRepository(new SceneObject("Owner"), flag);

    [Fact]
    public void A_character_gets_its_own_instances_of_some_sets()
    {
        StatusEffectEx burn = AddEffect("Burn");
        StatusEffectEx ice = AddEffect("Ice");
        StatusEffects.Instance.commonEffectPrefabs = [burn.SceneObject];
        StatusEffects.Instance.playerEffectPrefabs = [ice.SceneObject, burn.SceneObject];

        StatusEffectRepository common = Build((int)StatusEffectRepositoryFlag.Common);
        Assert.NotNull(common.GetStatusEffect("Burn"));
        // The repository holds a clone, so changes to a character's effect don't reach the
        // template.
        Assert.NotSame(burn, common.GetStatusEffect("Burn"));
        Assert.Null(common.GetStatusEffect("Ice"));
        Assert.Null(Build(0).GetStatusEffect("Burn"));
        Assert.Empty(Logged);

        // Burn is in both sets, so the second copy is reported, while Ice is still added.
        Assert.NotNull(Build(3).GetStatusEffect("Ice"));
        Assert.Equal("Duplicated status effect: Burn in Burn(Clone)", Assert.Single(Logged).Text);
    }

    /// <summary>
    /// With one effect on offer a second pick would repeat it, so 3 needed gives 1. Three on offer
    /// can fill 6 places by taking turns. A need of 0 still gives one.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 0)]
    [InlineData(1, 3, 1)]
    [InlineData(3, 6, 6)]
    [InlineData(2, 0, 1)]
    public void A_stage_offers_none_twice_in_a_row(int offered, int needed, int got)
    {
        for (int i = 0; i < 4; i++)
            AddEffect($"{i}").isStageRandomEffect = i < offered;
        List<StatusEffectEx> picked = Build(1).GetRandomEffects(needed);
        Assert.Equal(got, picked.Count);
        Assert.All(picked, effect => Assert.True(effect.isStageRandomEffect));
        // Pairs each pick with the next one; repeats further apart are allowed.
        Assert.DoesNotContain(picked.Zip(picked.Skip(1)), pair => pair.First == pair.Second);
    }

    [Theory]
    [InlineData(StatusFilter.FilterMode.Any, "Both One")]
    [InlineData(StatusFilter.FilterMode.All, "Both")]
    public void A_filter_leaves_those_with_certain_effects(StatusFilter.FilterMode mode, string left)
    {
        AddEffect("A");
        AddEffect("B");
        FightableCharacter[] fighters = [MakeFighter("None"), MakeFighter("Both"), MakeFighter("One")];
        Add(fighters[1], "A");
        Add(fighters[1], "B");
        Add(fighters[2], "B");
        // The statue has no effects, so both modes must drop it.
        List<FightableCharacter> list = [.. fighters, new SceneObject("Statue").AddComponent<FightableCharacter>()];
        new StatusFilter().DoFilter(fighters[0], list);
        // A filter that names no effects leaves the list as it is.
        Assert.Equal(4, list.Count);
        new StatusFilter { buffs = ["A", "B"], filterMode = mode }.DoFilter(fighters[0], list);
        Assert.Equal(left, string.Join(' ', list.Select(fighter => fighter.SceneObject.Name)));
    }
}
