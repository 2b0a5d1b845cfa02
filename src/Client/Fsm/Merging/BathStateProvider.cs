using Engine;

/// <summary>Tells scripts which state a character has for an action.</summary>
public class BathStateProvider : Component
{
    private const string UsualState = "Idle";

    /// <summary>An action and the state for it.</summary>
    [Data]
    public class Data
    {
        public string actionName = "";
        public string stateName = "";
    }

    public Data[] dictionary = [];

    /// <summary>The default state where the action has none.</summary>
    public string GetStateName(string actionName) =>
        actionName == ""
            ? GetDefaultState()
            : Array.Find(dictionary, entry => entry.actionName == actionName)?.stateName ?? GetDefaultState();

    /// <summary>The state of the first entry.</summary>
    public string GetDefaultState() => dictionary.Length > 0 ? dictionary[0].stateName : UsualState;
}
