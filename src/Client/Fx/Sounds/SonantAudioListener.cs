using Engine;

/// <summary>
/// Where the game is heard from. Music sounds at the listener, and moves on with it: one that is switched on takes over from
/// another, which gets the music back afterwards. Where one goes before the next comes, the <see cref="SoundManager"/> keeps the
/// music meanwhile.
/// </summary>
public class SonantAudioListener : Component, IQuitListener
{
    private static SonantAudioListener? _listener;

    private SonantAudioListener? previous;

    /// <summary>Another one has taken over, and will give back.</summary>
    private bool isCovered;

    /// <summary>False once the game ends.</summary>
    private bool isPlaying = true;

    /// <summary>Music and what sounds the same from everywhere.</summary>
    public SonantAudioSource? audio;

    /// <summary>The enabled one of the scene.</summary>
    public static SonantAudioListener? instance
    {
        get
        {
            if (!_listener.IsAlive() || !_listener.IsRunning || _listener.World != World.Current)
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

    /// <summary>Hands hearing back to the last listener that can hear. Those whose place is hidden take over when it shows.</summary>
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
            audio!.CopyBgmTo(heir); // Even when both go with their object.
    }

    private SonantAudioListener? TakePrevious()
    {
        SonantAudioListener? taken = previous;
        previous = null;
        return taken;
    }
}
