/*
 * Compares the keys of each language's texts with the English ones, and looks in the game's tables
 * for texts that no localization key covers. The constructor prepares the world and opens its
 * packs first, because the texts are read through them. KeysOf reduces a text file to its sorted
 * keys for the first test, and TextsOf picks the readable fields of a record for the second.
 */
using System.Text.RegularExpressions;
using Engine;
using KvPackSystem;

/// <summary>All texts that players read must exist in each of the game's languages.</summary>
public partial class LocaleTests : ScriptTest
{
    public LocaleTests()
    {
        ClientStart.Prepare(World);
        ClientStart.OpenPacks(World);
    }

    /// <summary>
    /// Two letters in a row make a text a word, so numbers and single signs in the tables need no
    /// key.
    /// </summary>
    [GeneratedRegex(@"\p{L}{2}")]
    private static partial Regex Word { get; }

    private static string ReadTexts(string language) => ConfigLoader.Instance.LoadTxtFile($"locales.{language}.uitext");

    private string ReadLauncherTexts(string language) => World.Assets.Find<TextAsset>($"Loc/{language}/launcher")!.Text;

    /// <summary>
    /// The name ends at the first equals sign, so "A = b=c" gives "A". Sorting makes the order of
    /// the lines irrelevant to the comparison.
    /// </summary>
    private static string[] KeysOf(string texts) =>
        [
            .. texts
                .Split('\n')
                .Where(static line => line.Contains('=') && !line.StartsWith("//"))
                .Select(static line => line[..line.IndexOf('=')].Trim())
                .Order(),
        ];

    private static IEnumerable<string> TextsOf(object record) =>
        record switch
        {
            MonsterData monster => [monster.name],
            StatusEffectShowData effect => [effect.showName],
            SkillBasicData skill => skill.dialogueTexts,
            DialogueManager.Dialogue3DData dialogue => dialogue.allTexts,
            GuideBoardData board => [board.text],
            ItemData item => [item.name],
            NpcData npc => [npc.name],
            PuppetData puppet => [puppet.name],
            _ => [],
        };

    [Fact]
    public void Every_language_has_the_same_texts()
    {
        string[] keys = KeysOf(ReadTexts("en-US"));
        Assert.Contains(LocalizationID.UIBattle_TreasureBoxTip_Openable, keys);
        Assert.Distinct(keys);
        foreach (string folder in Directory.GetDirectories(Sources.PathOf("content/config/locales")))
        {
            string language = Path.GetFileName(folder);
            string[] others = KeysOf(ReadTexts(language));
            // This comes before the comparison of the whole arrays because it tells which keys are
            // lacking. The next check also finds keys that are too many or doubled.
            Assert.Empty(keys.Except(others).Select(key => $"{language} lacks {key}"));
            Assert.Equal(keys, others);
            Assert.Equal(KeysOf(ReadLauncherTexts("en-US")), KeysOf(ReadLauncherTexts(language)));
        }
    }

    [Fact]
    public void Tables_name_their_texts_by_keys()
    {
        Scripts.DoFile("GameData.lua");
        string[] texts = [.. DataTable.All.SelectMany(static table => table.Records).SelectMany(TextsOf)];
        // One known key proves that the tables were filled; with no records at all the next check
        // would pass unnoticed.
        Assert.Contains("MONSTER_TROLL", texts);
        Assert.DoesNotContain(texts, text => Word.IsMatch(text) && !World.Localization.Has(text));
    }
}
