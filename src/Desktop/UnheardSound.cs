using Engine;

namespace Desktop;

/// <summary>
/// Takes from the mixer what a dead sound device no longer asks for, as fast as it would have been heard: sounds end, and the
/// game goes on as on a machine without sound.
/// </summary>
internal sealed class UnheardSound(SoundMixer mixer, int rate)
{
    /// <summary>Seconds without a question after which the device counts as dead.</summary>
    private const float Patience = 1f;

    /// <summary>A machine that slept has held up the game as well as the device.</summary>
    private const float LongestTurn = 0.05f;

    private readonly float[] ears = new float[SoundMixer.Piece * 2];
    private float unasked;
    private float owed;
    private bool wasTold;

    /// <param name="seconds">Since the last call.</param>
    /// <param name="wasAsked">The device has taken something meanwhile.</param>
    public void Pass(float seconds, bool wasAsked)
    {
        seconds = MathF.Min(seconds, LongestTurn);
        unasked = wasAsked ? 0f : unasked + seconds;
        if (unasked < Patience)
            return;
        if (!wasTold)
            Log.Info("The sound device has stopped: the game is silent");
        wasTold = true;
        for (owed += seconds * rate; owed >= SoundMixer.Piece; owed -= SoundMixer.Piece)
        {
            mixer.TakeMusic(ears);
            mixer.TakeSounds(ears);
        }
    }
}
