using Engine;
using KvPackSystem;

/// <summary>The texts of the game's languages.</summary>
public class LocaleTests : WorldTest
{
    [Fact]
    public void Every_language_has_the_same_texts()
    {
        ClientStart.Prepare(World);
        ClientStart.OpenPacks(World);
        ConfigLoader config = AppFacade.Instance.AddManager<ConfigLoader>(Tarvex.ManagerName.Config);
        string[] KeysOf(string language) =>
            [
                .. config
                    .LoadTxtFile($"locales.{language}.uitext")
                    .Split('\n')
                    .Where(line => line.Contains('='))
                    .Select(line => line[..line.IndexOf('=')].Trim())
                    .Order(),
            ];
        Assert.Contains(LocalizationID.UIBattle_TreasureBoxTip_Openable, KeysOf("en-US"));
        Assert.Equal(KeysOf("en-US"), KeysOf("zh-CN"));
    }
}
