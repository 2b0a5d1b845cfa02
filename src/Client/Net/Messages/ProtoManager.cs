using KvPackSystem;

/// <summary>The schemas of the game's messages, from three configuration files that the servers have too.</summary>
public static class ProtoManager
{
    /// <summary>The schemas of the messages that the client sends, by route.</summary>
    public static JsonObject clientProtos { get; private set; } = [];

    /// <summary>The schemas of the messages that the client receives, by route.</summary>
    public static JsonObject serverProtos { get; private set; } = [];

    /// <summary>The numbers that are sent in place of routes.</summary>
    public static JsonObject dict { get; private set; } = [];

    /// <summary>At start-up, when the configuration files are there.</summary>
    public static void LoadProtos()
    {
        ConfigLoader files = ConfigLoader.Instance;
        InitOrignalProtos(
            Need(files.LoadJsonFile<JsonObject>("proto.clientProtos")),
            Need(files.LoadJsonFile<JsonObject>("proto.serverProtos")),
            Need(files.LoadJsonFile<JsonArray>("proto.dictionary"))
        );
    }

    /// <exception cref="ArgumentException">A route is listed twice.</exception>
    public static void InitOrignalProtos(JsonObject clientProto, JsonObject serverProto, JsonArray dictionary)
    {
        JsonObject numbers = NumberRoutes(clientProto, dictionary);
        foreach ((string route, object? message) in serverProto)
        {
            if (HasMessageID(route))
                AddMessageID((JsonObject)message!);
        }
        clientProtos = ParseAll(clientProto);
        serverProtos = ParseAll(serverProto);
        dict = numbers;
    }

    /// <summary>Numbers routes as the servers do: the client's in ordinal order, then the dictionary's.</summary>
    private static JsonObject NumberRoutes(JsonObject clientProto, JsonArray dictionary)
    {
        var numbers = new JsonObject();
        foreach (
            string route in clientProto.Keys.Order(StringComparer.Ordinal).Concat(dictionary.Select(item => $"{item}"))
        )
            numbers.Add(route, (long)numbers.Count + 1);
        return numbers;
    }

    private static bool HasMessageID(string route) => route.Split(' ').Length != 3 && route.Split('.').Length != 2;

    private static void AddMessageID(JsonObject message) => message["optional uInt32 msgID"] = (long)message.Count + 1;

    private static JsonObject ParseAll(JsonObject messages)
    {
        var parsed = new JsonObject();
        foreach ((string route, object? message) in messages)
            parsed.Add(route, Parse((JsonObject)message!));
        return parsed;
    }

    /// <summary>Parses the keys: "message Item", or "required uInt32 count" with the field's number.</summary>
    private static JsonObject Parse(JsonObject message)
    {
        var parsed = new JsonObject();
        var types = new JsonObject();
        var tags = new JsonObject();
        foreach ((string key, object? value) in message)
        {
            switch (key.Split(' '))
            {
                case ["message", var name]:
                    types[name] = Parse((JsonObject)value!);
                    break;
                // If several fields have the same number, only the first one counts.
                case ["required" or "optional" or "repeated", var type, var name] when tags.TryAdd($"{value}", name):
                    parsed[name] = new JsonObject
                    {
                        ["option"] = key[..key.IndexOf(' ')],
                        ["type"] = type,
                        ["tag"] = value,
                    };
                    break;
            }
        }
        parsed["__messages"] = types;
        parsed["__tags"] = tags;
        return parsed;
    }

    private static T Need<T>(T? file)
        where T : class =>
        file ?? throw new InvalidDataException("The messages of the game are unknown without this file");
}
