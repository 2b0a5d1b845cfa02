using Engine;

namespace Desktop;

/// <summary>
/// Consumes the mixer's output in real time after the sound device has died, so that sounds end and the game goes on as
/// on a machine without sound.
/// </summary>
internal sealed class UnheardSound(SoundMixer mixer, int rate)
{
    /// <summary>Seconds without a request after which the device counts as dead.</summary>
    private const float Patience = 1f;

    /// <summary>
    /// The most seconds that count per call, since a sleeping machine stops the game as well as the device.
    /// </summary>
    private const float LongestTurn = 0.05f;

    private readonly float[] ears = new float[SoundMixer.Piece * 2];
    private float unasked;
    private float owed;
    private bool wasTold;

    /// <param name="seconds">Since the last call.</param>
    /// <param name="wasAsked">Whether the device has requested samples since then.</param>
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
