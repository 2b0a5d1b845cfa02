using Engine;

// Preloads what a character's states need in a battle. Works on templates as well as on living characters.
public partial class Character
{
    /// <summary>Fills the pool with copies of the projectiles that the states launch.</summary>
    public virtual void PreloadProjectileInfos()
    {
        foreach (BaseState state in FindStates())
            PreloadProjectileInfo(state as AttackStateEx);
    }

    /// <param name="state">Null for a state that doesn't attack.</param>
    public virtual void PreloadProjectileInfo(AttackStateEx? state)
    {
        foreach (SceneObject? projectile in ProjectilesOf(state))
            PreloadProjectilePrefab(projectile);
    }

    public void PreloadProjectilePrefab(SceneObject? projectile)
    {
        if (!projectile.IsAlive())
            return;
        if (World.Current.Pools.Find(PoolKey.PROJECTILE) is { } pool)
            pool.Warm(
                projectile,
                GameGlobalSettings.Instance?.resourceOptions.maxAmountToPreloadPerProjectileType ?? 0
            );
        projectile.GetComponent<Projectile>()?.PreloadStateProjectilePrefab();
    }

    /// <summary>Adds the names of effects.</summary>
    public virtual void CollectPreloadFXInfos(HashSet<string> preloadFXInfos)
    {
        foreach (BaseState state in FindStates())
            PreloadStateFXs(preloadFXInfos, state as AnimationBasedState);
        CharacterUtils.PreloadHitOnFXs(preloadFXInfos, GetComponent<CharacterAttackController>()?.hitOnEffectProvider);
    }

    /// <param name="state">Null for a state without effects.</param>
    public virtual void PreloadStateFXs(HashSet<string> preloadFXInfos, AnimationBasedState? state)
    {
        CharacterUtils.PreloadBaseFXs(preloadFXInfos, state?.stateFXs);
        PreloadAttackStateFXs(preloadFXInfos, state as AttackStateEx);
        if (state is AttackStateAI { enableSign: true } announced)
            CharacterUtils.PreloadBaseFX(preloadFXInfos, announced.signInfo.baseFX);
    }

    /// <param name="state">Null for a state that doesn't attack.</param>
    public void PreloadAttackStateFXs(HashSet<string> preloadFXInfos, AttackStateEx? state)
    {
        foreach (SceneObject? projectile in ProjectilesOf(state))
            PreloadProjectileFXs(preloadFXInfos, projectile);
        foreach (AttackInfo attack in state?.attackInfos ?? [])
            CharacterUtils.PreloadHitOnFXs(preloadFXInfos, attack.hitOnEffectProvider);
    }

    public void PreloadProjectileFXs(HashSet<string> preloadFXInfos, SceneObject? projectile) =>
        projectile.OrNone()?.GetComponent<Projectile>()?.CollectPreloadFXInfos(preloadFXInfos);

    /// <summary>Adds the numbers of puppets.</summary>
    public virtual void CollectPreloadPuppetInfos(HashSet<int> puppetInfos)
    {
        foreach (BaseState state in FindStates())
            PreloadAttackStatePuppets(puppetInfos, state as AttackStateEx);
    }

    /// <param name="state">Null for a state that doesn't attack.</param>
    public void PreloadAttackStatePuppets(HashSet<int> puppetInfos, AttackStateEx? state)
    {
        foreach (PuppetInfo puppet in state?.puppets ?? [])
            puppetInfos.Add(puppet.puppetID);
    }

    private static IEnumerable<SceneObject?> ProjectilesOf(AttackStateEx? state) =>
        state == null
            ? []
            :
            [
                .. state.projectiles.Select(static info => info.projectile),
                .. state.batchProjectiles.Select(static info => info.projectile),
            ];

    private BaseState[] FindStates()
    {
        if ((fsm ?? GetComponent<Vantrels>()) is not { } machine)
            return [];
        machine.FindStates();
        return machine.states;
    }
}
