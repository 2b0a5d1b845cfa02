using Engine;

/// <summary>Plays the music of a scene, as loud as the player wants it.</summary>
public class SceneMusic : Component
{
    private SoundInstance? playing;

    /// <summary>The path of a sound event.</summary>
    public string music = "";

    /// <summary>From 0 to 1, before the player's own choice.</summary>
    public float volume = 1f;

    protected override void OnCreated()
    {
        GameSettings.Init();
        SoundManager.LoadSounds(World);
    }

    protected override void OnEnabled()
    {
        Messenger.AddListener(MessengerEvents.ON_APPLY_MUSIC, ApplyVolume);
        playing = World.Audio.Create(music);
        ApplyVolume();
        playing.Start();
    }

    protected override void OnDisabled()
    {
        Messenger.RemoveListener(MessengerEvents.ON_APPLY_MUSIC, ApplyVolume);
        playing!.Stop();
        playing.Release();
    }

    private void ApplyVolume() => playing!.Volume = GameSettings.enableMusic ? GameSettings.musicFactor * volume : 0f;
}
