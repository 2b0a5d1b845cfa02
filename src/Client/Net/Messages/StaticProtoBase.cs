/*
 * Gives message classes shared steps for writing and reading their fields as tagged binary values.
 * A subclass's EncodeFields calls the Encode helpers; Decode reads one key at a time and hands its
 * tag to the subclass's DecodeField. That method must consume exactly the value, since the next
 * key is read right behind it. Nested messages go through the same two methods.
 */
namespace Korlink.Protobuf;

/// <summary>A message with a class of its own, which knows its fields without a schema.</summary>
public abstract class StaticProtoBase
{
    protected delegate void Writer<T>(ref MessageWriter target, T value);

    protected delegate T Reader<T>(ref MessageReader source);

    public abstract void EncodeFields(ref MessageWriter target);

    /// <exception cref="FormatException">The bytes aren't such a message.</exception>
    public void Decode(MessageReader source)
    {
        while (!source.IsAtEnd)
            DecodeField(source.ReadUInt32() >> 3, ref source);
    }

    /// <summary>Reads the value of one field, or throws if it doesn't know the tag.</summary>
    protected abstract void DecodeField(uint tag, ref MessageReader source);

    protected static void EncodeUint(ref MessageWriter target, uint tag, uint value)
    {
        // The low three bits of a key hold the wire type, here 0 for a varint, and the tag sits
        // above them. A double with tag 3 gets the key 3 << 3 | 1 = 25, from which Decode recovers
        // 25 >> 3 = 3.
        target.WriteUInt32(tag << 3);
        target.WriteUInt32(value);
    }

    protected static void EncodeInt(ref MessageWriter target, uint tag, int value)
    {
        target.WriteUInt32(tag << 3);
        target.WriteSInt32(value);
    }

    protected static void EncodeDouble(ref MessageWriter target, uint tag, double value)
    {
        target.WriteUInt32(tag << 3 | 1);
        target.WriteDouble(value);
    }

    protected static void EncodeFloat(ref MessageWriter target, uint tag, float value)
    {
        target.WriteUInt32(tag << 3 | 5);
        target.WriteFloat(value);
    }

    protected static void EncodeString(ref MessageWriter target, uint tag, string value)
    {
        target.WriteUInt32(tag << 3 | 2);
        target.WriteString(value);
    }

    protected static void EncodeObject(ref MessageWriter target, uint tag, StaticProtoBase? value)
    {
        target.WriteUInt32(tag << 3 | 2);
        WriteObject(ref target, value);
    }

    protected static void EncodeArray<T>(
        ref MessageWriter target,
        uint tag,
        IReadOnlyCollection<T> values,
        Writer<T> write
    )
    {
        target.WriteUInt32(tag << 3 | 2);
        // This counts elements, not bytes. They follow without keys of their own, so DecodeArray
        // needs a reader for the same type.
        target.WriteUInt32((uint)values.Count);
        foreach (T value in values)
            write(ref target, value);
    }

    protected static void WriteObject(ref MessageWriter target, StaticProtoBase? value)
    {
        // The length is known only once the fields are written, so it is inserted before them
        // afterwards. Null writes no fields and gets length 0.
        int start = target.Length;
        value?.EncodeFields(ref target);
        target.InsertLength(start);
    }

    /// <summary>Null for a message without any field.</summary>
    protected static T? DecodeObject<T>(ref MessageReader source)
        where T : StaticProtoBase, new()
    {
        uint length = source.ReadUInt32();
        if (length == 0)
            return null;
        var value = new T();
        // The nested reader holds only this message's bytes, which ends its loop before the outer
        // message's next field.
        value.Decode(new(source.ReadBytes(length)));
        return value;
    }

    protected static T[] DecodeArray<T>(ref MessageReader source, Reader<T> read)
    {
        var values = new T[source.ReadCount()];
        for (int i = 0; i < values.Length; i++)
            values[i] = read(ref source);
        return values;
    }
}
