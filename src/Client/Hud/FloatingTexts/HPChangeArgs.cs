/// <summary>What a floating text tells about one change. There is one record for all: read it at once, never keep it.</summary>
public class HPChangeArgs
{
    private static readonly HPChangeArgs _args = new();
    private static readonly CustomData _data = new();

    /// <summary>The symbol of a status effect.</summary>
    public class CustomData
    {
        public string symbolCode = "";
        public bool valueValid;
        public int fontSize;
    }

    public HPChangeEffect effect;
    public HPChangeValueType type;

    /// <summary>How much the HP change; negative for a loss.</summary>
    public double value;

    public CustomData? customData;

    public static HPChangeArgs Make(HPChangeEffect effect, HPChangeValueType type, double value)
    {
        _args.effect = effect;
        _args.type = type;
        _args.value = value;
        _args.customData = null;
        return _args;
    }

    public static HPChangeArgs Make(
        HPChangeEffect effect,
        HPChangeValueType type,
        double value,
        string symbolCode,
        int fontSize,
        bool valueValid
    )
    {
        Make(effect, type, value);
        _data.symbolCode = symbolCode;
        _data.fontSize = fontSize;
        _data.valueValid = valueValid;
        _args.customData = _data;
        return _args;
    }

    public static HPChangeArgs Make(HPChangeEffect effect, HPChangeValueType type, string symbolCode, int fontSize) =>
        Make(effect, type, 0, symbolCode, fontSize, valueValid: false);

    public static HPChangeArgs Make(string symbolCode, int fontSize) =>
        Make(HPChangeEffect.None, HPChangeValueType.None, symbolCode, fontSize);

    /// <summary>Describes a change, with the symbol of the buff behind it, if that has one.</summary>
    public static HPChangeArgs Make(
        HPChangeEffect effect,
        HPChangeValueType type,
        double value,
        string? buffName,
        bool valueValid
    ) =>
        FindShown(buffName) is { } buff
            ? Make(effect, type, value, buff.hudIcon, buff.hudFontSize, valueValid)
            : Make(effect, type, value);

    /// <summary>Names a buff; null for one that doesn't show.</summary>
    public static HPChangeArgs? Make(string? buffName) =>
        FindShown(buffName) is { } buff ? Make(buff.hudName, buff.hudFontSize) : null;

    /// <summary>Names a buff behind the symbol of what brought it; null for one that doesn't show.</summary>
    public static HPChangeArgs? Make(string? buffName, string? triggerBuffName) =>
        FindShown(buffName) is { } buff && FindShown(triggerBuffName) is { } trigger
            ? Make(trigger.hudIcon + buff.hudName, buff.hudFontSize)
            : Make(buffName);

    private static StatusEffectShowData? FindShown(string? buffName) =>
        !string.IsNullOrEmpty(buffName)
        && StatusEffectDataManager.GetStatusEffectShowData(buffName) is { visOnHud: true } data
            ? data
            : null;
}
