using KvPackSystem;

/// <summary>What the game's messages hold, read from three configuration files that the servers have too.</summary>
public static class ProtoManager
{
    /// <summary>For what this side sends: each route's fields.</summary>
    public static JsonObject clientProtos { get; private set; } = [];

    /// <summary>The descriptions of the messages that the client receives.</summary>
    public static JsonObject serverProtos { get; private set; } = [];

    /// <summary>Numbers that travel in place of routes.</summary>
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

    /// <exception cref="ArgumentException">A route comes twice.</exception>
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

    /// <summary>Both sides count the same way: the client's routes by their letters' codes, then the dictionary's.</summary>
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

    /// <summary>Takes the keys apart: "message Item", or "required uInt32 count" with the field's number.</summary>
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
                // A number belongs to the first field that has it.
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
