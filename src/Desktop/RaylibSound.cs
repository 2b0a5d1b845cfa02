using System.Diagnostics;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// Sends the mixer's streams to the sound card. A separate thread keeps them filled, however long a frame or the
/// loading of a scene takes.
/// </summary>
internal sealed class RaylibSound : IDisposable
{
    private const int Rate = 48000;

    // Buffer sizes in samples; each stream has two buffers. Music continues through a delay of at least a sixth of a
    // second; sounds are heard within a twentieth.
    private const int MusicAhead = 8192;
    private const int SoundsAhead = 1024;

    /// <summary>The library lowers the volume of centred streams by this factor, so it is divided out again.</summary>
    private const float MiddleLevel = 0.6875f;

    /// <summary>
    /// How long <see cref="Dispose"/> waits for the device. If the system's sound server has died, the device's own
    /// thread never ends.
    /// </summary>
    private static readonly TimeSpan LongestClosing = TimeSpan.FromSeconds(1);

    /// <summary>A device is still closing after the time limit, and any further call could block.</summary>
    private static bool isStuck;

    private readonly Stream music;
    private readonly Stream sounds;
    private readonly Thread filler;
    private volatile bool isClosing;

    private delegate void Taker(Span<float> ears);

    private sealed unsafe class Stream
    {
        private readonly AudioStream stream;
        private readonly float[] ears;
        private readonly Taker take;

        public Stream(int ahead, Taker take)
        {
            this.take = take;
            ears = new float[ahead * 2];
            Raylib.SetAudioStreamBufferSizeDefault(ahead);
            stream = Raylib.LoadAudioStream(Rate, sampleSize: 32, channels: 2);
            Raylib.SetAudioStreamVolume(stream, 1f / MiddleLevel);
            Raylib.PlayAudioStream(stream);
        }

        /// <returns>Whether the device needed data.</returns>
        public bool Fill()
        {
            bool wasAsked = false;
            while (Raylib.IsAudioStreamProcessed(stream))
            {
                wasAsked = true;
                take(ears);
                fixed (float* start = ears)
                    Raylib.UpdateAudioStream(stream, start, ears.Length / 2);
            }
            return wasAsked;
        }

        public void Close() => Raylib.UnloadAudioStream(stream);
    }

    private RaylibSound()
    {
        music = new(MusicAhead, Mixer.TakeMusic);
        sounds = new(SoundsAhead, Mixer.TakeSounds);
        filler = new(Fill)
        {
            Name = "Sound",
            IsBackground = true,
            Priority = ThreadPriority.Highest,
        };
        filler.Start();
    }

    public SoundMixer Mixer { get; } = new(Rate);

    /// <summary>Opens the sound device; null, with a line in the log, if there is none.</summary>
    public static RaylibSound? TryOpen()
    {
        if (isStuck)
            return null;
        QuietAlsa.Begin();
        Raylib.InitAudioDevice();
        if (Raylib.IsAudioDeviceReady())
            return new();
        Log.Info("There is no sound device: the game is silent");
        return null;
    }

    public void Dispose()
    {
        isClosing = true;
        var closing = new Thread(Close) { Name = "End of sound", IsBackground = true };
        closing.Start();
        if (closing.Join(LongestClosing))
            return;
        isStuck = true;
        Log.Info("The sound device doesn't close: the game ends without it");
    }

    private void Close()
    {
        filler.Join();
        music.Close();
        sounds.Close();
        Raylib.CloseAudioDevice();
    }

    private void Fill()
    {
        var unheard = new UnheardSound(Mixer, Rate);
        var watch = Stopwatch.StartNew();
        while (!isClosing)
        {
            bool wasAsked = sounds.Fill() | music.Fill();
            unheard.Pass((float)watch.Elapsed.TotalSeconds, wasAsked);
            watch.Restart();
            Thread.Sleep(millisecondsTimeout: 4);
        }
    }
}
