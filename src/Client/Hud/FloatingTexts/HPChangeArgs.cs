using Engine;

/// <summary>
/// The arguments of a floating text. There is only one shared instance: read it at once, never keep it.
/// </summary>
public class HPChangeArgs
{
    private static readonly HPChangeArgs shared = new();
    private static readonly CustomData sharedData = new();

    /// <summary>The symbol or name of a status effect.</summary>
    public class CustomData
    {
        public string symbolCode = "";
        public bool valueValid;
        public int fontSize;
    }

    public HPChangeEffect effect;
    public HPChangeValueType type;

    /// <summary>The change of the HP; negative for a loss.</summary>
    public double value;

    public CustomData? customData;

    public static HPChangeArgs Make(HPChangeEffect effect, HPChangeValueType type, double value)
    {
        shared.effect = effect;
        shared.type = type;
        shared.value = value;
        shared.customData = null;
        return shared;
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
        sharedData.symbolCode = symbolCode;
        sharedData.fontSize = fontSize;
        sharedData.valueValid = valueValid;
        shared.customData = sharedData;
        return shared;
    }

    public static HPChangeArgs Make(HPChangeEffect effect, HPChangeValueType type, string symbolCode, int fontSize) =>
        Make(effect, type, 0, symbolCode, fontSize, valueValid: false);

    public static HPChangeArgs Make(string symbolCode, int fontSize) =>
        Make(HPChangeEffect.None, HPChangeValueType.None, symbolCode, fontSize);

    /// <summary>Describes a change, with the symbol of the buff that caused it, if that has one.</summary>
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

    /// <summary>Shows a buff's name; null if the buff isn't shown.</summary>
    public static HPChangeArgs? Make(string? buffName) =>
        FindShown(buffName) is { } buff ? Make(NameOf(buff), buff.hudFontSize) : null;

    /// <summary>Shows a buff's name after the symbol of its trigger; null if the buff isn't shown.</summary>
    public static HPChangeArgs? Make(string? buffName, string? triggerBuffName) =>
        FindShown(buffName) is { } buff && FindShown(triggerBuffName) is { } trigger
            ? Make(trigger.hudIcon + NameOf(buff), buff.hudFontSize)
            : Make(buffName);

    private static string NameOf(StatusEffectShowData buff) => World.Current.Localization.Get(buff.hudName);

    private static StatusEffectShowData? FindShown(string? buffName) =>
        !string.IsNullOrEmpty(buffName)
        && StatusEffectDataManager.GetStatusEffectShowData(buffName) is { visOnHud: true } data
            ? data
            : null;
}
