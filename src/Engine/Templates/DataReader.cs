/*
 * Converts parsed JSON into typed values and stores them in objects by reflection. Parse checks a
 * file's text and returns a document with an object at its root; Fill and Set then write the
 * members that it names. Read chooses a method by the type's kind, and nested lists and records
 * lead back to Read or Set. When a value is refused, each level that the exception passes puts its
 * member name or index in front, so that the message shows the whole path.
 */
using System.Reflection;
using System.Text.Json;
using System.Text.Unicode;

namespace Engine;

/// <summary>Finds the object that a string in a data file refers to; null if there is none.</summary>
internal delegate EngineObject? ReferenceFinder(string text, Type type);

/// <summary>Turns the JSON of one file into values of given types.</summary>
/// <param name="unread">Called for members that the file sets but no code reads.</param>
internal sealed class DataReader(ReferenceFinder findReference, Action<string>? unread = null)
{
    /// <summary>
    /// A name that occurs twice in one object makes the text invalid, so neither value is dropped
    /// silently.
    /// </summary>
    public static readonly JsonDocumentOptions Format = new()
    {
        AllowTrailingCommas = true,
        CommentHandling = JsonCommentHandling.Skip,
        AllowDuplicateProperties = false,
    };

    /// <summary>Parses a file's text; it must hold an object in braces.</summary>
    public static JsonDocument Parse(ReadOnlyMemory<byte> text)
    {
        // Checked first because the JSON parser can let bad bytes within strings pass, which would
        // then fail only when the string is read.
        if (!Utf8.IsValid(text.Span))
            throw new DataException("not valid UTF-8");
        try
        {
            // The document goes on reading from this memory, so the caller must leave the bytes
            // unchanged while it is in use.
            var document = JsonDocument.Parse(text, Format);
            return document.RootElement.ValueKind == JsonValueKind.Object
                ? document
                : throw Expected("an object in braces", document.RootElement);
        }
        catch (JsonException exception)
        {
            throw new DataException($"not valid JSON: {exception.Describe()}", exception);
        }
    }

    public static DataException Expected(string what, JsonElement found)
    {
        string text = found.GetRawText();
        return new($"expected {what}, found {(text.Length > 60 ? text[..60] + "..." : text)}");
    }

    /// <summary>Sets the members that a JSON object names; the others keep their values.</summary>
    public void Fill(object owner, JsonElement json, string? except = null)
    {
        // Members are set in the file's order. If one is refused, those before it keep their new
        // values.
        foreach (JsonProperty property in json.EnumerateObject())
        {
            if (property.Name != except)
                Set(owner, property.Name, property.Value);
        }
    }

    /// <summary>Sets one data member.</summary>
    public void Set(object owner, string name, JsonElement json)
    {
        try
        {
            DataMember member =
                DataType.Of(owner.GetType()).FindMember(name)
                ?? throw new DataException(
                    $"{owner.GetType().Name} has no such data (a public or [Data] member whose type is data too)"
                );
            // The present value is fetched only when a record is to be filled. Storing the result
            // again matters for structs, since Get returns a boxed copy.
            member.Set(owner, Read(json, member.Type, () => member.Get(owner)));
            if (unread != null && member.IsUnread)
                unread($"{owner.GetType().Name}.{name}");
        }
        catch (DataException exception)
        {
            // Names are added from the inside out: a bad x in the second item of points becomes
            // ".x", then "[1].x", then ".points[1].x".
            exception.AddField("." + name);
            throw;
        }
        catch (Exception exception)
        {
            // Other failures, such as a fixed-point number too large for its integer, get a
            // position this way too, and keep their cause.
            var refused = new DataException(exception.Message, exception);
            refused.AddField("." + name);
            throw refused;
        }
    }

    /// <summary>
    /// There is no owner and thus no present value, so records are created anew. JSON null gives
    /// null for a reference type, despite the return type.
    /// </summary>
    public T Read<T>(JsonElement json) => (T)Read(json, DataType.Of(typeof(T)), static () => null)!;

    private object? Read(JsonElement json, DataType type, Func<object?> current)
    {
        // A Nullable is a value type as well, so its null is dealt with in ReadPlain.
        if (json.ValueKind == JsonValueKind.Null && !type.Type.IsValueType)
            return null;
        return type.Kind switch
        {
            DataKind.Reference => ReadReference(json, type.Type),
            DataKind.Array or DataKind.List => ReadItems(json, type),
            DataKind.Record when PlainValues.Find(type.Type) == null => ReadRecord(json, type.Type, current()),
            _ => ReadPlain(json, type.Type, current),
        };
    }

    private EngineObject? ReadReference(JsonElement json, Type type)
    {
        if (json.ValueKind != JsonValueKind.String)
            throw Expected($"the name or path of a {type.Name}", json);
        // If the finder returns null, that becomes the value; no error is raised here.
        return findReference(json.GetString()!, type);
    }

    private object ReadItems(JsonElement json, DataType type)
    {
        if (json.ValueKind == JsonValueKind.String && type.Type == typeof(byte[]))
            return json.TryGetBytesFromBase64(out byte[]? bytes) ? bytes : throw Expected("bytes as Base64", json);
        if (json.ValueKind != JsonValueKind.Array)
            throw Expected($"a list of {type.Element!.Type.Name}", json);
        // The list is built anew, so its records start from fresh objects and not from the items
        // that the member held before.
        var items = Array.CreateInstance(type.Element!.Type, json.GetArrayLength());
        int next = 0;
        foreach (JsonElement item in json.EnumerateArray())
        {
            try
            {
                items.SetValue(Read(item, type.Element, static () => null), next);
            }
            catch (DataException exception)
            {
                exception.AddField($"[{next}]");
                throw;
            }
            next++;
        }
        // The array is passed as a single constructor argument, because its static type is Array
        // and not object[]; the list type needs a constructor that accepts it.
        return type.Kind == DataKind.Array ? items : Activator.CreateInstance(type.Type, items)!;
    }

    /// <summary>A JSON object changes only the members that it names. A struct may also be a list.</summary>
    private object ReadRecord(JsonElement json, Type type, object? current)
    {
        // An existing class instance is changed in place, which everything else that refers to it
        // will see. Without one, the type needs a parameterless constructor.
        object record = current ?? Activator.CreateInstance(type)!;
        // Braces are tested first, so a fixed-point struct written that way takes its members as
        // they stand, without the factor.
        if (json.ValueKind == JsonValueKind.Object)
            Fill(record, json);
        else if (type.GetCustomAttribute<FixedPointAttribute>() is { } scale)
            FillFixedPoint(record, json, scale.One);
        else if (type.IsValueType && json.ValueKind == JsonValueKind.Array)
            FillInOrder(record, json);
        else
            throw Expected($"a {type.Name} in braces", json);
        return record;
    }

    private void FillInOrder(object record, JsonElement json)
    {
        // Values are matched by position: [1, 2] sets the first member to 1 and the second to 2.
        // Reordering the struct's members therefore changes what existing files mean.
        DataMember[] members = MembersFor(record, json, json.GetArrayLength());
        for (int i = 0; i < members.Length; i++)
            Set(record, members[i].Name, json[i]);
    }

    private static void FillFixedPoint(object record, JsonElement json, int one)
    {
        // A lone number is treated as a list of one, which suits a struct with a single member.
        JsonElement[] numbers = json.ValueKind == JsonValueKind.Array ? [.. json.EnumerateArray()] : [json];
        DataMember[] members = MembersFor(record, json, numbers.Length);
        for (int i = 0; i < members.Length; i++)
        {
            if (numbers[i].ValueKind != JsonValueKind.Number || !numbers[i].TryGetDecimal(out decimal number))
                throw Expected("a number", numbers[i]);
            // Decimal arithmetic keeps fractions such as 0.1 exact. Halves round to the even
            // neighbour: with a factor of 1000, 1.2345 becomes 1234.5 and is stored as 1234.
            members[i].Set(record, Convert.ChangeType(decimal.Round(number * one), members[i].Type.Type));
        }
    }

    private static DataMember[] MembersFor(object record, JsonElement json, int count)
    {
        DataMember[] members = DataType.Of(record.GetType()).Members;
        return members.Length == count
            ? members
            : throw Expected($"{members.Length} values ({string.Join(", ", members.Select(m => m.Name))})", json);
    }

    private object? ReadPlain(JsonElement json, Type type, Func<object?> current)
    {
        // A boxed Nullable is either null or a box of the inner type, so the present value also
        // fits the inner call.
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return json.ValueKind == JsonValueKind.Null ? null : ReadPlain(json, inner, current);
        if (type.IsEnum)
            return ReadEnum(json, type);
        if (PlainValues.Find(type) is not { } plain)
            return ReadRecord(json, type, current());
        if (plain.Read(json) is { } value)
            return value;
        // Types with a short form can also be written as an object or a list.
        bool isWrittenOut = json.ValueKind is JsonValueKind.Object or JsonValueKind.Array;
        // Primitives and strings have no members to fill, so a list or object in their place is
        // refused.
        return isWrittenOut && !type.IsPrimitive && type != typeof(string)
            ? ReadRecord(json, type, current())
            : throw Expected(plain.Expected, json);
    }

    private static object ReadEnum(JsonElement json, Type type)
    {
        // Lists are joined with commas, the form in which Enum.TryParse combines names:
        // ["Portrait", "LandscapeLeft"] gives 1 | 4 = 5.
        string? text = json.ValueKind switch
        {
            JsonValueKind.String => json.GetString(),
            JsonValueKind.Number => json.GetRawText(),
            JsonValueKind.Array => string.Join(',', json.EnumerateArray()),
            _ => null,
        };
        // TryParse also accepts numbers that no name stands for, so an ordinary enum must define
        // the value. Flags are exempt, as a combination such as 5 needs no name of its own.
        return
            Enum.TryParse(type, text, ignoreCase: false, out object? value)
            && (Enum.IsDefined(type, value) || type.IsDefined(typeof(FlagsAttribute)))
            ? value
            : throw Expected($"one of {string.Join(", ", Enum.GetNames(type))}", json);
    }
}
