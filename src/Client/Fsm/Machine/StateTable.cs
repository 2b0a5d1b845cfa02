using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

/// <summary>Reads the tables about states, which are JSON texts.</summary>
internal static class StateTable
{
    private static readonly JsonSerializerOptions strictly = new()
    {
        AllowTrailingCommas = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        ReadCommentHandling = JsonCommentHandling.Skip,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    /// <summary>Null without a text, and for an invalid one.</summary>
    public static T? Read<T>(TextAsset? text)
        where T : class => text.IsAlive() ? Read<T>(text.Name, text.Text) : null;

    /// <summary>Null for a text with anything wrong or missing, which is logged with its place.</summary>
    public static T? Read<T>(string name, string json)
        where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(json.TrimStart('\uFEFF'), strictly);
        }
        catch (JsonException exception)
        {
            Log.Warning($"State table [{name}] can't be used: {exception.Describe()}");
            return null;
        }
    }
}
