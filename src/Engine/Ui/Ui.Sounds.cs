namespace Engine;

// Sounds of panels.
public sealed partial class Ui
{
    /// <summary>The volume of all sounds of widgets, from 0 to 1.</summary>
    public float SoundVolume { get; set; } = 1f;

    /// <summary>Replaces the playing of widget sounds: gets path, volume and pitch. The default has no pitch.</summary>
    public Action<string, float, float>? SoundPlayer { get; set; }

    /// <summary>Plays a sound event once, the same from everywhere; nothing for an empty path.</summary>
    public void PlaySound(string path, float volume = 1f, float pitch = 1f)
    {
        volume *= SoundVolume;
        if (path == "" || volume <= 0f)
            return;
        if (SoundPlayer != null)
        {
            SoundPlayer(path, volume, pitch);
            return;
        }
        SoundInstance sound = world.Audio.Create(path);
        sound.Volume = volume;
        sound.Position = world.Audio.Listener?.Transform.Position ?? Vector3.Zero;
        sound.Start();
        sound.Release();
    }
}
