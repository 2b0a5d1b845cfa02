using Engine;

/// <summary>How long things on display take.</summary>
public static class EffectTimes
{
    /// <summary>The frame of the recording that a clip is at; 0 where there is no such clip.</summary>
    public static int GetCurrentAnimationFrame(this ClipPlayer animation, string animationName) =>
        animation[animationName] is { Clip: { } clip } state ? MathHelper.FloorToInt(state.Time * clip.FrameRate) : 0;

    /// <summary>Adds the clips of another player, each under its own name.</summary>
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

    /// <summary>The most that it can give; 0 for one that follows a drawn curve.</summary>
    public static float GetMaxValue(this ValueCurve curve) =>
        curve.Mode is ValueCurveMode.Constant or ValueCurveMode.TwoConstants ? curve.High : 0f;

    /// <summary>Seconds until the first particles are gone, or until the effect ends; 0 for one that sends out none.</summary>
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
