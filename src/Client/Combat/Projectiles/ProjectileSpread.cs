using Lockstep.Collision;
using Lockstep.Math;
using SceneObject = Engine.SceneObject;

/// <summary>Places the projectiles of a batch one after the other, each in a direction of its own.</summary>
internal struct ProjectileSpread
{
    private readonly BatchProjectileInfo info;
    private readonly LFloat step;
    private LVector3 way;
    private int count;

    /// <param name="forward">The direction of the character or projectile that launches them.</param>
    /// <param name="evenStep">Degrees from one to the next, where the record has none.</param>
    public ProjectileSpread(BatchProjectileInfo info, LVector3 forward, LFloat evenStep)
    {
        this.info = info;
        step = info.deltaAngle != LFloat.zero ? info.deltaAngle : evenStep;
        way = info.baseDirectionMode switch
        {
            BatchProjectileInfo.BaseDirectionMode.ByBaseRotation => LQuaternion.Euler(info.baseRotation) * forward,
            BatchProjectileInfo.BaseDirectionMode.Random => MathHelper.LRandomForward(),
            _ => LVector3.forward,
        };
    }

    /// <summary>
    /// Places the next projectile. The random numbers are drawn in an order that every client has to keep.
    /// </summary>
    public void Place(SceneObject projectile)
    {
        KvTransform place = projectile.GetComponent<KvTransform>()!;
        place.position += way * SimulationRandom.Range(info.distanceMin, info.distanceMax);
        if (info.placeOnGround)
            ProjectileLauncher.PlaceOnGround(place);
        place.position += LVector3.up * info.heightOffset;
        if (info.facingMode == BatchProjectileInfo.FacingMode.Random)
            place.LookRotation(MathHelper.LRandomForward());
        else if (info.facingMode == BatchProjectileInfo.FacingMode.Emanative)
            place.LookRotation(way);
        count++;
        way = info.directionMode switch
        {
            BatchProjectileInfo.DirectionMode.EqualAngle => way.RotateByUp(step),
            BatchProjectileInfo.DirectionMode.Random => MathHelper.LRandomForward(),
            // To both sides in turn: +1, -1, +2, -2 steps from the first.
            BatchProjectileInfo.DirectionMode.SymmetricalAngle => way.RotateByUp(
                count % 2 == 1 ? step * count : -step * count
            ),
            _ => way,
        };
    }
}
