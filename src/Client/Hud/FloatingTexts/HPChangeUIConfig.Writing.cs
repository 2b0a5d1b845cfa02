// Formatting changes as texts.
public partial class HPChangeUIConfig
{
    // The label's font shows these as symbols.
    private const string CritSymbol = "cri";
    private const string BackAttackSymbol = "bac";
    private const string White = "FFFFFF";

    /// <summary>
    /// The label reads a bracketed code as the start of a colour and [-] as its end, so "-13" in
    /// FF0000 becomes "[FF0000]-13[-]".
    /// </summary>
    public static string GetSimpleText(string value, string color) => $"[{color}]{value}[-]";

    public static string GetFullText(string symbol, string damage, string symbolColor, string damageColor) =>
        $"[{symbolColor}]{symbol}[-][{damageColor}]{damage}[-]";

    /// <summary>Formats a change; returns null if it has no text.</summary>
    public (string Text, int FontSize)? Write(HPChangeEffect effect, HPChangeValueType type, double value)
    {
        if (effect == HPChangeEffect.Immune || type is HPChangeValueType.Ignore or HPChangeValueType.PlayerSP)
            return null;
        // For a value of 0 this is empty, but the result below is still a pair with bare colour
        // marks, not null.
        string amount = WriteAmount(value);
        // Ignore has already returned, so the fallback serves only a type that Cache doesn't
        // enter.
        string color = TextColors.GetValueOrDefault(type, colorCodeText.defualt);
        bool isHurt = type == HPChangeValueType.PlayerDamage;
        // The first matching arm wins, so a guarded arm must stand before the unguarded one for
        // the same effect. With the default style, Crit with PlayerAttack and -12.3 gives "cri", a
        // line break and "-13" at size 90. BreakAttack on others and Restrain on the player reach
        // the last arm.
        return effect switch
        {
            HPChangeEffect.Absorb => (GetSimpleText("-0", colorCodeText.absorb), fontSize.normal),
            HPChangeEffect.Crit when isHurt => (GetFullText("", amount, White, color), fontSize.crit),
            HPChangeEffect.Crit => (GetFullText(CritSymbol, "\n" + amount, colorCodeSymbol.crit, color), fontSize.crit),
            HPChangeEffect.BreakAttack when isHurt => (GetSimpleText(amount, color), fontSize.specialAtk),
            HPChangeEffect.BackAttack when isHurt => (GetFullText("", amount, White, color), fontSize.specialAtk),
            HPChangeEffect.BackAttack => (
                GetFullText(BackAttackSymbol, "\n" + amount, colorCodeSymbol.backAttack, color),
                fontSize.specialAtk
            ),
            HPChangeEffect.Restrain when !isHurt => (
                GetSimpleText(amount, colorCodeText.restrain),
                fontSize.specialAtk
            ),
            _ => (GetSimpleText(amount, color), fontSize.normal),
        };
    }

    /// <summary>Rounds away from zero, so that the smallest change is shown; empty for 0.</summary>
    private static string WriteAmount(double value)
    {
        // Thus -0.2 becomes -1 and 0.2 becomes 1; rounding to the nearest would lose both.
        int amount = value < 0.0 ? MathHelper.FloorToInt(value) : MathHelper.CeilToInt(value);
        // The section after the semicolon formats negative numbers without their sign, so it needs
        // its own minus.
        return amount == 0 ? "" : $"{amount:+0;-0}";
    }
}
