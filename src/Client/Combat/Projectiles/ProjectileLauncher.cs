using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The owner and the target of a projectile to launch.</summary>
/// <param name="TargetInitPos"><see cref="Targeting.Nowhere"/> for no place in particular.</param>
/// <param name="StateName">Its hits count for that state.</param>
public readonly record struct ProjectileOrder(
    FightableCharacter Owner,
    FightableCharacter? Target,
    LVector3 TargetInitPos,
    string StateName,
    int WeaponSlot = 0
);

/// <summary>Launches projectiles for attacks, status effects and other projectiles.</summary>
public static class ProjectileLauncher
{
    /// <summary>
    /// Creates and starts a projectile; null if that isn't possible. Its first state begins at once, so that it keeps
    /// its aim even if the caller moves or turns it afterwards.
    /// </summary>
    public static SceneObject? Launch(SceneObject? template, KvTransform from, in ProjectileOrder order)
    {
        if (!template.IsAlive())
            return null;
        SceneObject projectile = Make(template, from.position, from.rotation);
        if (projectile.GetComponent<ProjectileController>() is { } controller)
        {
            controller.Setup(
                order.Owner,
                order.Target,
                order.TargetInitPos,
                order.StateName,
                order.WeaponSlot,
                template
            );
            if (controller.projectile == null)
            {
                RoomProjectiles.SendHome(projectile);
                return null;
            }
        }
        if (projectile.GetComponent<Vantrels>() is { } machine)
        {
            machine.SetActive(true);
            machine.InitStated = false;
            machine.ChangeInitState();
        }
        return projectile;
    }

    /// <summary>
    /// The point where a character's projectiles start. Null if the one that was set has been destroyed, which is
    /// logged.
    /// </summary>
    public static KvTransform? FindLaunchPoint(Character character)
    {
        if (character.projectileLaunchPoint is not { } point)
            return character.transform3D;
        if (point.IsAlive())
            return point;
        Log.Warning($"need Kvtransform name:{character.SceneObject.Name} projectileLaunchPoint");
        return null;
    }

    /// <summary>Launches what a record describes, moved and turned as it says.</summary>
    public static void Launch(ProjectileInfo info, KvTransform from, in ProjectileOrder order)
    {
        if (Launch(info.projectile, from, order) is { } projectile)
            Place(projectile, info);
    }

    public static void Place(SceneObject projectile, ProjectileInfo info)
    {
        KvTransform place = projectile.GetComponent<KvTransform>()!;
        place.position += place.rotation * info.offset;
        place.Rotate(info.rotation);
        if (info.placeOnGround)
            PlaceOnGround(place);
    }

    /// <summary>Lowers a projectile to the ground. Without any below, it stays where it is.</summary>
    public static void PlaceOnGround(KvTransform place)
    {
        if (KvCharacterMoveAgent.CalcValidPosition(place.position, out LVector3 ground))
            place.position = ground;
    }

    private static SceneObject Make(SceneObject template, LVector3 position, LQuaternion rotation)
    {
        Vector3 shownPosition = position.ToVector3();
        Quaternion shownRotation = rotation.ToQuaternion();
        SceneObject made =
            template.World.Pools.Find(PoolKey.PROJECTILE)?.Spawn(template, shownPosition, shownRotation)
            ?? template.Copy(shownPosition, shownRotation);
        KvTransform place = made.GetOrAddComponent<KvTransform>();
        place.Identity();
        place.position = position;
        place.rotation = rotation;
        RoomStatic.AttachToScene(made);
        return made;
    }
}
