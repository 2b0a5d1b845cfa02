using System.Text.RegularExpressions;
using Engine;
using Lua;

/// <summary>
/// The functions on characters for scripts, a file for each topic. If a character is missing or of the wrong kind,
/// queries return the default and commands do nothing.
/// </summary>
public static partial class CharacterHelper
{
    private static readonly TimeSpan longestMatch = TimeSpan.FromSeconds(1);

    /// <summary>Whether a battle has a player of that number.</summary>
    public static bool IsMaster(int playerID) => RoomStatic.GetPlayer(playerID) != null;

    public static bool IsRobot(int playerID) => RoomStatic.GetPlayer(playerID)?.IsRobot() == true;

    public static bool IsPlayer(FightableCharacter? character) => character.OrNone() is Player;

    public static bool IsMonster(FightableCharacter? character) => character.OrNone() is Monster;

    public static bool IsBoss(Monster? monster) => monster.OrNone()?.isBoss == true;

    public static bool IsDead(FightableCharacter? character) => character.OrNone()?.isDead == true;

    public static int GetPlayerID(string name) => (RoomStatic.GetCharacter(name) as Player)?.playerID ?? 0;

    public static int GetMonsterID(string name) => (RoomStatic.GetCharacter(name) as Monster)?.monsterID ?? 0;

    public static int GetCharacterNetWorkID(string name) => GetCharacterNetWorkID(RoomStatic.GetCharacter(name));

    public static int GetCharacterNetWorkID(Character? character) => character.OrNone()?.networkID ?? 0;

    /// <summary>A character's faction; -1 if it can't fight.</summary>
    public static int GetCharacterFaction(string name) => GetCharacterFaction(RoomStatic.GetCharacter(name));

    /// <inheritdoc cref="GetCharacterFaction(string)"/>
    public static int GetCharacterFaction(Character? character) =>
        (character.OrNone() as FightableCharacter)?.faction ?? -1;

    /// <summary>The player's number; for a puppet, that of its owner.</summary>
    public static int GetPlayerIDByFightable(FightableCharacter? character)
    {
        FightableCharacter? answering = character is Puppet puppet ? puppet.owner : character;
        return (answering.OrNone() as Player)?.playerID ?? 0;
    }

    public static string GetPlayerObjNameByID(int playerID) => GetPlayerObjByID(playerID)?.Name ?? "";

    public static SceneObject? GetPlayerObjByID(int playerID) => RoomStatic.GetPlayer(playerID)?.SceneObject;

    public static Player? GetPlayerByID(int playerID) => RoomStatic.GetPlayer(playerID);

    public static TableHandle? GetPlayerLuaInfo(int playerID) => GetPlayerLuaInfo(RoomStatic.GetPlayer(playerID));

    public static TableHandle? GetPlayerLuaInfo(Player? player) => player.OrNone()?.playerData.luaData;

    public static string GetCurrentStateName(SceneObject? character) =>
        character.OrNone()?.GetComponent<Vantrels>()?.currentState?.name ?? "";

    public static Transform? GetMainWeaponRootByCharacter(SceneObject? character) =>
        character.OrNone()?.GetComponent<CharacterCustomization>()?.mainWeaponRoot;

    /// <inheritdoc cref="QueryTransforms"/>
    public static TableHandle QuerySceneTransforms(string pattern) => QueryTransforms(null, pattern);

    /// <summary>Lists all below an object whose names match, parents before children.</summary>
    /// <param name="fromObj">Null for the whole scene.</param>
    /// <param name="pattern">A regular expression for the names, behind the path of the object to look below, if any: "Points/Spawn.*".</param>
    public static TableHandle QueryTransforms(Transform? fromObj, string pattern)
    {
        int slash = pattern.LastIndexOf('/');
        string path = slash < 0 ? "" : pattern[..slash];
        TableHandle found = ScriptHelp.NewTable(0, 0);
        if (FindRoot(fromObj.OrNone(), path) is not { } root)
        {
            Log.Warning($"Unable to locate {path}");
            return found;
        }
        if (ReadNames(pattern[(slash + 1)..]) is not { } names)
            return found;
        int count = 0;
        foreach (Transform below in root.SceneObject.GetComponentsInChildren<Transform>(includeInactive: true))
        {
            if (below != root && names.IsMatch(below.SceneObject.Name))
                found[++count] = below;
        }
        return found;
    }

    private static Transform? FindRoot(Transform? from, string path)
    {
        if (path == "")
            return from ?? RoomStatic.GetSceneRoot();
        return from == null ? World.Current.Find(path)?.Transform : from.Find(path);
    }

    private static Regex? ReadNames(string expression)
    {
        try
        {
            return new(expression, RegexOptions.CultureInvariant, longestMatch);
        }
        catch (ArgumentException fault)
        {
            Log.Warning($"Cannot look for [{expression}]: {fault.Message}");
            return null;
        }
    }
}
