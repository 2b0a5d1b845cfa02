using Engine;

/// <summary>Frames and durations of animations and particle effects.</summary>
public static class EffectTimes
{
    /// <summary>The current frame of a clip; 0 if there is no such clip.</summary>
    public static int GetCurrentAnimationFrame(this ClipPlayer animation, string animationName) =>
        animation[animationName] is { Clip: { } clip } state ? MathHelper.FloorToInt(state.Time * clip.FrameRate) : 0;

    /// <summary>Adds another player's clips, each by its own name.</summary>
    public static void Extend(this ClipPlayer animation, ClipPlayer other, bool syncDefaultClip)
    {
        if (syncDefaultClip)
            animation.Clip = other.Clip;
        foreach (ClipState state in other.States)
        {
            if (state.Clip.IsAlive())
                animation.AddClip(state.Clip, state.Clip.Name);
        }
    }

    /// <summary>The highest possible value; 0 for curves that aren't constant.</summary>
    public static float GetMaxValue(this ValueCurve curve) =>
        curve.Mode is ValueCurveMode.Constant or ValueCurveMode.TwoConstants ? curve.High : 0f;

    /// <summary>
    /// Seconds until the first particles disappear, or until the whole effect ends; 0 if it doesn't emit.
    /// </summary>
    public static float GetDuration(this ParticleSystem particleSystem, bool calculateDuration = false)
    {
        if (!particleSystem.IsEmitting)
            return 0f;
        float lifetime = particleSystem.StartLifetime.GetMaxValue();
        if (calculateDuration)
            lifetime = MathF.Max(particleSystem.Duration, lifetime);
        return particleSystem.StartDelay.GetMaxValue() + lifetime;
    }
}
