/*
 * Saves a clip to a stream and builds it again. Write and the private Read walk the same fields in
 * the same order with no markers between them, so a change to one side needs the same change on
 * the other and a new Version. WriteKeys and ReadKeys handle the layout shared by all key lists
 * and take a delegate for the value type. Key times depend on the clip's length, which is
 * therefore stored before them.
 */
using System.Text;

namespace Engine;

// The stored form. Numbers are little-endian; texts have their length before them.
//   "KCLP", version (byte), wrap mode (byte), length, frame rate (floats)
//   events: count (ushort), then function, text, time (float)
//   tracks: count (ushort), then bone, and positions, rotations and scales, each as
//     count (ushort), the keys' times as parts of the length (ushorts), the values:
//     three floats, or for rotations four shorts
public sealed partial class AnimationClip
{
    private static readonly byte[] Signature = "KCLP"u8.ToArray();
    /// <summary>
    /// Read accepts only this exact number, so raising it makes clips stored earlier unreadable.
    /// </summary>
    private const byte Version = 1;

    public void Write(Stream stream)
    {
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write(Signature);
        writer.Write(Version);
        writer.Write((byte)WrapMode);
        writer.Write(Length);
        writer.Write(FrameRate);
        WriteCount(writer, events.Count);
        foreach (AnimationEvent item in events)
        {
            writer.Write(item.Function);
            writer.Write(item.Text);
            writer.Write(item.Time);
        }
        WriteCount(writer, Tracks.Length);
        foreach (BoneTrack track in Tracks)
        {
            writer.Write(track.Bone);
            WriteKeys(writer, track.Positions, WriteVector);
            WriteKeys(writer, track.Rotations, WriteRotation);
            WriteKeys(writer, track.Scales, WriteVector);
        }
    }

    /// <summary>Throws <see cref="InvalidDataException"/> for anything but a whole clip.</summary>
    public static AnimationClip Read(Stream stream, string name)
    {
        // Cut-off or malformed data surfaces here as one exception type. InvalidDataException
        // isn't an IOException, so those thrown further in pass the filter with their own
        // messages.
        try
        {
            using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
            return Read(reader, name);
        }
        catch (Exception exception) when (exception is EndOfStreamException or FormatException or IOException)
        {
            throw new InvalidDataException($"Clip {name} is damaged: {exception.Message}", exception);
        }
    }

    private static AnimationClip Read(BinaryReader reader, string name)
    {
        // ReadBytes returns fewer bytes at the end of a stream instead of throwing, so a very
        // short stream also ends up here as "not a clip".
        if (!reader.ReadBytes(Signature.Length).AsSpan().SequenceEqual(Signature))
            throw new InvalidDataException($"{name} is not a clip");
        byte version = reader.ReadByte();
        if (version != Version)
            throw new InvalidDataException($"Clip {name} has format {version}; this game reads {Version}");

        var wrapMode = (WrapMode)reader.ReadByte();
        float length = reader.ReadSingle();
        float frameRate = reader.ReadSingle();
        // A cast accepts any byte, hence the IsDefined check. The range test is negated as a whole
        // because comparisons with NaN are false, so NaN is refused too.
        if (
            !Enum.IsDefined(wrapMode)
            || !(length >= 0f && float.IsFinite(length) && frameRate > 0f && float.IsFinite(frameRate))
        )
            throw new InvalidDataException($"Clip {name} has a length or frame rate that can't be");

        // Arguments and initializers run from left to right, which keeps the reads below in stored
        // order.
        var events = new AnimationEvent[reader.ReadUInt16()];
        for (int i = 0; i < events.Length; i++)
            events[i] = new(reader.ReadString(), reader.ReadString(), reader.ReadSingle());
        var tracks = new BoneTrack[reader.ReadUInt16()];
        for (int i = 0; i < tracks.Length; i++)
            tracks[i] = new(reader.ReadString())
            {
                Positions = ReadKeys(reader, length, ReadVector),
                Rotations = ReadKeys(reader, length, ReadRotation),
                Scales = ReadKeys(reader, length, ReadVector),
            };

        var clip = new AnimationClip(name, length)
        {
            FrameRate = frameRate,
            WrapMode = wrapMode,
            Tracks = tracks,
        };
        // AddEvent clamps each time to the clip and sorts it in; events at equal times keep their
        // stored order.
        foreach (AnimationEvent item in events)
            clip.AddEvent(item);
        return clip;
    }

    /// <summary>
    /// Times lose precision: in a clip of 2 seconds, 0.5 becomes 0.25 * 65535, rounded to 16384,
    /// and returns as about 0.500008. Times outside the clip move to its nearest end, and a length
    /// of 0 stores 0 to avoid dividing by it.
    /// </summary>
    private void WriteKeys<T>(BinaryWriter writer, Keys<T> keys, Action<BinaryWriter, T> write)
    {
        WriteCount(writer, keys.Count);
        foreach (float time in keys.Times)
            writer.Write(
                Length == 0f ? (ushort)0 : (ushort)MathF.Round(Mathf.Clamp01(time / Length) * ushort.MaxValue)
            );
        foreach (T value in keys.Values)
            write(writer, value);
    }

    private static Keys<T> ReadKeys<T>(BinaryReader reader, float length, Func<BinaryReader, T> read)
    {
        int count = reader.ReadUInt16();
        if (count == 0)
            return Keys<T>.None;
        var times = new float[count];
        var values = new T[count];
        for (int i = 0; i < count; i++)
            times[i] = length * (reader.ReadUInt16() / (float)ushort.MaxValue);
        // Keys.Find relies on rising times. Equal ones are allowed, since rounding can merge close
        // neighbours.
        for (int i = 1; i < count; i++)
        {
            if (times[i] < times[i - 1])
                throw new FormatException("keys out of order");
        }
        for (int i = 0; i < count; i++)
            values[i] = read(reader);
        return new(times, values);
    }

    private void WriteCount(BinaryWriter writer, int count)
    {
        // Without this check the cast would wrap, and 65536 entries would be stored as 0.
        if (count > ushort.MaxValue)
            throw new InvalidOperationException($"Clip {Name} has {count} keys, tracks or events in one list");
        writer.Write((ushort)count);
    }

    private static void WriteVector(BinaryWriter writer, Vector3 value)
    {
        writer.Write(value.x);
        writer.Write(value.y);
        writer.Write(value.z);
    }

    private static Vector3 ReadVector(BinaryReader reader) =>
        new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    /// <summary>
    /// Normalizing first keeps each part within -1 to 1, so it fits a short: 0.7071 is stored as
    /// 23170.
    /// </summary>
    private static void WriteRotation(BinaryWriter writer, Quaternion value)
    {
        value = value.Normalized;
        writer.Write(Pack(value.x));
        writer.Write(Pack(value.y));
        writer.Write(Pack(value.z));
        writer.Write(Pack(value.w));

        static short Pack(float part) => (short)MathF.Round(part * short.MaxValue);
    }

    /// <summary>
    /// The shorts go in unscaled; normalizing removes their common factor.
    /// </summary>
    private static Quaternion ReadRotation(BinaryReader reader) =>
        new Quaternion(reader.ReadInt16(), reader.ReadInt16(), reader.ReadInt16(), reader.ReadInt16()).Normalized;
}
