using System.Globalization;

namespace Korlink.Protobuf;

/// <summary>The fields of one kind of message, by name and by tag.</summary>
internal sealed class MessageSchema
{
    private readonly Dictionary<string, MessageSchema> ownTypes = [];
    private readonly Dictionary<string, Field> fields = [];
    private readonly Dictionary<uint, Field> fieldsByTag = [];

    /// <summary>Reads a definition in the form that <see cref="ProtoManager"/> makes.</summary>
    public MessageSchema(JsonObject definition)
    {
        foreach ((string name, object? value) in definition)
        {
            if (value is JsonObject info && info.ContainsKey("option"))
                fields.Add(name, new(name, info));
        }
        foreach ((string name, object? type) in Part(definition, "__messages"))
            ownTypes.Add(name, new((JsonObject)type!));
        foreach ((string tag, object? name) in Part(definition, "__tags"))
        {
            if (fields.TryGetValue((string)name!, out Field? field))
                fieldsByTag.Add(uint.Parse(tag, CultureInfo.InvariantCulture), field);
        }
        Checked = [.. fields.Values.Where(field => field.IsRequired || field.Kind == ValueKind.Message)];
    }

    /// <summary>The fields to check before sending: required ones, and those that hold messages.</summary>
    public Field[] Checked { get; }

    public int FieldCount => fields.Count;

    public Field? Find(string name) => fields.GetValueOrDefault(name);

    public Field? Find(uint tag) => fieldsByTag.GetValueOrDefault(tag);

    /// <summary>Sets the schemas of messages in fields: the message's own types come first, then shared ones.</summary>
    public void Link(Dictionary<string, MessageSchema> shared)
    {
        foreach (Field field in fields.Values)
            field.Message = ownTypes.GetValueOrDefault(field.Type) ?? shared.GetValueOrDefault(field.Type);
        foreach (MessageSchema type in ownTypes.Values)
            type.Link(shared);
    }

    /// <summary>All messages of one direction, by route or by the name of a shared type.</summary>
    public static Dictionary<string, MessageSchema> ReadAll(JsonObject protos)
    {
        const string SharedType = "message ";
        var all = new Dictionary<string, MessageSchema>();
        foreach ((string key, object? definition) in protos)
            all[key.StartsWith(SharedType) ? key[SharedType.Length..] : key] = new((JsonObject)definition!);
        foreach (MessageSchema message in all.Values)
            message.Link(all);
        return all;
    }

    private static JsonObject Part(JsonObject definition, string name) =>
        definition.GetValueOrDefault(name) as JsonObject ?? [];
}
