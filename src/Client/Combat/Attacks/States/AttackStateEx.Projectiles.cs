using Engine;
using Lockstep.Collision;
using Lockstep.Math;

// The projectiles of an attack, and the choice of a place in the scene.
public partial class AttackStateEx
{
    /// <summary>Filled only while a place is chosen.</summary>
    private static readonly List<SceneObject> sceneObjects = [];

    /// <summary>Launches the projectiles whose frames have come.</summary>
    public void LaunchProjectile(Vantrels machine)
    {
        if (fightableCharacter is not { } attacker)
            return;
        for (int i = 0; i < projectiles.Length; i++)
        {
            ProjectileInfo info = projectiles[i];
            attacker.OnAttackCast(curAnimFrame, i == 0 ? info.startFrame : 0);
            for (int j = 0; j < info.LaunchCount; j++)
            {
                if (!IsFrameJustMatched(info.startFrame + j * info.loopIntervalFrame))
                    continue;
                attacker.OnAttack();
                InstantiateProjectile(info);
            }
        }
    }

    /// <inheritdoc cref="LaunchProjectile"/>
    /// <param name="infos">Null for those of the state.</param>
    public void LaunchBatchProjectile(Vantrels machine, BatchProjectileInfo[]? infos = null)
    {
        if (fightableCharacter is not { } attacker)
            return;
        infos ??= batchProjectiles;
        for (int i = 0; i < infos.Length; i++)
        {
            attacker.OnAttackCast(curAnimFrame, i == 0 ? infos[i].startFrame : 0);
            if (!IsFrameJustMatched(infos[i].startFrame))
                continue;
            attacker.OnAttack();
            InstantiateProjectile(infos[i]);
        }
    }

    protected virtual void InstantiateProjectile(ProjectileInfo info)
    {
        if (GenerateProjectile(info.projectile) is { } projectile)
            ProjectileLauncher.Place(projectile, info);
    }

    protected virtual void InstantiateProjectile(BatchProjectileInfo info)
    {
        if (info.count < 1 || ProjectileLauncher.FindLaunchPoint(fightableCharacter!) is not { } launchPoint)
            return;
        // Attacks use whole degrees between their projectiles. Projectiles that launch others use fractions.
        var spread = new ProjectileSpread(info, launchPoint.forward, 360 / info.count);
        for (int i = 0; i < info.count; i++)
        {
            if (GenerateProjectile(info.projectile) is not { } projectile)
                return;
            spread.Place(projectile);
        }
    }

    /// <summary>Launches a projectile from the character's launch point.</summary>
    protected SceneObject? GenerateProjectile(SceneObject? template)
    {
        genProjectile++;
        if (ProjectileLauncher.FindLaunchPoint(fightableCharacter!) is not { } launchPoint)
            return null;
        return ProjectileLauncher.Launch(
            template,
            launchPoint,
            new(fightableCharacter!, GetAttackTarget(), GetAttackTargetInitPos(), name, WeaponSlot)
        );
    }

    /// <summary>One of the named places, the closest or a random one. Null if the scene has none of them.</summary>
    public SceneObject? FindPlacePoint(LVector3 center, PlacePointInfo info)
    {
        RoomStatic.FindSceneObjects(info.pointObjectNames, sceneObjects, activeOnly: true);
        SceneObject? found =
            sceneObjects.Count == 0 ? null
            : info.selectionType == PlacePointInfo.SelctionType.Randomly
                ? sceneObjects[SimulationRandom.Range(0, sceneObjects.Count)]
            : FindClosestObject(center, sceneObjects);
        sceneObjects.Clear();
        return found;
    }

    /// <summary>
    /// The closest object; of equally close ones the first. Objects without a <see cref="KvTransform"/> don't count.
    /// </summary>
    public SceneObject? FindClosestObject(LVector3 center, List<SceneObject> objects)
    {
        SceneObject? closest = null;
        LFloat least = LFloat.MaxValue;
        foreach (SceneObject candidate in objects)
        {
            if (candidate.GetComponent<KvTransform>() is not { } place)
                continue;
            LFloat distance = (place.position - center).sqrMagnitude;
            if (distance >= least)
                continue;
            least = distance;
            closest = candidate;
        }
        return closest;
    }
}
