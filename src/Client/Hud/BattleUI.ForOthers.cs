// What other rooms may show over characters. The game's own changes come by the event bus.
public partial class BattleUI
{
    /// <summary>Shows a character's present level and HP above its head.</summary>
    public void ShowFloatingDetail(FightableCharacter character) => charInfos.Refresh(character);

    /// <summary>Lets a text rise from a character; colours may stand in it as <see cref="GetSimpleText"/> writes them.</summary>
    public void ShowFloatingText(FightableCharacter character, string text, int fontSize) =>
        hpTexts.Show(character, text, fontSize);

    /// <param name="color">Six hexadecimal digits.</param>
    public static string GetSimpleText(string value, string color) => HPChangeUIConfig.GetSimpleText(value, color);

    /// <summary>A symbol and an amount, each in its colour of six hexadecimal digits.</summary>
    public static string GetFullText(string symbol, string damage, string symbolColor, string damageColor) =>
        HPChangeUIConfig.GetFullText(symbol, damage, symbolColor, damageColor);
}
