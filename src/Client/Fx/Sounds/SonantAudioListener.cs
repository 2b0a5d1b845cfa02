using Engine;

/// <summary>
/// Where the game is heard from. Music sounds at the listener, and moves on with it: one that is switched on takes over from
/// another, which gets the music back afterwards.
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
        if (!previous.IsAlive())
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
        previous = World
            .FindAll<SonantAudioListener>()
            .FirstOrDefault(other => other != this && other.IsRunning && other.audio.IsAlive());
        if (previous == null)
            return;
        previous.audio!.CopyBgmTo(audio!);
        previous.isCovered = true;
        previous.Enabled = false;
    }

    /// <summary>Hands hearing back to the last listener that is still there.</summary>
    private void GiveBack()
    {
        SonantAudioListener? next = previous;
        previous = null;
        while (next is { IsDestroyed: true })
            next = next.previous;
        if (next == null || !isPlaying)
            return;
        next.Enabled = true;
        audio!.CopyBgmTo(next.audio!); // Even when both go with their object.
    }
}
