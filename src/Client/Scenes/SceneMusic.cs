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
        this.Listen(MessengerEvents.ON_APPLY_MUSIC, ApplyVolume);
    }

    protected override void OnEnabled()
    {
        playing = World.Audio.Create(music);
        ApplyVolume();
        playing.Start();
    }

    protected override void OnDisabled()
    {
        playing!.Stop();
        playing.Release();
        playing = null;
    }

    private void ApplyVolume() => playing?.Volume = GameSettings.enableMusic ? GameSettings.musicFactor * volume : 0f;
}
