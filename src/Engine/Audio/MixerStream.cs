namespace Engine;

/// <summary>A mix of voices. A limiter looks one piece ahead, to lower the volume smoothly in time.</summary>
internal sealed class MixerStream(float loudest)
{
    /// <summary>After limiting, the volume rises from 0 to full in a fifth of a second.</summary>
    private const float RecoveryPerPiece = 0.0035f;

    private readonly List<MixerVoice> voices = [];

    /// <summary>The next piece, mixed in advance for the limiter.</summary>
    private readonly float[] waiting = new float[SoundMixer.Piece * 2];
    private float allowed = 1f;
    private float level = 1f;

    public void Add(MixerVoice voice) => voices.Add(voice);

    public void Take(Span<float> ears)
    {
        waiting.CopyTo(ears);
        Array.Clear(waiting);
        foreach (MixerVoice voice in voices)
            voice.AddTo(waiting);
        voices.RemoveAll(static voice => voice.IsOver);

        float peak = FindPeak(waiting);
        if (!float.IsFinite(peak))
        {
            // A damaged recording contains NaN. Without this, the limiter's level would stay NaN for ever.
            Array.Clear(waiting);
            peak = 0f;
        }
        float allowedNext = MathF.Min(1f, loudest / MathF.Max(peak, 0.001f));
        float levelNext = MathF.Min(MathF.Min(allowed, allowedNext), level + RecoveryPerPiece);
        for (int i = 0; i < ears.Length; i++)
            ears[i] *= level + (levelNext - level) * i / ears.Length;
        (allowed, level) = (allowedNext, levelNext);
    }

    private static float FindPeak(float[] numbers)
    {
        float peak = 0f;
        foreach (float number in numbers)
            peak = MathF.Max(peak, MathF.Abs(number));
        return peak;
    }
}
