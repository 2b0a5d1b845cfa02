/*
 * Draws a new random position and rotation offset in each frame while a countdown runs. Shake
 * picks the extents and starts the countdown, and OnFrame draws within them. The shaker doesn't
 * move its own Transform: GameMainCamera adds the offsets to the camera's pose while isShaking is
 * true.
 */
using Engine;
using Lockstep;

/// <summary>Calculates the random offset of the camera while it shakes.</summary>
public class CameraShaker : Component
{
    private readonly Random chance = new(1);
    private CameraShakeArgs? args;
    private float restTime;

    public CameraShakeArgs argsWeak = new(Vector3.One * 0.1f);
    public CameraShakeArgs argsNormal = new(Vector3.One * 0.2f);
    public CameraShakeArgs argsStrong = new(Vector3.One * 0.4f);
    public CameraShakeArgs argsHitBlock = new(Vector3.One * 0.4f);

    /// <summary>The current offset, along the world's axes.</summary>
    public Vector3 localPosition { get; private set; }

    /// <summary>The current rotation offset, in degrees.</summary>
    public Vector3 localEulerAngles { get; private set; }

    public bool isShaking => restTime > 0f;

    /// <summary>Starts to shake, replacing an earlier shake.</summary>
    public void Shake(CameraShakeIntensity intensity)
    {
        CameraShakeArgs? asked = intensity switch
        {
            CameraShakeIntensity.Normal => argsNormal,
            CameraShakeIntensity.Weak => argsWeak,
            CameraShakeIntensity.Strong => argsStrong,
            CameraShakeIntensity.HitBlock => argsHitBlock,
            _ => null,
        };
        // A rejected request leaves a running shake as it is.
        if (asked == null || LockstepManager.IsCatchingUp)
            return;
        args = asked;
        restTime = asked.duration;
        localPosition = localEulerAngles = Vector3.Zero;
    }

    protected override void OnFrame()
    {
        // While time stands still, the countdown and the last offset are kept, so isShaking stays
        // true.
        if (World.Clock.TimeScale <= 0f || !isShaking)
            return;
        restTime -= World.Clock.Delta;
        localPosition = Transform.TransformDirection(Draw(args!.positionExtents));
        localEulerAngles = Draw(args.rotationExtents);
    }

    private Vector3 Draw(Vector3 extents) =>
        new(extents.x * DrawSide(), extents.y * DrawSide(), extents.z * DrawSide());

    /// <summary>
    /// NextSingle is at least 0 and below 1, so 0.75 becomes 0.5, which turns an extent of 0.2 into
    /// 0.1.
    /// </summary>
    private float DrawSide() => chance.NextSingle() * 2f - 1f;
}
