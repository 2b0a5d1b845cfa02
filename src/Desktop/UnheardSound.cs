using Engine;

namespace Desktop;

/// <summary>
/// Takes the mixer's data in real time while the sound device takes none, so that sounds end as on a machine without
/// sound. Stops when the device works again.
/// </summary>
internal sealed class UnheardSound(SoundMixer mixer, int rate)
{
    /// <summary>Seconds without a request for data after which the device counts as stopped.</summary>
    private const float Patience = 1f;

    /// <summary>
    /// The most seconds that one call counts for: after longer ones the machine was asleep, and the game stood still
    /// too.
    /// </summary>
    private const float LongestTurn = 0.05f;

    private readonly float[] ears = new float[SoundMixer.Piece * 2];
    private float unasked;
    private float owed;
    private bool wasTold;

    /// <param name="seconds">Since the last call.</param>
    /// <param name="wasAsked">Whether the device has taken data since then.</param>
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
