using Engine;

/// <summary>Asks the states of all templates whether their blows and effects are where players expect them.</summary>
public sealed class AreaTests : WorldTest
{
    /// <summary>The effect that shows players where a monster will hit.</summary>
    private const string Ring = "FxDanger";

    /// <summary>
    /// Whoever stands in the area of an attack is hit, not only the opponent who is aimed at. An area is a sphere, or
    /// what a ring or the aim of a skill shows to players.
    /// </summary>
    [Fact]
    public void All_attacks_on_an_area_hit_everybody_in_it()
    {
        List<string> narrow = [];
        int count = 0;
        foreach ((string template, BaseState state) in LoadStates())
        {
            foreach (AttackInfo blow in BlowsOf(state).Where(blow => IsForArea(state, blow)))
            {
                count++;
                if (blow.attackLockedOpponentOnce)
                    narrow.Add($"{template}: {state.name}");
            }
        }
        Assert.True(count > 20);
        Assert.Empty(narrow.Distinct());
    }

    /// <summary>Otherwise they would appear to the north of a figure, wherever it looks.</summary>
    [Fact]
    public void All_effects_beside_a_figure_turn_with_it()
    {
        var beside = LoadStates()
            .SelectMany(static found => EffectsOf(found.State), static (found, fx) => (found, fx))
            .Where(static item => item.fx.translate is not { x: 0f, z: 0f })
            .ToArray();
        Assert.True(beside.Length > 20);
        Assert.Empty(
            beside
                .Where(static item => !item.fx.bindRotation)
                .Select(static item => $"{item.found.Template}: {item.found.State.name}, {item.fx.stateFXName}")
        );
    }

    private IEnumerable<(string Template, BaseState State)> LoadStates()
    {
        ClientStart.Prepare(World);
        Demos.AddTo(World);
        World.Assets.AddPacks(World.Paths.Content);
        return World
            .Assets.Files.Where(static file => file.Kind == "template")
            .ToArray()
            .SelectMany(file =>
                ((SceneObject)World.Assets.Load(file)!)
                    .GetComponentsInChildren<BaseState>(includeInactive: true)
                    .Select(state => (file.Name, state))
            );
    }

    private static IEnumerable<BaseFX> EffectsOf(BaseState state)
    {
        IEnumerable<BaseFX> effects = state is AnimationBasedState moving ? moving.stateFXs : [];
        return state is AttackStateAI { enableSign: true } announced
            ? effects.Append(announced.signInfo.baseFX)
            : effects;
    }

    private static IEnumerable<AttackInfo> BlowsOf(BaseState state) =>
        state switch
        {
            AttackStateDragon dragon => [.. dragon.attackInfos, dragon.dragonBaseAttack],
            AttackStateEx attack => attack.attackInfos.Concat(
                attack.stateLoopInfos.SelectMany(loop => loop.attackInfos)
            ),
            ProjectileState flight => flight.attackInfos,
            _ => [],
        };

    private static bool IsForArea(BaseState state, AttackInfo blow) =>
        blow.attackBoxType == AttackBoxType.Sphere
        || state is AttackStateEx attack
            && (attack.attackScopeType != AttackScopeType.None || attack.stateFXs.Any(fx => fx.stateFXName == Ring))
        || state is AttackStateAI { enableSign: true } announced && announced.signInfo.baseFX.stateFXName == Ring;
}
