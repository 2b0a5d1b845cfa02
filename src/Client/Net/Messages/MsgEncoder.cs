/*
 * Checks a message for missing required fields and then writes it in the form that MsgDecoder
 * reads. Encode first lets the FindMissing pair walk the message and the messages nested in it;
 * only if nothing is missing does Write go through the entries, with WriteArray and WriteValue
 * calling back into Write for nested messages. All of them append to one MessageWriter, passed by
 * reference so that its position and buffer carry over.
 */
using System.Globalization;
using Engine;

namespace Korlink.Protobuf;

/// <summary>Writes messages by their schemas: each field's key and value, in the order of the message.</summary>
public sealed class MsgEncoder(JsonObject protos)
{
    private readonly Dictionary<string, MessageSchema> schemas = MessageSchema.ReadAll(protos);

    public bool Knows(string route) => schemas.ContainsKey(route);

    /// <summary>Writes nothing if a required field is missing.</summary>
    /// <exception cref="SystemException">A value can't be converted to the type of its field.</exception>
    public void Encode(string route, JsonObject msg, ref MessageWriter target)
    {
        MessageSchema schema = schemas[route];
        // This comes before the first byte is written, because the writer offers no way to take
        // bytes back.
        if (FindMissing(msg, schema) is { } missing)
            Log.Warning($"[Korlink]{route} goes out empty: the required field {missing} is missing");
        else
            Write(msg, schema, ref target);
    }

    private static string? FindMissing(JsonObject message, MessageSchema schema)
    {
        foreach (Field field in schema.Checked)
        {
            bool isThere = message.TryGetValue(field.Name, out object? value);
            if (field.IsRequired && !isThere)
                return field.Name;
            // Names join into a path on the way out: a missing id inside the field item is
            // reported as item.id.
            if (!field.IsRequired && isThere && FindMissing(value, field) is { } missing)
                return $"{field.Name}.{missing}";
        }
        return null;
    }

    /// <summary>Looks into the messages that a field holds.</summary>
    private static string? FindMissing(object? value, Field field)
    {
        if (field.Message == null)
            return null;
        // A null value counts as an empty message here, so the first required field of its schema
        // is reported as missing.
        if (!field.IsRepeated)
            return FindMissing(ToMessage(value), field.Message);
        foreach (object? item in ToArray(value))
        {
            if (FindMissing(ToMessage(item), field.Message) is { } missing)
                return missing;
        }
        return null;
    }

    private static void Write(JsonObject message, MessageSchema schema, ref MessageWriter target)
    {
        foreach ((string name, object? value) in message)
        {
            // Entries that the schema doesn't know are dropped without a warning.
            if (schema.Find(name) is not { } field)
                continue;
            if (field.IsRepeated)
                WriteArray(ToArray(value), field, ref target);
            else
            {
                target.WriteUInt32(field.Key);
                WriteValue(value, field, ref target);
            }
        }
    }

    private static void WriteArray(JsonArray values, Field field, ref MessageWriter target)
    {
        // An empty array leaves not even a key, so the receiver's message lacks the field
        // altogether.
        if (values.Count == 0)
            return;
        target.WriteUInt32(field.Key);
        // The key stands once for the whole array: three values of a uInt32 field with tag 2 go
        // out as 16, 3 and then the values.
        target.WriteUInt32((uint)values.Count);
        foreach (object? value in values)
            WriteValue(value, field, ref target);
    }

    private static void WriteValue(object? value, Field field, ref MessageWriter target)
    {
        IFormatProvider plain = CultureInfo.InvariantCulture;
        switch (field.Kind)
        {
            case ValueKind.UInt32:
                target.WriteUInt32(Convert.ToUInt32(value, plain));
                break;
            case ValueKind.SInt32:
                target.WriteSInt32(Convert.ToInt32(value, plain));
                break;
            case ValueKind.Float:
                target.WriteFloat((float)ToDouble(value));
                break;
            case ValueKind.Double:
                target.WriteDouble(ToDouble(value));
                break;
            case ValueKind.String:
                target.WriteString(Convert.ToString(JsonText.RefuseTable(value), plain) ?? "");
                break;
            case ValueKind.Byte:
                target.WriteByte(Convert.ToByte(value, plain));
                break;
            // For a type without a schema only the key is written, which is what the other side expects.
            case ValueKind.Message when field.Message != null:
                // The length of the nested message is known only once it is written. InsertLength
                // then shifts it to make room: 200 bytes move up by two, as 200 needs two groups
                // of seven bits. The start is kept as a position because the writer may change
                // buffers meanwhile.
                int start = target.Length;
                Write(ToMessage(value), field.Message, ref target);
                target.InsertLength(start);
                break;
        }
    }

    private static JsonObject ToMessage(object? value) => (JsonObject?)JsonText.RefuseTable(value) ?? [];

    private static JsonArray ToArray(object? value) => (JsonArray?)JsonText.RefuseTable(value) ?? [];

    /// <summary>Rounds to 15 digits, as if the number were sent as text.</summary>
    private static double ToDouble(object? value)
    {
        IFormatProvider plain = CultureInfo.InvariantCulture;
        // A float goes through its own short text: 0.1f becomes 0.1, whereas a plain cast would
        // give 0.10000000149.
        if (value is float single)
            return double.Parse(single.ToString(plain), plain);
        double number = Convert.ToDouble(value, plain);
        // The sum of 0.1 and 0.2 is 0.30000000000000004, which fails the check and is rounded to
        // 0.3 by way of text.
        return HasFewDigits(number) ? number : double.Parse(number.ToString("G15", plain), plain);
    }

    /// <summary>Whether the number has few enough digits already, which saves writing and parsing a text.</summary>
    private static bool HasFewDigits(double number)
    {
        const double Fraction = 1e6;
        double whole = Math.Round(number * Fraction);
        // Below 1e15 the scaled number has at most 15 digits, and dividing back proves that
        // nothing was lost: 1.5 gives 1500000 and again 1.5. NaN fails the comparison and takes
        // the way through text.
        return Math.Abs(whole) < 1e15 && whole / Fraction == number;
    }
}
