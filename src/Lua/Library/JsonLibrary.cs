namespace Lua;

/// <summary>The modules <c>cjson</c> and <c>cjson.safe</c>.</summary>
internal static class JsonLibrary
{
    /// <summary>Represents JSON's null, since a table can't store nil.</summary>
    public static readonly LuaValue Null = LuaValue.FromObject(new Proxy(null));

    public static int Load(LuaCall call) => call.Return(MakeModule(call.State, "cjson", code => code));

    public static int LoadSafe(LuaCall call) => call.Return(MakeModule(call.State, "cjson.safe", ReturnErrors));

    private static LuaTable MakeModule(LuaState state, string name, Func<HostCode, HostCode> wrap)
    {
        var settings = new JsonSettings();
        var module = new LuaTable();
        state.AddFunctions(
            module,
            ("decode", wrap(call => call.Return(new JsonReader(call.State, call.String(0).Bytes, settings).Read()))),
            ("encode", wrap(call => call.Return(new JsonWriter(call.State, settings).Write(call.Any(0))))),
            ("decode_max_depth", call => Configure(call, ref settings.DecodeDepth)),
            ("encode_max_depth", call => Configure(call, ref settings.EncodeDepth)),
            ("encode_number_precision", call => Configure(call, ref settings.Digits, JsonSettings.MaxDigits)),
            ("encode_sparse_array", call => ConfigureSparse(call, settings)),
            ("new", call => call.Return(MakeModule(call.State, name, wrap)))
        );
        module["null"] = Null;
        module["_NAME"] = name;
        return module;
    }

    /// <summary>The safe module returns nil and the message in place of an error.</summary>
    private static HostCode ReturnErrors(HostCode code) =>
        call =>
        {
            try
            {
                return code(call);
            }
            catch (LuaException error) when (error is not LuaLimitException)
            {
                call.State.Spend(LuaState.StepsPerError);
                return call.Return(default, error.Value);
            }
        };

    /// <summary>Sets an option if a value is given, and returns it in any case.</summary>
    private static int Configure(LuaCall call, ref int option, int largest = int.MaxValue)
    {
        if (!call.IsAbsentOrNil(0))
        {
            int value = call.Integer(0);
            if (value < 1 || value > largest)
                throw call.ArgumentError(0, $"expected integer between 1 and {largest}");
            option = value;
        }
        return call.Return(option);
    }

    private static int ConfigureSparse(LuaCall call, JsonSettings settings)
    {
        if (!call.IsAbsentOrNil(0))
            settings.TurnsSparseIntoObjects = call[0].IsTruthy;
        settings.SparseRatio = call.Integer(1, settings.SparseRatio);
        settings.SparseAlwaysAllowed = call.Integer(2, settings.SparseAlwaysAllowed);
        return call.Return(settings.TurnsSparseIntoObjects, settings.SparseRatio, settings.SparseAlwaysAllowed);
    }
}

internal sealed class JsonSettings
{
    public int DecodeDepth = 1000;
    public int EncodeDepth = 1000;

    public const int MaxDigits = 14;

    /// <summary>The digits of written numbers.</summary>
    public int Digits = MaxDigits;

    /// <summary>Writes arrays with large gaps as objects. Otherwise they are an error.</summary>
    public bool TurnsSparseIntoObjects;

    /// <summary>An array is sparse if its largest index is more than so many times the number of its items ...</summary>
    public int SparseRatio = 2;

    /// <summary>... and more than this.</summary>
    public int SparseAlwaysAllowed = 10;
}
