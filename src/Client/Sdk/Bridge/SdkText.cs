using System.Text.Json;

/// <summary>The JSON texts that are exchanged with the publisher's services.</summary>
internal static class SdkText
{
    private const string Hidden = "***";

    // Parts of the names of members with private data.
    private static readonly string[] secrets = ["token", "mobile", "phone", "password", "secret", "idcard"];

    /// <summary>Null for a text that is no JSON object.</summary>
    public static JsonObject? Read(string? text)
    {
        try
        {
            return JsonText.Parse(text ?? "") as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public static bool HasCode(JsonObject? answer) => answer?.GetValueOrDefault(SDKConstants.CALLBACKDATA_CODE) is long;

    /// <summary>The code of an answer; an error if it has none.</summary>
    public static long CodeOf(JsonObject? answer) =>
        HasCode(answer) ? (long)answer![SDKConstants.CALLBACKDATA_CODE]! : SDKConstants.STATUSCODE_ERROR;

    public static string Answer(int code) => new JsonObject { [SDKConstants.CALLBACKDATA_CODE] = code }.ToString();

    /// <summary>The text for the log, with private data masked.</summary>
    public static string ForLog(string? text) =>
        string.IsNullOrEmpty(text) ? ""
        : Read(text) is { } json ? MaskMembers(json).ToString()
        : $"({text.Length} characters)";

    private static object? Mask(object? value) =>
        value switch
        {
            JsonObject json => MaskMembers(json),
            JsonArray array => new JsonArray(array.Select(Mask)),
            string text when Read(text) is { } json => MaskMembers(json).ToString(),
            _ => value,
        };

    private static JsonObject MaskMembers(JsonObject json)
    {
        var shown = new JsonObject();
        foreach ((string key, object? value) in json)
            shown.Add(key, IsSecret(key) ? Hidden : Mask(value));
        return shown;
    }

    private static bool IsSecret(string key) =>
        secrets.Any(secret => key.Contains(secret, StringComparison.OrdinalIgnoreCase));
}
