using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// Plays samples on the sound card. What plays once shares the sample's memory; what repeats is streamed, so that its end
/// meets its beginning without a gap.
/// </summary>
internal sealed class RaylibSound : ISoundOutput, IDisposable
{
    private readonly Dictionary<SoundSample, Sound> sounds = [];
    private readonly Dictionary<int, Voice> voices = [];
    private readonly List<int> ended = [];
    private int lastVoice;

    private abstract class Voice
    {
        public bool IsPaused { get; set; }
        public abstract bool IsAtEnd { get; }
        public abstract void Mix(VoiceMix mix);
        public abstract void Pause(bool paused);
        public abstract void Free();

        public virtual void Update() { }

        /// <summary>The library's pan is 1 at the left and 0 at the right.</summary>
        protected static float Pan(VoiceMix mix) => 0.5f - mix.Pan * 0.5f;
    }

    private sealed class Once(Sound sound) : Voice
    {
        public override bool IsAtEnd => !IsPaused && !Raylib.IsSoundPlaying(sound);

        public override void Mix(VoiceMix mix)
        {
            Raylib.SetSoundVolume(sound, mix.Volume);
            Raylib.SetSoundPan(sound, Pan(mix));
            Raylib.SetSoundPitch(sound, mix.Pitch);
        }

        public override void Pause(bool paused)
        {
            if (paused)
                Raylib.PauseSound(sound);
            else
                Raylib.ResumeSound(sound);
        }

        public override void Free()
        {
            Raylib.StopSound(sound);
            Raylib.UnloadSoundAlias(sound);
        }
    }

    /// <param name="music">Reads from <paramref name="wav"/> as long as it plays.</param>
    /// <param name="wav">In memory that never moves.</param>
    private sealed class Repeating(Music music, byte[] wav) : Voice
    {
        public override bool IsAtEnd => false;

        public override void Update() => Raylib.UpdateMusicStream(music);

        public override void Mix(VoiceMix mix)
        {
            Raylib.SetMusicVolume(music, mix.Volume);
            Raylib.SetMusicPan(music, Pan(mix));
            Raylib.SetMusicPitch(music, mix.Pitch);
        }

        public override void Pause(bool paused)
        {
            if (paused)
                Raylib.PauseMusicStream(music);
            else
                Raylib.ResumeMusicStream(music);
        }

        public override void Free()
        {
            Raylib.UnloadMusicStream(music);
            GC.KeepAlive(wav);
        }
    }

    /// <summary>Null, with a word in the log, on a machine without sound.</summary>
    public static RaylibSound? TryOpen()
    {
        QuietAlsa.Begin();
        Raylib.InitAudioDevice();
        if (Raylib.IsAudioDeviceReady())
            return new();
        Log.Info("There is no sound device: the game is silent");
        return null;
    }

    /// <summary>Once a frame: feeds what repeats and lets go of what has ended.</summary>
    public void Update()
    {
        foreach ((int number, Voice voice) in voices)
        {
            voice.Update();
            if (voice.IsAtEnd)
                ended.Add(number);
        }
        foreach (int number in ended)
            Stop(number);
        ended.Clear();
    }

    public int Start(SoundSample sample, bool loop, VoiceMix mix)
    {
        Voice? voice = loop ? Repeat(sample) : PlayOnce(sample);
        if (voice == null)
            return 0;
        voice.Mix(mix);
        voices.Add(++lastVoice, voice);
        return lastVoice;
    }

    public void Change(int voice, VoiceMix mix) => voices.GetValueOrDefault(voice)?.Mix(mix);

    public void Pause(int voice, bool paused)
    {
        if (!voices.TryGetValue(voice, out Voice? found) || found.IsPaused == paused)
            return;
        found.IsPaused = paused;
        found.Pause(paused);
    }

    public void Stop(int voice)
    {
        if (voices.Remove(voice, out Voice? found))
            found.Free();
    }

    public bool IsPlaying(int voice) => voices.TryGetValue(voice, out Voice? found) && !found.IsAtEnd;

    public void Dispose()
    {
        foreach (Voice voice in voices.Values)
            voice.Free();
        foreach (Sound sound in sounds.Values)
            Raylib.UnloadSound(sound);
        Raylib.CloseAudioDevice();
    }

    private Once? PlayOnce(SoundSample sample)
    {
        if (!sounds.TryGetValue(sample, out Sound sound))
        {
            Raylib_cs.Wave wave = Raylib.LoadWaveFromMemory(".wav", sample.Wav);
            sounds[sample] = sound = Raylib.LoadSoundFromWave(wave);
            Raylib.UnloadWave(wave);
        }
        if (!Raylib.IsSoundValid(sound))
            return null;
        Sound alias = Raylib.LoadSoundAlias(sound);
        Raylib.PlaySound(alias);
        return new(alias);
    }

    private static Repeating? Repeat(SoundSample sample)
    {
        byte[] wav = GC.AllocateUninitializedArray<byte>(sample.Wav.Length, pinned: true);
        sample.Wav.CopyTo(wav, 0);
        Music music = Raylib.LoadMusicStreamFromMemory(".wav", wav);
        if (!Raylib.IsMusicValid(music))
            return null;
        music.Looping = true;
        Raylib.PlayMusicStream(music);
        return new(music, wav);
    }
}
