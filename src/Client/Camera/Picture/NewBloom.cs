/*
 * Runs the effects of one camera in a fixed order and combines them in a last blit. OnCreated
 * builds the helpers, which read their settings from this component, and sets isInit; without it
 * OnImage only copies the picture. In OnImage, glow and distortion first look at the scene, then
 * motion blur and distortion change the picture, and bloom and glow prepare what the last pass
 * adds. All steps share one material and one BorrowedTargets, which OnAfterRender empties.
 */
using Engine;

/// <summary>
/// A camera's post-processing: bloom and glow, distortion by hot air, and radial blur on strong hits. The player's
/// quality setting decides which effects are on.
/// </summary>
public partial class NewBloom : PostEffectsBase, ICameraListener, IImageEffect
{
    /// <summary>Which of the two glow effects are on.</summary>
    public enum CameraRenderState
    {
        Original,
        Bloom,
        Glow,
        BloomGlow,
    }

    public enum BlurAlgorithm
    {
        HighAlgorithm,
        LowAlgorithm,
    }

    private const string ShaderName = "Custom/Kv/Camera/NewBloom";

    /// <summary>
    /// Passes for the last blit in OnImage. The numbers follow the order of passes in the shader,
    /// which CameraBlur, MotionBlur and HeatDistortion index too, so reordering its passes affects
    /// them all.
    /// </summary>
    private const int WithBloom = 4;
    private const int WithGlow = 5;
    private const int WithBoth = 6;

    private const float WeakestVignette = 0.01f;

    /// <summary>The layer of panels, which never glow.</summary>
    private const int CullGlowLayer = 5;

    /// <summary>
    /// The camera and the helpers stay null if OnCreated gives up early. Code that can run in that
    /// case checks isInit or uses a null-conditional call.
    /// </summary>
    private Camera cam = null!;
    private Material? bloomMaterial;
    private BorrowedTargets targets = null!;
    private MotionBlur motionBlur = null!;
    private HeatDistortion distortion = null!;
    private BloomStep bloom = null!;
    private SelectiveGlow glow = null!;
    private bool isInit;

    // The scene's settings.
    public bool ignoreQualitySetting;

    [Unread]
    public bool enableVignette;
    public bool enableMotionBlur;
    public bool enableEffectDistortion;
    public bool enableBloom = true;
    public bool enableGlow = true;

    /// <summary>The shader of all passes; null for the game's own.</summary>
    public Shader? postShader;

    /// <summary>The vignette: a texture that darkens the picture's edges.</summary>
    public Texture? vignetteTex;
    public float vignetteAlpha;

    /// <summary>
    /// MotionBlur.Begin copies the chosen set into the four motionBlur values below, so lasting
    /// changes belong in these sets.
    /// </summary>
    public MotionBlurArgs motionBlurArgsWeak = new();
    public MotionBlurArgs motionBlurArgsNormal = new();
    public MotionBlurArgs motionBlurArgsStrong = new();

    // Values of the last requested blur.
    public float motionBlurPower = 0.1f;
    public float motionBlurRange = 40f;
    public float motionBlurLum = 0.01f;
    public float motionBlurTime = 0.7f;

    public Texture? distortionNoiseTex;

    /// <summary>The distortion mask is this many times smaller than the picture.</summary>
    public int distortionSamples = 2;
    public float distortionSpeed = 0.08f;
    public float distortionForce = 0.013f;
    public LayerMask distortionLayer = LayerMask.All;
    /// <summary>
    /// Taken out of distortionLayer once, in OnCreated; a later change doesn't alter that mask.
    /// </summary>
    public int cullDistortionLayer = 5;
    public Shader? selectiveRenderDistortionShader;

    public int iterations = 3;
    public float bloomOffset = 2f;
    public int downSample = 2;
    public float bloomTransparency = 0.4f;
    public float contrastBloom = 1.42f;
    public float contrastAvgColorBloom = 1f;
    public float contAvgColor = 0.7f;
    public float contrast = 1.1f;
    public float saturation = 1.2f;

    public BlurAlgorithm blurAlgorithm;
    public LayerMask glowLayer = LayerMask.All;
    public int blurIterations = 2;
    public int glowSamples = 2;
    public float blurSpreadInner = 0.6f;
    public float glowAdd = 1f;
    public Shader? blurGlowShader;
    public Shader? selectiveRenderGlowShader;

    public bool BringsGlow => isInit && BloomGlowMaterial != null;

    /// <summary>The material for all passes.</summary>
    public Material? BloomGlowMaterial =>
        bloomMaterial = CheckShaderAndCreateMaterial(
            postShader ??= World.Graphics.FindOptionalShader(ShaderName),
            bloomMaterial
        );

    /// <summary>
    /// At medium quality, for example, enableGlowQuality is false, so the result is Bloom, or
    /// Original if bloom is off as well.
    /// </summary>
    public CameraRenderState GetCameraRenderState() =>
        (enableBloomFinal, enableGlowFinal) switch
        {
            (true, true) => CameraRenderState.BloomGlow,
            (true, false) => CameraRenderState.Bloom,
            (false, true) => CameraRenderState.Glow,
            _ => CameraRenderState.Original,
        };

    /// <summary>Starts a radial blur around a point in the world.</summary>
    public void StartMotionBlur(Vector3 worldPosition, MotionBlurIntensity intensity)
    {
        // The point is projected once, at the request: the blur's centre then stays at that place
        // in the picture even if the camera moves.
        if (isInit)
            motionBlur.Begin(cam.WorldToViewport(worldPosition), intensity);
    }

    /// <summary>Cancels a blur that was requested but hasn't started.</summary>
    public void MotionBlurEnable() => motionBlur?.Forget();

    public void OnImage(Graphics graphics, RenderTarget source, RenderTarget target)
    {
        if (!isInit || BloomGlowMaterial is not { } material)
        {
            // The target must receive a picture even if the effects can't run.
            graphics.Blit(source, target);
            return;
        }
        // Both looks take the untouched source and come before the steps that use their results:
        // distortion.Draw returns its input unless Look has made a mask.
        if (enableGlowFinal)
            glow.Look(cam, source, targets);
        if (enableDistortionFinal)
            distortion.Look(cam, source, targets);
        SetVignette(material);
        // Needs no switch here: Begin checks it at the request, and an idle blur returns the
        // source itself.
        RenderTarget picture = motionBlur.Draw(source, material, targets);
        // Works on the blurred picture, so the result contains both effects.
        picture = distortion.Draw(picture, material, targets);
        if (enableBloomFinal)
            bloom.Draw(picture, material, targets);
        if (enableGlowFinal)
            glow.Draw(material, targets);
        // Depends on the same properties as the steps above, so the chosen pass uses only what was
        // drawn for this picture.
        switch (GetCameraRenderState())
        {
            case CameraRenderState.Bloom:
                graphics.Blit(picture, target, material, WithBloom);
                break;
            case CameraRenderState.Glow:
                graphics.Blit(picture, target, material, WithGlow);
                break;
            case CameraRenderState.BloomGlow:
                graphics.Blit(picture, target, material, WithBoth);
                break;
            default:
                // Motion blur and distortion are already part of the picture, so they show even
                // without bloom and glow.
                graphics.Blit(picture, target);
                break;
        }
    }

    /// <summary>
    /// The helpers' targets are read up to the last blit, so they are returned only after the
    /// camera has rendered.
    /// </summary>
    public void OnAfterRender(Camera camera) => targets?.GiveBack();

    protected override void OnCreated()
    {
        // On failure isInit stays false and the quality event isn't listened to, so the component
        // does no more than copy pictures.
        if (BloomGlowMaterial == null || GetComponent<Camera>() is not { } camera)
        {
            Log.Warning($"[{SceneObject.Name}] can't create material for PostEffect");
            return;
        }
        cam = camera;
        (cam.AllowsHighRange, cam.AllowsMultisampling) = (true, false);
        // Clears one bit of the mask: 1 << 5 is 32, so a mask of 63 would become 31.
        glowLayer &= ~(1 << CullGlowLayer);
        distortionLayer &= ~(1 << cullDistortionLayer);
        targets = new(World);
        motionBlur = new(this);
        distortion = new(this);
        bloom = new(this);
        glow = new(this);
        // Set only once all helpers exist, and before the quality is applied, which may disable
        // the component: OnDisabled does its cleanup only if this is set.
        isInit = true;
        this.Listen(MessengerEvents.ON_APPLY_QUALITY, OnGameQualityChanged);
        // The event only reports later changes, so the current quality is applied by hand.
        OnGameQualityChanged();
    }

    /// <summary>
    /// Drops a request left from before, so that an old hit doesn't blur the picture when the
    /// effect comes back.
    /// </summary>
    protected override void OnEnabled() => MotionBlurEnable();

    protected override void OnDisabled()
    {
        if (!isInit)
            return;
        // Returns targets that are still borrowed, without waiting for another OnAfterRender.
        targets.GiveBack();
        glow.DestroyCamera();
        distortion.DestroyCamera();
    }

    protected override void OnDestroyed()
    {
        bloomMaterial?.Destroy();
        // Null if OnCreated gave up before making the helpers.
        glow?.Destroy();
    }

    /// <summary>
    /// Draws nothing itself. It leaves the texture and its strength on the shared material for the
    /// blits that follow, so it has to run before them.
    /// </summary>
    private void SetVignette(Material material)
    {
        if (!enableVignetteFinal || !vignetteTex.IsAlive() || vignetteAlpha < WeakestVignette)
            return;
        material.SetTexture("_Vignette", vignetteTex);
        material.SetFloat("_VignetteAlpha", vignetteAlpha);
    }
}
