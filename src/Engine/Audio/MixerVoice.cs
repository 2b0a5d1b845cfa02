namespace Engine;

/// <summary>One playing of a wave, at any speed.</summary>
internal sealed class MixerVoice
{
    /// <summary>The part of the difference to its target level by which a voice changes in each piece.</summary>
    private const float Glide = 0.12f;
    private const float Silence = 0.0005f;

    /// <summary>The lowest volume of the far ear, as a part of the near ear's: a head doesn't block sound.</summary>
    private const float FarEar = 0.25f;

    private readonly SoundWave wave;
    private readonly bool loops;
    private readonly double pace;
    private double position;
    private float left;
    private float right;

    public MixerVoice(SoundWave wave, bool loops, int rate, VoiceMix mix)
    {
        (this.wave, this.loops, Mix) = (wave, loops, mix);
        pace = (double)wave.Rate / rate;
        IsOver = wave.Left.Length == 0;
        (left, right) = Levels;
    }

    public VoiceMix Mix { get; set; }
    public bool IsPaused { get; set; }

    /// <summary>The voice fades out quickly, and then <see cref="IsOver"/> becomes true.</summary>
    public bool IsStopped { get; set; }
    public bool IsOver { get; private set; }

    private (float Left, float Right) Levels
    {
        get
        {
            if (IsPaused || IsStopped)
                return (0f, 0f);
            float far = 1f - (1f - FarEar) * MathF.Abs(Mix.Pan);
            float near = Mix.Volume / MathF.Sqrt(1f + far * far); // Keeps the total power equal for every pan.
            return Mix.Pan < 0f ? (near, near * far) : (near * far, near);
        }
    }

    /// <param name="ears">One piece: left and right samples in turn.</param>
    public void AddTo(Span<float> ears)
    {
        (float nextLeft, float nextRight) = Levels;
        if (nextLeft + nextRight == 0f && left + right < Silence)
        {
            (left, right) = (0f, 0f);
            IsOver |= IsStopped;
            if (IsPaused || IsOver)
                return;
        }
        float stepLeft = (nextLeft - left) * Glide / SoundMixer.Piece;
        float stepRight = (nextRight - right) * Glide / SoundMixer.Piece;
        for (int i = 0; i < ears.Length && !IsOver; i += 2)
        {
            ears[i] += Read(wave.Left) * left;
            ears[i + 1] += Read(wave.Right) * right;
            left += stepLeft;
            right += stepRight;
            Advance();
        }
    }

    private void Advance()
    {
        position += pace * Mix.Pitch;
        if (position < wave.Left.Length)
            return;
        if (loops)
            position %= wave.Left.Length;
        else
            IsOver = true;
    }

    /// <summary>The wave's value at the current position, by cubic interpolation of the four nearest samples.</summary>
    private float Read(float[] numbers)
    {
        int at = (int)position;
        float part = (float)(position - at);
        float before = Number(numbers, at - 1);
        float here = numbers[at];
        float next = Number(numbers, at + 1);
        float after = Number(numbers, at + 2);
        float slope = 0.5f * (next - before);
        float bend = before - 2.5f * here + 2f * next - 0.5f * after;
        float twist = 0.5f * (after - before) + 1.5f * (here - next);
        return ((twist * part + bend) * part + slope) * part + here;
    }

    private float Number(float[] numbers, int at) =>
        (uint)at < (uint)numbers.Length ? numbers[at]
        : loops ? numbers[(at + numbers.Length) % numbers.Length]
        : 0f;
}
