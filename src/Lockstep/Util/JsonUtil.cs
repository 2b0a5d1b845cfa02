/*
 * Wraps Newtonsoft.Json with one group of settings for reading and one for writing, which share
 * their converters. ToObject reads numbers through RawNumberConverter and WholeNumberReader, which
 * throw on input they can't take exactly as meant. ToJson writes through RawNumberConverter as
 * well, while FieldsOfValues picks the members to write.
 */
using System.Reflection;
using Lockstep.Math;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lockstep.Util;

/// <summary>Converts objects to and from JSON, with fixed-point numbers as raw values: 15000 is 1.5.</summary>
public static class JsonUtil
{
    private static readonly JsonConverter[] converters = [new RawNumberConverter(), new WholeNumberReader()];

    /// <summary>
    /// Without DateParseHandling.None, the reader would turn text that looks like a date into a
    /// date, and a string could come back in another format.
    /// </summary>
    private static readonly JsonSerializerSettings readSettings = new()
    {
        Converters = converters,
        DateParseHandling = DateParseHandling.None,
    };

    private static readonly JsonSerializerSettings writeSettings = new()
    {
        Converters = converters,
        ContractResolver = new FieldsOfValues(),
    };

    /// <summary>
    /// The JSON text null gives a null object for a class, which ends in the exception, so callers
    /// needn't check the result.
    /// </summary>
    public static T ToObject<T>(string txt) =>
        JsonConvert.DeserializeObject<T>(txt, readSettings)
        ?? throw new JsonSerializationException($"The JSON text holds no {typeof(T).Name}.");

    public static string ToJson(object? obj) => JsonConvert.SerializeObject(obj, writeSettings);

    /// <summary>
    /// The notation decides the meaning: 15000 is read as 1.5, but 15000.0 as fifteen thousand.
    /// Integers beyond 32 bits, strings and null throw.
    /// </summary>
    private class RawNumberConverter : JsonConverter<LFloat>
    {
        public override void WriteJson(JsonWriter writer, LFloat value, JsonSerializer serializer) =>
            writer.WriteValue(value.RawValue);

        /// <summary>A fraction can't be a raw value, so that it counts as the number itself.</summary>
        public override LFloat ReadJson(
            JsonReader reader,
            Type objectType,
            LFloat existingValue,
            bool hasExistingValue,
            JsonSerializer serializer
        ) =>
            reader.Value switch
            {
                long raw and >= int.MinValue and <= int.MaxValue => LFloat.FromRaw(raw),
                double number when System.Math.Abs(number) < long.MaxValue / LFloat.Precision => number,
                _ => throw new JsonSerializationException(
                    $"'{reader.Path}' is no 32-bit raw value: {reader.Value ?? reader.TokenType}"
                ),
            };
    }

    /// <summary>Refuses fractions, which would be rounded.</summary>
    private class WholeNumberReader : JsonConverter<long>
    {
        /// <summary>
        /// Makes the serializer write longs in its usual way instead of calling WriteJson, which
        /// only throws.
        /// </summary>
        public override bool CanWrite => false;

        public override void WriteJson(JsonWriter writer, long value, JsonSerializer serializer) =>
            throw new NotSupportedException();

        /// <summary>
        /// Even 2.0 is refused, since the reader delivers it as a double. An integer too large for
        /// 64 bits arrives as another type and is refused too.
        /// </summary>
        public override long ReadJson(
            JsonReader reader,
            Type objectType,
            long existingValue,
            bool hasExistingValue,
            JsonSerializer serializer
        ) =>
            reader.Value is long whole
                ? whole
                : throw new JsonSerializationException(
                    $"'{reader.Path}' is no whole number: {reader.Value ?? reader.TokenType}"
                );
    }

    /// <summary>Writes only the fields of structs, since their properties repeat the same data.</summary>
    private class FieldsOfValues : DefaultContractResolver
    {
        protected override List<MemberInfo> GetSerializableMembers(Type objectType)
        {
            List<MemberInfo> members = base.GetSerializableMembers(objectType);
            List<MemberInfo> fields = members.FindAll(member => member is FieldInfo);
            // A struct without serializable fields keeps its properties, or else it would be
            // written as an empty object.
            return objectType.IsValueType && fields.Count > 0 ? fields : members;
        }
    }
}

public static class JsonExtension
{
    /// <summary>
    /// Also works on null, which gives the text null.
    /// </summary>
    public static string ToJson(this object? obj) => JsonUtil.ToJson(obj);
}
