using Engine;
using KvPackSystem;

/// <summary>Groups of states by name, and a number for each state.</summary>
public class CharacterStatesManager : Component
{
    private static readonly Dictionary<int, string> namesByIndex = [];
    private static readonly Dictionary<string, int> indexesByName = [];

    /// <summary><c>{ "stateGroupItems": [ { "stateGroupName": "Move", "stateItems": [ { "stateName": "Run" } ] } ] }</c></summary>
    public TextAsset? stateGroupJsonData;

    private readonly Dictionary<string, string[]> stateGroups = [];

    private record StateGroups(StateGroupItem[] stateGroupItems);

    private record StateGroupItem(string stateGroupName, StateItem[] stateItems);

    private record StateItem(string stateName);

    private record StateNumbers(StateNumber[] states);

    private record StateNumber(string stateName, int stateIndex);

    public static CharacterStatesManager? Instance => Living<CharacterStatesManager>.Instance;

    public bool IsStateInStateGroup(string stateName, string groupName) =>
        stateGroups.TryGetValue(groupName, out string[]? names) && names.Contains(stateName);

    /// <summary>
    /// Adds numbers from a configuration file: <c>{ "states": [ { "stateName": "Idle", "stateIndex": 1 } ] }</c>. A
    /// name keeps its first number. An invalid file is logged and changes nothing.
    /// </summary>
    public static void LoadStatesSetConfig(string configName, Action? callback)
    {
        string config = ConfigLoader.Instance.GetConfigFileContent(configName);
        foreach ((string name, int index) in StateTable.Read<StateNumbers>(configName, config)?.states ?? [])
            AddNumber(name, index);
        Guard.Tell(callback);
    }

    /// <summary>Gives a new name a number that no other has.</summary>
    public static void AddStateIndexMap(string name)
    {
        int number = indexesByName.Count + 1;
        while (namesByIndex.ContainsKey(number))
            number++;
        AddNumber(name, number);
    }

    /// <summary>-1 for a name without one.</summary>
    public static int GetStateIndexByName(string name)
    {
        if (indexesByName.TryGetValue(name, out int number))
            return number;
        Log.Warning($"[Network] invalid state name: {name}, db size:{indexesByName.Count}");
        return -1;
    }

    /// <summary>Empty for a number without one.</summary>
    public static string GetStateNameByIndex(int index)
    {
        if (namesByIndex.TryGetValue(index, out string? name))
            return name;
        Log.Warning($"[Network] invalid state index: {index}, db size:{namesByIndex.Count}");
        return "";
    }

    protected override void OnCreated()
    {
        SceneObject.KeepAcrossScenes();
        Living<CharacterStatesManager>.Instance = this;
        StateGroups? table = StateTable.Read<StateGroups>(stateGroupJsonData);
        foreach (StateGroupItem group in table?.stateGroupItems ?? [])
            stateGroups[group.stateGroupName] = [.. group.stateItems.Select(static item => item.stateName)];
    }

    private static void AddNumber(string name, int number)
    {
        if (indexesByName.TryAdd(name, number))
            namesByIndex[number] = name;
    }
}
