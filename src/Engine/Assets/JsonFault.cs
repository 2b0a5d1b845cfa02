using System.Text.Json;

namespace Engine;

/// <summary>Describes faults in JSON texts.</summary>
public static class JsonFault
{
    /// <summary>What is wrong, and where as editors count: from 1.</summary>
    public static string Describe(this JsonException exception) =>
        exception is { LineNumber: { } line, BytePositionInLine: { } position }
            ? $"line {line + 1}, column {position + 1}: {exception.Message.Split(" Path: ", 2)[0].Split(" LineNumber: ", 2)[0]}"
            : exception.Message;
}
