using Engine;

// What a character's states may need, so that it lies ready before a battle.
public partial class Character
{
    public virtual void PreloadProjectileInfos() { }

    /// <param name="state">Null for a state that doesn't attack.</param>
    public virtual void PreloadProjectileInfo(AttackStateEx? state) { }

    public void PreloadProjectilePrefab(SceneObject? projectile) { }

    /// <summary>Adds the names of effects.</summary>
    public virtual void CollectPreloadFXInfos(HashSet<string> preloadFXInfos) { }

    public virtual void PreloadStateFXs(HashSet<string> preloadFXInfos, AnimationBasedState? state) { }

    /// <summary>Adds the numbers of puppets.</summary>
    public virtual void CollectPreloadPuppetInfos(HashSet<int> puppetInfos) { }
}
