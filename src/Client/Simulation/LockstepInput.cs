using Lockstep.Math;

/// <summary>An input of a player, as sent to the simulation.</summary>
public readonly record struct LockstepInput(BattleKeyType key, BattleKeyState state, LVector3 dir)
{
    // Beyond 10,000 metres, the calculation of lengths would overflow and accept the direction as it is.
    private const long LongestDir = 10_000 * LFloat.Precision;

    public bool IsEquals(LockstepInput other) => this == other;

    /// <summary>The height isn't sent, since directions are horizontal.</summary>
    public JsonObject ToJson() =>
        new()
        {
            ["key"] = (int)key,
            ["state"] = (int)state,
            ["dirX"] = dir._x,
            ["dirZ"] = dir._z,
        };

    /// <exception cref="FormatException">A value is missing or wrong.</exception>
    public static LockstepInput FromJson(JsonObject json) =>
        new(
            (BattleKeyType)json.NeedInt("key"),
            (BattleKeyState)json.NeedInt("state"),
            LVector3.FromRaw(NeedPart(json, "dirX"), 0, NeedPart(json, "dirZ"))
        );

    private static long NeedPart(JsonObject json, string name) =>
        json.NeedLong(name) is >= -LongestDir and <= LongestDir and var part
            ? part
            : throw new FormatException($"\"{name}\" is too large for a direction");
}
