namespace Lua;

internal sealed class TextConversion : Conversion<string?>
{
    public override string Wanted => "string";

    public override int Fit(Binder binder, LuaValue value) =>
        value.Kind switch
        {
            LuaKind.String => Exact,
            LuaKind.Nil => 1,
            LuaKind.Number => 0,
            _ => Misfit,
        };

    public override bool TryRead(Binder binder, LuaValue value, out string? result)
    {
        bool isText = value.TryGetString(out var text);
        result = text?.ToString();
        return isText || value.IsNil;
    }

    public override LuaValue ToScript(Binder binder, string? value) => value;
}

/// <summary>C# code takes a <see cref="LuaString"/> where it wants the bytes rather than the text.</summary>
internal sealed class ByteStringConversion : Conversion<LuaString?>
{
    public override string Wanted => "string";

    public override int Fit(Binder binder, LuaValue value) =>
        value.Kind switch
        {
            LuaKind.String => Exact - 1,
            LuaKind.Nil => 1,
            LuaKind.Number => 0,
            _ => Misfit,
        };

    public override bool TryRead(Binder binder, LuaValue value, out LuaString? result) =>
        value.TryGetString(out result) || value.IsNil;

    public override LuaValue ToScript(Binder binder, LuaString? value) => value;
}

/// <summary>A character of C# is a string of that one character.</summary>
internal sealed class CharacterConversion : Conversion<char>
{
    public override string Wanted => "string of one character";

    public override int Fit(Binder binder, LuaValue value) => TryRead(binder, value, out _) ? 5 : Misfit;

    public override bool TryRead(Binder binder, LuaValue value, out char result)
    {
        string text = value.AsString?.ToString() ?? "";
        result = text.Length == 1 ? text[0] : default;
        return text.Length == 1;
    }

    public override LuaValue ToScript(Binder binder, char value) => value.ToString();
}

internal sealed class BooleanConversion : Conversion<bool>
{
    public override string Wanted => "boolean";

    public override int Fit(Binder binder, LuaValue value) =>
        value.IsBoolean ? Exact
        : value.IsNil ? 0
        : Misfit;

    /// <summary>Nil is false, as everywhere in scripts.</summary>
    public override bool TryRead(Binder binder, LuaValue value, out bool result)
    {
        result = value.IsTruthy;
        return value.IsBoolean || value.IsNil;
    }

    public override LuaValue ToScript(Binder binder, bool value) => value;
}
