// Functions for other rooms to show infos and texts over characters. The game itself uses events instead.
public partial class BattleUI
{
    /// <summary>Shows a character's current level and HP above its head.</summary>
    public void ShowFloatingDetail(FightableCharacter character) => charInfos.Refresh(character);

    /// <summary>Shows a rising text over a character, with colours as in <see cref="GetSimpleText"/>.</summary>
    public void ShowFloatingText(FightableCharacter character, string text, int fontSize) =>
        hpTexts.Show(character, text, fontSize);

    /// <param name="color">Six hexadecimal digits.</param>
    public static string GetSimpleText(string value, string color) => HPChangeUIConfig.GetSimpleText(value, color);

    /// <summary>Formats a symbol and an amount, each in its own colour of six hexadecimal digits.</summary>
    public static string GetFullText(string symbol, string damage, string symbolColor, string damageColor) =>
        HPChangeUIConfig.GetFullText(symbol, damage, symbolColor, damageColor);
}
