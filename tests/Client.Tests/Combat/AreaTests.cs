using Engine;

/// <summary>
/// Whoever stands in the area of an attack is hit, not only the opponent who is aimed at. An area is a sphere, or what a
/// ring or the aim of a skill shows to players.
/// </summary>
public sealed class AreaTests : WorldTest
{
    /// <summary>The effect that shows players where a monster will hit.</summary>
    private const string Ring = "FxDanger";

    [Fact]
    public void All_attacks_on_an_area_hit_everybody_in_it()
    {
        ClientStart.Prepare(World);
        Demos.AddTo(World);
        World.Assets.AddPacks(World.Paths.Content);
        List<string> narrow = [];
        int count = 0;
        foreach (AssetFile file in World.Assets.Files.Where(static file => file.Kind == "template").ToArray())
        {
            var template = (SceneObject)World.Assets.Load(file)!;
            foreach (BaseState state in template.GetComponentsInChildren<BaseState>(includeInactive: true))
            {
                foreach (AttackInfo blow in BlowsOf(state).Where(blow => IsForArea(state, blow)))
                {
                    count++;
                    if (blow.attackLockedOpponentOnce)
                        narrow.Add($"{file.Name}: {state.name}");
                }
            }
        }
        Assert.True(count > 20);
        Assert.Empty(narrow.Distinct());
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
