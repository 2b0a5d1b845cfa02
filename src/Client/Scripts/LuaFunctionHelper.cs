/*
 * Links the client's C# code to the scripts through public static fields, each holding one
 * function. The delegate types fix the signatures, while some fields use plain Action types. Most
 * results come back as object, so the caller has to convert them. A caller that can do without a
 * function tests its field for null; one that needs it passes the field through Need, which logs
 * the missing name but still hands the null on. Nothing in this class resets a field, so an
 * assigned function stays until another assignment replaces it.
 */
using System.Runtime.CompilerServices;
using Engine;
using Lua;

/// <summary>Delegates for script functions that the client calls. They are null until the scripts set them.</summary>
public static class LuaFunctionHelper
{
    /// <summary>
    /// The result is untyped and may be null, so the caller checks and converts it before use.
    /// </summary>
    public delegate object? GetSelfPlayerIDDelegate();
    public delegate object? GetSelfPlayerNameDelegate();
    /// <summary>
    /// Callers may pass null for playerInfo, here and in the other delegates that take it, so the
    /// assigned function has to cope with nil.
    /// </summary>
    public delegate object? GetSkillLevelDelegate(int skillID, TableHandle? playerInfo);
    public delegate object? GetEquippedSkillInfoDelegate(int slotIndex, TableHandle? playerInfo);
    public delegate object? GetPassiveSkillsInfoDelegate(TableHandle? playerInfo);
    public delegate object? GetMaxSPRequirementOfEquippedSkillsDelegate(TableHandle? playerInfo);
    public delegate object? GetCurrentPetInfoDelegate(TableHandle? playerInfo);
    public delegate object? GetCurrentGuardianPetInfoDelegate(TableHandle? playerInfo);
    public delegate object? GetMainWeaponTypeDelegate(TableHandle? playerInfo);
    public delegate object? GetWeaponClassTypeDelegate(int slot, TableHandle? playerInfo);
    public delegate object? ContainsInventoryItemDelegate(int itemID);
    public delegate void SetupCustomizationByCharacterDelegate(SceneObject? character, TableHandle? characterInfo);
    public delegate void OpenRuleUIDelegate(string ruleID);
    public delegate void CloseUIDelegate(string uiName);
    /// <summary>
    /// The callback is optional: the function that shows the tip has to check it before calling it.
    /// </summary>
    public delegate void OpenGameTipUIDelegate(string locID, float duration, Action? callback);
    public delegate void CloseGameTipUIDelegate();
    public delegate void OpenMonsterTipUIDelegate(int monsterID, float duration, Action? callback);
    public delegate void CloseMonsterTipUIDelegate();
    public delegate void OpenTaskAimUIDelegate(string locID, float duration);
    public delegate object? GetLoadedUIObjectsDelegate();
    /// <summary>
    /// Declared as string, so the caller has only null to handle and no conversion to make.
    /// </summary>
    public delegate string? GetFormattedLevelDelegate(int level);
    public delegate object? GetAllEquipedSkillStateNamesDelegate(TableHandle? playerInfo);
    /// <summary>
    /// Shared by FadeInBlackScreen and FadeOutBlackScreen, so a change of this signature affects
    /// both. Code that must wait for the fade belongs in onFinished, which may be null.
    /// </summary>
    public delegate void BlackScreenDelegate(Action? onFinished);
    /// <summary>
    /// The object comes through the callback, not as a result, and it may be null, so the callback
    /// has to check it.
    /// </summary>
    public delegate void CreateLocalRobotDelegate(int robotID, Action<SceneObject?> callback);
    public delegate object? GetWeaponStarLevelDelegate(int slot, TableHandle? playerInfo);
    public delegate object? IsWeaponAwakedDelegate(int slot, TableHandle? playerInfo);
    public delegate object? GetWeaponNextSkillEnhancmentDelegate(int slot, TableHandle? playerInfo);
    public delegate object? IsSkillIgnoredByAIDelegate(int skillID, TableHandle? playerInfo);
    public delegate void StrictlyMonitorNetRequestDelegate(string route, string handlerID, int commandID);
    /// <summary>
    /// Returns nothing: the answer is a number and a table passed to the callback. The table may be
    /// null, so the callback has to test it before reading from it.
    /// </summary>
    public delegate void RoomRequestPreloadData(string route, JsonObject msg, Action<int, TableHandle?> callback);
    public delegate void OpenStageRandomEffectSelectDelegate(string data);
    public delegate object? GetCreatureFxsDelegate();
    public delegate object? GetCreaturePreloadInfoDelegate();
    /// <summary>
    /// The data is passed as JSON text, not as a table, so the script has to decode it itself.
    /// </summary>
    public delegate object? ShowAntiAddictionInfoDelegate(string jsonData);
    public delegate object? OnRealNameVerifiedInfoDelegate(string jsonData);
    public delegate object? GetRandomRegionDelegate();
    /// <summary>
    /// Passes on a name and nothing else, so a function that needs arguments can't get them by this
    /// way.
    /// </summary>
    public delegate object? CallLuaFuncDelegate(string funcName);

    public static Action? Logout;
    public static GetSelfPlayerIDDelegate? GetSelfPlayerID;
    public static GetSelfPlayerNameDelegate? GetSelfPlayerName;
    public static GetSkillLevelDelegate? GetSkillLevel;
    public static GetEquippedSkillInfoDelegate? GetEquippedSkillInfo;

    /// <summary>Gives rows {skillID, level}, or nothing.</summary>
    public static GetPassiveSkillsInfoDelegate? GetPassiveSkillsInfo;
    public static GetMaxSPRequirementOfEquippedSkillsDelegate? GetMaxSPRequirementOfEquippedSkills;
    public static GetCurrentPetInfoDelegate? GetCurrentPetInfo;
    public static GetCurrentGuardianPetInfoDelegate? GetCurrentGuardianPetInfo;
    public static GetMainWeaponTypeDelegate? GetMainWeaponType;
    public static GetWeaponClassTypeDelegate? GetWeaponClassType;
    /// <summary>
    /// Spelled without the "s" of its delegate type. Scripts have to assign it under this exact
    /// name, so renaming it means changing them too.
    /// </summary>
    public static ContainsInventoryItemDelegate? ContainInventoryItem;
    public static SetupCustomizationByCharacterDelegate? SetupCustomizationByCharacter;
    public static OpenRuleUIDelegate? OpenRuleUI;
    public static CloseUIDelegate? CloseUI;
    public static OpenGameTipUIDelegate? OpenGameTipUI;
    public static CloseGameTipUIDelegate? CloseGameTipUI;
    public static OpenMonsterTipUIDelegate? OpenMonsterTipUI;
    public static CloseMonsterTipUIDelegate? CloseMonsterTipUI;
    public static OpenTaskAimUIDelegate? OpenTaskAimUI;

    /// <summary>Gives the root objects of all panels that are loaded.</summary>
    public static GetLoadedUIObjectsDelegate? GetLoadedUIObjects;
    public static GetFormattedLevelDelegate? GetFormattedLevel;
    /// <summary>
    /// Keeps the spelling "Equiped", unlike GetEquippedSkillInfo above; scripts have to use the
    /// same one.
    /// </summary>
    public static GetAllEquipedSkillStateNamesDelegate? GetAllEquipedSkillStateNames;
    /// <summary>
    /// Has the same type as FadeOutBlackScreen, so the compiler won't notice if the two are
    /// swapped.
    /// </summary>
    public static BlackScreenDelegate? FadeInBlackScreen;
    public static BlackScreenDelegate? FadeOutBlackScreen;
    public static CreateLocalRobotDelegate? CreateLocalRobot;
    public static Action<int>? TotalBossValueChanged;
    public static Action<bool>? EnableBattleUIs;
    /// <summary>
    /// Separate from EnableBattleUIs in spite of the equal type: setting one leaves the other null.
    /// </summary>
    public static Action<bool>? CheatToEnableBattleUIs;
    public static GetWeaponStarLevelDelegate? GetWeaponStarLevel;
    public static IsWeaponAwakedDelegate? IsWeaponAwaked;
    public static GetWeaponNextSkillEnhancmentDelegate? GetWeaponNextSkillEnhancment;
    public static IsSkillIgnoredByAIDelegate? IsSkillIgnoredByAI;

    /// <summary>Asks the server for a room's command.</summary>
    public static StrictlyMonitorNetRequestDelegate? StrictlyMonitorNetRequest;

    /// <summary>Asks the server for what a stage needs.</summary>
    public static RoomRequestPreloadData? PreloadRoomData;
    public static OpenStageRandomEffectSelectDelegate? OpenStageRandomEffectSelect;

    /// <summary>Gives the names of effects.</summary>
    public static GetCreatureFxsDelegate? GetCreatureFxs;

    /// <summary>Gives {robotAIRes, resultPrefabs = {{pbName, count}}}.</summary>
    public static GetCreaturePreloadInfoDelegate? GetCreaturePreloadInfo;
    public static ShowAntiAddictionInfoDelegate? ShowAntiAddictionInfo;
    public static OnRealNameVerifiedInfoDelegate? OnRealNameVerifiedInfo;
    public static Action? NextDialogue;
    public static Action? UpdateDebugInfoPanel;

    /// <summary>Gives the object where a transfer ends, or nothing.</summary>
    public static GetRandomRegionDelegate? GetRandomRegion;
    public static CallLuaFuncDelegate? CallLuaFunc;

    /// <summary>Returns a delegate that the client needs; logs a warning if the scripts haven't set it.</summary>
    internal static T? Need<T>(T? slot, [CallerArgumentExpression(nameof(slot))] string name = "")
        where T : Delegate
    {
        // The name is the source text of the argument: Need(GetSkillLevel) logs "The scripts have
        // to fill GetSkillLevel" without the caller writing the name.
        if (slot == null)
            Log.Warning($"The scripts have to fill {name}");
        // Null goes back to the caller after the warning, so the call still needs a null check:
        // Need(OpenRuleUI)?.Invoke(ruleID) then does nothing.
        return slot;
    }
}
