using Lockstep.Math;

/// <summary>One thing that a player did, on its way into the simulation.</summary>
public readonly record struct LockstepInput(BattleKeyType key, BattleKeyState state, LVector3 dir)
{
    public bool IsEquals(LockstepInput other) => this == other;

    /// <summary>Directions lie on the ground, so that their height doesn't travel.</summary>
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
            LVector3.FromRaw(json.NeedLong("dirX"), 0, json.NeedLong("dirZ"))
        );
}
