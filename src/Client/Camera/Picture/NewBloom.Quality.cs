/*
 * Turns the player's quality level into switches and values for the effects. OnGameQualityChanged
 * sets the quality switches, copies the game's options over the scene's values and enables or
 * disables the component. The properties ending in Final combine the switches at each read, so a
 * changed global switch counts at once, while copied values wait for the next quality change.
 */
using Engine;

// Which effects are on: the scene, the player's quality and the game's options must all enable them.
public partial class NewBloom
{
    private static readonly GameGlobalSettings.PostEffectOptions UsualOptions = new();

    [NotData]
    public bool enableVignetteQuality = true;

    [NotData]
    public bool enableMotionBlurQuality = true;

    [NotData]
    public bool enableEffectDistortionQuality = true;

    [NotData]
    public bool enableBloomQuality = true;

    [NotData]
    public bool enableGlowQuality = true;

    /// <summary>
    /// Falls back to default options while there are no global settings or they contain none.
    /// </summary>
    public static GameGlobalSettings.PostEffectOptions opts =>
        GameGlobalSettings.Instance?.postEffectOptions ?? UsualOptions;

    public bool enableBloomFinal => enableBloom && enableBloomQuality && opts.enableBloomGlobal;
    public bool enableGlowFinal => enableGlow && enableGlowQuality && opts.enableGlowGlobal;
    public bool enableMotionBlurFinal => enableMotionBlur && enableMotionBlurQuality && opts.enableMotionBlurGlobal;
    public bool enableDistortionFinal =>
        enableEffectDistortion && enableEffectDistortionQuality && opts.enableEffectDistortionGlobal;

    /// <summary>The vignette is on with the bloom; its own switches are kept but have no effect.</summary>
    public bool enableVignetteFinal => enableBloomFinal;

    public void OnGameQualityChanged()
    {
        // The scene then keeps its own values, and the quality switches stay as they are, which is
        // true by default.
        if (ignoreQualitySetting)
            return;
        bool isMedium = GameSettings.quality == GameQuality.Med;
        bool isHigh = GameSettings.quality == GameQuality.High;
        // Medium gives bloom and motion blur; high adds glow and distortion. At any other level
        // all the switches are off and so is the component.
        enableBloomQuality = enableMotionBlurQuality = enableVignetteQuality = isMedium || isHigh;
        enableGlowQuality = enableEffectDistortionQuality = isHigh;
        if (isMedium || isHigh)
            TakeBloomAndMotionBlur(opts);
        if (isHigh)
            TakeGlowAndDistortion(opts);
        Enabled = isMedium || isHigh;
    }

    private void TakeBloomAndMotionBlur(GameGlobalSettings.PostEffectOptions options)
    {
        iterations = options.iterations;
        bloomOffset = options.bloomOffset;
        downSample = options.downSample;
        saturation = options.saturation;
        contAvgColor = options.contAvgColor;
        contrast = options.contrast;
        bloomTransparency = options.bloomTransparency;
        // The motion blur values last only until the next request, when MotionBlur.Begin replaces
        // them. A blur that is running reads them each frame, so a quality change alters it
        // midway.
        motionBlurPower = options.motionBlurPower;
        motionBlurRange = options.motionBlurRange;
        motionBlurTime = options.motionBlurTime;
    }

    private void TakeGlowAndDistortion(GameGlobalSettings.PostEffectOptions options)
    {
        blurIterations = options.blurIterations;
        glowAdd = options.glowAdd;
        blurSpreadInner = options.blurSpreadInner;
        glowSamples = options.glowSamples;
        // Unlike the other motion blur values, this one is taken only at high quality.
        motionBlurLum = options.motionBlurLum;
        distortionSamples = options.effectDistortionSamples;
        distortionSpeed = options.distortionSpeed;
        distortionForce = options.distortionForce;
        // Few scenes have a texture of their own.
        distortionNoiseTex = options.distortionNoiseTex ?? distortionNoiseTex;
    }
}
