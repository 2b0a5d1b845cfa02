/*
 * Keeps the state of one radial blur: where it is, when it started and whether a new one is
 * requested. Begin records a request and copies its values into the settings, and the public Draw
 * runs once per picture. Draw lets NewBloom.PlayOnceEffectRefresh keep the time, which calls back
 * the private Draw while the blur lasts. The targets come from the caller's BorrowedTargets, so
 * nothing is released here.
 */
using Engine;

/// <summary>Blurs the picture radially from a point for a moment, on strong hits.</summary>
internal sealed class MotionBlur
{
    private const int BlurOutwards = 7;

    /// <summary>The scale of the copy from which the blur samples.</summary>
    private const float SampleRate = 0.4f;

    private readonly NewBloom settings;
    /// <summary>
    /// Created once, since converting the method at each call would allocate a delegate per frame.
    /// </summary>
    private readonly NewBloom.PlayOnceFunc<RenderTarget, RenderTarget> draw;
    /// <summary>
    /// The public Draw sets this and the targets for the callback, whose signature only has room
    /// for source and target.
    /// </summary>
    private Material material = null!;
    private BorrowedTargets targets = null!;
    private Vector2 center;
    private bool isAskedFor;
    /// <summary>
    /// Infinitely long ago, so that no blur seems to be running before the first request.
    /// </summary>
    private float startTime = float.NegativeInfinity;

    public MotionBlur(NewBloom settings)
    {
        this.settings = settings;
        draw = Draw;
    }

    /// <param name="place">0 to 1 over the picture.</param>
    public void Begin(Vector3 place, MotionBlurIntensity intensity)
    {
        // A false value also drops a pending request, but a blur that is already running plays on.
        isAskedFor = settings.enableMotionBlurFinal;
        MotionBlurArgs? args = intensity switch
        {
            MotionBlurIntensity.Noraml => settings.motionBlurArgsNormal,
            MotionBlurIntensity.Weak => settings.motionBlurArgsWeak,
            MotionBlurIntensity.Strong => settings.motionBlurArgsStrong,
            _ => null,
        };
        if (!isAskedFor || args == null)
            return;
        settings.motionBlurPower = args.power;
        settings.motionBlurRange = args.range;
        settings.motionBlurTime = args.time;
        settings.motionBlurLum = args.lum;
        center = new(place.x, place.y);
    }

    public void Forget() => isAskedFor = false;

    /// <summary>Returns the picture itself while there is no blur.</summary>
    public RenderTarget Draw(RenderTarget picture, Material material, BorrowedTargets targets)
    {
        // A pending request must get past this check, because PlayOnceEffectRefresh is what starts
        // its time.
        bool isIdle = !isAskedFor && settings.World.Clock.Time - startTime >= settings.motionBlurTime;
        if (isIdle)
            return picture;
        (this.material, this.targets) = (material, targets);
        RenderTarget blurred = targets.Take(picture.Width, picture.Height);
        bool hasDrawn = settings.PlayOnceEffectRefresh(
            ref isAskedFor,
            ref startTime,
            settings.motionBlurTime,
            draw,
            picture,
            blurred
        );
        // In the frame of a first request only the time starts, so the unblurred picture is
        // returned and the blur shows from the next frame on.
        return hasDrawn ? blurred : picture;
    }

    private void Draw(RenderTarget picture, RenderTarget target)
    {
        // Falls from 1 towards 0: after 0.35 of 0.7 seconds it is 0.5. The callback only runs
        // while less than motionBlurTime has passed.
        float rest = 1f - (settings.World.Clock.Time - startTime) / settings.motionBlurTime;
        material.SetFloat("_MotionBlurScreenPosX", center.x);
        material.SetFloat("_MotionBlurScreenPosY", center.y);
        material.SetFloat("_MotionBlurPower", settings.motionBlurPower);
        material.SetFloat("_MotionBlurRange", settings.motionBlurRange);
        material.SetFloat("_MotionBlurLum", settings.motionBlurLum);
        // Is 1 if a new request arrived during a running blur: the flag is cleared only after this
        // callback.
        material.SetFloat("_OpenMotionBlur", isAskedFor ? 1f : 0f);
        material.SetFloat("_MotionBlurResidueTime", rest);

        Graphics graphics = settings.World.Graphics;
        // Rounds up before Take cuts off fractions: a width of 1366 gives 546.4 and so 547.
        RenderTarget small = targets.Take(
            MathF.Ceiling(picture.Width * SampleRate),
            MathF.Ceiling(picture.Height * SampleRate)
        );
        graphics.Blit(picture, small);
        material.SetTexture("_MotionBlurTex", small);
        graphics.Blit(picture, target, material, BlurOutwards);
    }
}
