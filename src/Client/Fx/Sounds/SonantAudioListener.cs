using Engine;

/// <summary>Where the game is heard from. Music sounds at the listener, and moves on with it.</summary>
public class SonantAudioListener : Component
{
    /// <summary>The enabled one of the scene.</summary>
    public static SonantAudioListener? instance => World.Current.FindFirst<SonantAudioListener>();

    public SonantAudioSource? audio;
}
