/*
 * Supplies the wording of the error box in English or Simplified Chinese. TroubleBox asks for its
 * title and buttons by fixed keys, and for its explanation by the name of a TroubleKind. The
 * language is looked up in the preferences at each call, so a box opened after a change of
 * language uses the new one.
 */
using Engine;

/// <summary>The texts of errors. They are in the program and not in the packs, since those may be damaged.</summary>
internal static class TroubleTexts
{
    /// <summary>
    /// Each TroubleKind needs an entry under its exact name, since TroubleBox turns the value into
    /// the key: TroubleKind.Disk becomes "Disk". A kind without one would throw while the box is
    /// being filled.
    /// </summary>
    private static readonly Dictionary<string, (string English, string Chinese)> texts = new()
    {
        ["Title"] = ("Something went wrong", "出了点问题"),
        ["GoOn"] = ("Continue", "继续"),
        ["Quit"] = ("Quit the game", "退出游戏"),
        [nameof(TroubleKind.Game)] = (
            "A part of the game has failed. What you have earned is kept. Continue, or leave this place; if it happens again, please install the game anew.",
            "游戏出了点差错，你获得的一切都已保存。可以继续，也可以离开这里；如果再次发生，请重新安装游戏。"
        ),
        [nameof(TroubleKind.Files)] = (
            "Files of the game are missing or damaged, so parts of it won't work. What you have earned is kept. Please install the game anew.",
            "游戏文件缺失或损坏，部分内容无法使用。你获得的一切都已保存。请重新安装游戏。"
        ),
        [nameof(TroubleKind.Update)] = (
            "The game was updated while you were playing, most likely from another window. Please restart it to go on with the new version. What you have earned is kept.",
            "游戏在你游玩期间已更新，可能是在另一个窗口中完成的。请重新启动游戏以使用新版本。你获得的一切都已保存。"
        ),
        [nameof(TroubleKind.Preferences)] = (
            "The file with your settings and progress was damaged. The game goes on with its last whole copy; only the latest change may be missing.",
            "保存设置和进度的文件已损坏。游戏会使用最近的完整备份，最多只会缺少最后一次更改。"
        ),
        [nameof(TroubleKind.Lost)] = (
            "What the game had stored of your settings or progress is damaged, and there is no whole copy, so you begin anew. The damaged part is kept beside the new one, in case it can be repaired.",
            "游戏保存的设置或进度已损坏，且没有完整的备份，因此需要重新开始。损坏的部分会保留下来，以便日后修复。"
        ),
        [nameof(TroubleKind.Disk)] = (
            "The game can't write to your disk: it is full, or locked. Make some room, then continue: what you have earned will be kept then.",
            "游戏无法写入磁盘：空间已满或被锁定。请先腾出空间再继续，届时会保存你获得的一切。"
        ),
    };

    /// <summary>
    /// Only the exact value "zh-CN" selects Chinese; anything else, such as "zh-TW", gives English.
    /// An unknown key throws KeyNotFoundException.
    /// </summary>
    public static string Get(string key) =>
        World.Current.Preferences.GetText(DefaultChannel.LanguageKey) == "zh-CN"
            ? texts[key].Chinese
            : texts[key].English;
}
