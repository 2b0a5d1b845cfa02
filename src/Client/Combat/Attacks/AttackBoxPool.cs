/*
 * Pools nothing: both spawn methods return null and the other methods are empty, so callers must
 * expect null.
 */
using Engine;

/// <summary>The room's attack boxes.</summary>
public class AttackBoxPool : Singleton<AttackBoxPool>
{
    public const int PRELOAD_COUNT = 50;

    public void Init(SpawnPool pool) { }

    public void Uninit() { }

    public SceneObject? SpawnAttackBoxCube() => null;

    public SceneObject? SpawnAttackBoxSphere() => null;

    public void UnspawnAttackBox(SceneObject instance) { }
}
