using Engine;
using Lockstep.Math;

public partial class AttackStateEx
{
    /// <summary>Launches what is due.</summary>
    public void LaunchProjectile(Vantrels machine) { }

    /// <inheritdoc cref="LaunchProjectile"/>
    /// <param name="infos">Null for those of the state.</param>
    public void LaunchBatchProjectile(Vantrels machine, BatchProjectileInfo[]? infos = null) { }

    protected virtual void InstantiateProjectile(ProjectileInfo info) { }

    protected virtual void InstantiateProjectile(BatchProjectileInfo info) { }

    /// <summary>A new projectile at the character's launch point, on its way already.</summary>
    protected SceneObject? GenerateProjectile(SceneObject? template) => null;

    public SceneObject? FindPlacePoint(LVector3 center, PlacePointInfo info) => null;

    /// <summary>Of equal ones the first.</summary>
    public SceneObject? FindClosestObject(LVector3 center, List<SceneObject> objects) => null;
}
