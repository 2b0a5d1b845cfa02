/*
 * Offers scripts the calls of a voice chat with empty bodies: each method returns at once and
 * keeps no state, so they can be called in any order.
 */
using Lua;

/// <summary>The interface of a voice service for scripts. There is none: no callback is ever called.</summary>
public static class VoiceChatHelper
{
    public static void Init(uint appid, bool oversea) { }

    public static void Login(string nickName, string uid, string gameServerID, string wildCard1, string wildCard2) { }

    public static void Logout() { }

    /// <summary>
    /// Nothing is recorded; the result is empty text rather than null, as the return type promises.
    /// </summary>
    public static string Record() => "";

    public static void StopRecord(FunctionHandle? func) { }

    public static void RecordPlay(string recordPath, FunctionHandle? func) { }

    public static void StopRecordPlay() { }

    public static void SpeechStart(string recordPath, string recordUrlPath, FunctionHandle? func) { }

    public static void UploadFile(string recordPath, FunctionHandle? func) { }

    public static void DownLoadFile(string recordUrlPath, FunctionHandle? func) { }

    public static void ImRecordVolume(object? data) { }
}
