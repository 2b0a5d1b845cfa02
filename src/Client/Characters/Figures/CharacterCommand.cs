using Engine;

/// <summary>A word from one character to those that belong to it, or to the one that it belongs to.</summary>
[Data]
public class CharacterCommand
{
    public enum Target
    {
        Subordinates,
        Superior,
    }

    public Target target;
    public string command = "";

    public bool IsValid => !string.IsNullOrEmpty(command);
}
