/*
 * Turns player events into log lines with a common prefix, and passes some of them on to the
 * publisher as well. The plain methods only format their arguments and end in Write. The
 * JsonObject overload of Event and ModuleConversion go through Send, which hands the serialized
 * attributes to the publisher before it logs them. Scripts pass tables, which MakeAttrs or
 * MakeJosnAttrs converts first, so the method they choose decides whether an event goes beyond the
 * log. No state is kept between calls: begin and end events are independent lines, neither paired
 * nor timed here.
 */
using System.Globalization;
using Engine;
using Lua;

/// <summary>Reports what players do. Only events with a JSON object are sent; the others are just logged.</summary>
public static class DataTrackHelper
{
    /// <summary>
    /// The event ID that ModuleConversion sends for every step; the steps differ only in their
    /// attributes.
    /// </summary>
    private const string GameLogin = "pellory_game_login";

    public static void CreateAcount(string accountName) => Write($"Create Account: [accountName = {accountName}]");

    public static void StartLevel(string level) => Write($"StartLevel: [level = {level}]");

    public static void FinishLevel(string level) => Write($"FinishLevel: [level = {level}]");

    public static void FailLevel(string level) => Write($"FailLevel: [level = {level}]");

    /// <summary>Scripts call it; there is nothing to do.</summary>
    public static void SetUserLevel(int level) { }

    public static void Pay(double cash, int source, double coin) =>
        Write($"Pay: [cash = {cash}], [source = {source}], [coin = {coin}]");

    public static void Pay(double cash, int source, string item, int amount, double price) =>
        Write($"Pay: [cash = {cash}], [source = {source}], [item = {item}], [amount = {amount}], [price = {price}]");

    public static void Buy(string item, int amount, double price) =>
        Write($"Buy: [item = {item}], [amount = {amount}], [price = {price}]");

    public static void Use(string item, int amount, double price) =>
        Write($"Use: [item = {item}], [amount = {amount}], [price = {price}]");

    public static void Bonus(double coin, int source) => Write($"Bonus: [coin = {coin}], [source = {source}]");

    /// <summary>
    /// The source comes last here, but second in Pay and in the shorter Bonus.
    /// </summary>
    public static void Bonus(string item, int amount, double price, int source) =>
        Write($"Bonus: [item = {item}], [amount = {amount}], [price = {price}], [source = {source}]");

    /// <inheritdoc cref="SetUserLevel"/>
    public static void OnPlayerInit(string name) { }

    public static void ProfileSignIn(string userID) => Write($"ProfileSignIn: [userID = {userID}]");

    public static void ProfileSignIn(string userID, string provider) =>
        Write($"ProfileSignIn: [userID = {userID}], [provider = {provider}]");

    public static void ProfileSignOff() => Write("ProfileSignOff");

    public static void Event(string eventID) => Write($"Event: [eventID = {eventID}]");

    public static void Event(string eventID, string label) => Write($"Event: [eventID = {eventID}], [label = {label}]");

    public static void Event(string eventID, Dictionary<string, string> attributes) =>
        Write($"Event: [eventID = {eventID}], [attributes = {Texts.MakeDebugString(attributes)}]");

    /// <summary>
    /// The type of the attributes decides the route: a JsonObject reaches the publisher, while a
    /// dictionary with the same entries is only logged.
    /// </summary>
    public static void Event(string eventID, JsonObject jAttrs) => Send("Event", eventID, jAttrs);

    /// <summary>A step between the game's start and its login.</summary>
    internal static void ModuleConversion(string name, int modID, string modName, string res) =>
        Send(
            "ModuleConversion",
            GameLogin,
            new()
            {
                ["username"] = name,
                ["module_id"] = modID,
                ["module_name"] = modName,
                ["result"] = res,
            }
        );

    public static void EventBegin(string eventID) => Write($"EventBegin: [eventID = {eventID}]");

    public static void EventBegin(string eventID, string label) =>
        Write($"EventBegin: [eventID = {eventID}], [label = {label}]");

    public static void EventEnd(string eventID) => Write($"EventEnd: [eventID = {eventID}]");

    public static void EventEnd(string eventID, string label) =>
        Write($"EventEnd: [eventID = {eventID}], [label = {label}]");

    public static void EventBeginWithPrimarykeyAndAttributes(
        string eventID,
        string primaryKey,
        Dictionary<string, string> attributes
    ) =>
        Write(
            $"EventBeginWithPrimarykeyAndAttributes: [eventID = {eventID}], [primaryKey = {primaryKey}], [attributes = {Texts.MakeDebugString(attributes)}]"
        );

    public static void EventEndWithPrimarykey(string eventID, string primaryKey) =>
        Write($"EventEndWithPrimarykey: [eventID = {eventID}], [primaryKey = {primaryKey}]");

    public static void PageBegin(string pageName) => Write($"PageBegin: [pageName = {pageName}]");

    public static void PageEnd(string pageName) => Write($"PageEnd: [pageName = {pageName}]");

    // Overloads for scripts, which pass tables.

    public static void EventWithArgs(string eventID, TableHandle args) => Event(eventID, MakeAttrs(args));

    /// <summary>
    /// Unlike EventWithArgs, this reaches the publisher, because the converted table selects the
    /// JsonObject overload of Event.
    /// </summary>
    public static void EventWithJsonArgs(string eventID, TableHandle args) => Event(eventID, MakeJosnAttrs(args));

    public static void EventBeginWithKeyAndArgs(string eventID, string primaryKey, TableHandle args) =>
        EventBeginWithPrimarykeyAndAttributes(eventID, primaryKey, MakeAttrs(args));

    public static void EventEndWithKey(string eventID, string primaryKey) =>
        EventEndWithPrimarykey(eventID, primaryKey);

    private static Dictionary<string, string> MakeAttrs(TableHandle args)
    {
        var attrs = new Dictionary<string, string>();
        // Assigning by index lets keys with the same text overwrite each other, where Add would
        // throw: the number 1 and the string "1" both become "1", and the later entry stays. A
        // true value becomes "True" here, not 1 as in MakeJosnAttrs.
        foreach ((object key, object value) in args.Entries)
            attrs[ToText(key)] = ToText(value);
        return attrs;
    }

    private static JsonObject MakeJosnAttrs(TableHandle args)
    {
        var jsonAttrs = new JsonObject();
        // Numbers that arrive as double become whole, and halves go to the even neighbour: 2.4 and
        // 2.5 give 2, 3.5 gives 4. A script that needs fractions has to scale them or pass them as
        // text. Truth values become 1 or 0, and anything else is sent as its text.
        foreach ((object key, object value) in args.Entries)
            jsonAttrs[ToText(key)] = value switch
            {
                double number => (long)Math.Round(number),
                bool truth => truth ? 1 : 0,
                _ => ToText(value),
            };
        return jsonAttrs;
    }

    /// <summary>
    /// The invariant culture keeps keys and values the same on every device: 1.5 stays "1.5" even
    /// where a comma separates decimals.
    /// </summary>
    private static string ToText(object value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>
    /// The kind appears only in the log; the publisher gets just the event ID and the attributes.
    /// </summary>
    private static void Send(string kind, string eventID, JsonObject attributes)
    {
        string text = attributes.ToString();
        // The publisher gets the full text, while the log gets what SdkText.ForLog makes of it. As
        // this call comes first, an exception from it leaves the event without a log line.
        ZmSDKManager.Instance.Publisher.LogEvent(eventID, text);
        Write($"{kind}: [eventID = {eventID}], [jAttrs = {SdkText.ForLog(text)}]");
    }

    private static void Write(string text) => Log.Info("[DataTrack] " + text);
}
