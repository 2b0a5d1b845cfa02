using Engine;

/// <summary>
/// The position from which the game is heard, and the source of music. A listener that is enabled takes the music over
/// from the previous one, which gets it back afterwards. If there is no listener for a while, the
/// <see cref="SoundManager"/> keeps the music.
/// </summary>
public class SonantAudioListener : Component, IQuitListener
{
    private static SonantAudioListener? _listener;

    private SonantAudioListener? previous;

    /// <summary>Another listener has taken over and will enable this one again.</summary>
    private bool isCovered;

    /// <summary>False once the game ends.</summary>
    private bool isPlaying = true;

    /// <summary>The source of music and of sounds without a position.</summary>
    public SonantAudioSource? audio;

    static SonantAudioListener()
    {
        World.Changed += Forget;
        World.SceneUnloaded += Forget;
    }

    /// <summary>The active listener of the current world.</summary>
    public static SonantAudioListener? instance
    {
        get
        {
            if (!_listener.IsAlive() || !_listener.IsRunning)
                _listener = World.Current.FindAll<SonantAudioListener>().FirstOrDefault(static one => one.IsRunning);
            return _listener;
        }
    }

    public void OnQuit() => isPlaying = false;

    protected override void OnEnabled()
    {
        isCovered = false;
        if (!audio.IsAlive())
            audio = SceneObject.GetOrAddComponent<SonantAudioSource>();
        TakeOver();
        if (SoundManager.enableSonant)
            SceneObject.GetOrAddComponent<AudioListener>().Enabled = true;
    }

    protected override void OnDisabled()
    {
        GetComponent<AudioListener>()?.Enabled = false;
        if (!isCovered)
            GiveBack();
        audio!.StopAllInstance(false);
    }

    private static void Forget() => _listener = null;

    private void TakeOver()
    {
        SoundManager.Instance?.GetComponent<SonantAudioSource>()?.CopyBgmTo(audio!);
        SonantAudioListener? other = World
            .FindAll<SonantAudioListener>()
            .FirstOrDefault(other => other != this && other.IsRunning && other.audio.IsAlive());
        if (other == null)
            return;
        previous = other;
        other.audio!.CopyBgmTo(audio!);
        other.isCovered = true;
        other.Enabled = false;
    }

    /// <summary>
    /// Enables the last previous listener that can run. Those on inactive objects take over when activated.
    /// </summary>
    private void GiveBack()
    {
        if (!isPlaying)
            return;
        SonantAudioListener? next = TakePrevious();
        while (next != null && next != this)
        {
            if (!next.IsDestroyed)
                next.Enabled = true;
            if (next.IsRunning)
                break;
            next = next.TakePrevious();
        }
        SonantAudioSource? heir =
            next is { IsRunning: true } ? next.audio
            : SoundManager.Instance is { } sounds ? sounds.SceneObject.GetOrAddComponent<SonantAudioSource>()
            : null;
        if (heir != null)
            audio!.CopyBgmTo(heir); // Also if the other one is being destroyed with the same object.
    }

    private SonantAudioListener? TakePrevious()
    {
        SonantAudioListener? taken = previous;
        previous = null;
        return taken;
    }
}
