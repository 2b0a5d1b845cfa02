namespace Engine;

/// <summary>How a voice sounds: volume 0 to 1, pan -1 (left) to 1 (right), pitch as a factor on the speed.</summary>
public readonly record struct VoiceMix(float Volume, float Pan = 0f, float Pitch = 1f);

/// <summary>
/// Plays samples. <see cref="Audio"/> decides volume, pan and pitch; an output knows nothing of positions, events or
/// banks. Calls for a voice that has ended do nothing.
/// </summary>
public interface ISoundOutput
{
    /// <summary>Starts a sample and returns the number of its voice, never used twice; 0 when it can't play.</summary>
    int Start(SoundSample sample, bool loop, VoiceMix mix);

    void Change(int voice, VoiceMix mix);

    void Pause(int voice, bool paused);

    void Stop(int voice);

    /// <summary>True until the sample has come to its end or was stopped; a paused voice still plays.</summary>
    bool IsPlaying(int voice);
}
