using Engine;

// Fading sounds in and out. A step is the change of the volume in a hundredth of a second.
public partial class SoundManager
{
    private const float FadeDelay = 0.01f;

    /// <summary>Fade-ins that had to wait for the banks are slower by this factor.</summary>
    private const float SlowerAfterWaiting = 10f;

    /// <summary>
    /// The longest step of a fade-in, in seconds, so that long frames during loading don't make it abrupt.
    /// </summary>
    private const float LongestRise = 0.05f;

    /// <summary>The same for a fade-out.</summary>
    private const float LongestFall = 0.5f;

    private sealed class Fade(SonantAudioInstance sound, float step, int firstFrame)
    {
        public int FirstFrame { get; } = firstFrame;
        public SonantAudioInstance Sound { get; } = sound;
        public float Step { get; set; } = step;
        public bool HasWaited { get; set; }
        public bool Stops { get; init; }
        public float NextVolume { get; init; }
    }

    private readonly List<Fade> fadeInInfos = [];
    private readonly List<Fade> fadeOuts = [];

    /// <summary>Fades a sound in from silence to its volume. A running fade-in restarts with the same target.</summary>
    public void StartFadeIn(SonantAudioInstance sound, float step)
    {
        float target = sound.RisesTo ?? sound.volume;
        ClearFadeIn(sound);
        sound.RisesTo = target;
        sound.volume = 0f;
        fadeInInfos.Add(new(sound, ChooseStep(step, sound.fadeInStep), World.Clock.FrameCount));
        Trace("fade in", sound);
    }

    public void StartFadeOut(SonantAudioInstance sound, float step, bool stop, float nextVolume)
    {
        ClearFadeIn(sound);
        sound.IsFalling = true;
        fadeOuts.Add(
            new(sound, ChooseStep(step, sound.fadeOutStep), World.Clock.FrameCount)
            {
                Stops = stop,
                NextVolume = nextVolume,
            }
        );
        Trace("fade out", sound);
    }

    /// <summary>Cancels a fade-in; the sound keeps its current volume.</summary>
    public void ClearFadeIn(SonantAudioInstance sound)
    {
        sound.RisesTo = null;
        fadeInInfos.RemoveAll(fade => fade.Sound == sound);
    }

    public void FadeInOut(
        SonantAudioInstance? previous,
        SonantAudioInstance? current,
        float fadeInStep,
        float fadeOutStep
    )
    {
        if (current != null)
            StartFadeIn(current, fadeInStep);
        if (previous != null)
            StartFadeOut(previous, fadeOutStep, stop: true, nextVolume: 0f);
    }

    /// <summary>Fades go on behind a menu, which stops the game's time but not the music.</summary>
    protected override void OnFrame()
    {
        float seconds = World.Clock.RealDelta;
        for (int i = fadeInInfos.Count - 1; i >= 0; i--)
        {
            if (Rise(fadeInInfos[i], MathF.Min(seconds, LongestRise) / FadeDelay))
                fadeInInfos.RemoveAt(i);
        }
        for (int i = fadeOuts.Count - 1; i >= 0; i--)
        {
            Fade fade = fadeOuts[i];
            fade.Sound.volume -= MathF.Min(seconds, LongestFall) / FadeDelay * fade.Step;
            if (fade.Sound.volume > 0f)
                continue;
            fadeOuts.RemoveAt(i);
            EndFadeOut(fade);
        }
    }

    /// <returns>True when the fade-in is complete.</returns>
    private bool Rise(Fade fade, float steps)
    {
        if (fade.FirstFrame == World.Clock.FrameCount)
            return false;
        if (!SonantBankLoader.banksLoaded)
        {
            fade.HasWaited = true;
            return false;
        }
        if (fade.HasWaited)
        {
            fade.HasWaited = false;
            fade.Step /= SlowerAfterWaiting;
        }
        SonantAudioInstance sound = fade.Sound;
        float target = sound.RisesTo ?? sound.volume;
        sound.volume = MathF.Min(sound.volume + steps * fade.Step, target);
        if (sound.volume < target)
            return false;
        sound.RisesTo = null;
        return true;
    }

    private void EndFadeOut(Fade fade)
    {
        fade.Sound.IsFalling = false;
        fade.Sound.volume = fade.NextVolume;
        if (!fade.Stops)
            return;
        if (fade.Sound == currentMusic)
            currentMusic = null;
        fade.Sound.Stop(true);
    }

    private float ChooseStep(float step, float own) =>
        step > 0f ? step
        : own > 0f ? own
        : fadeVolumeStep;
}
