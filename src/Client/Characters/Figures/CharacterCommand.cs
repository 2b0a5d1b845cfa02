using Engine;

/// <summary>A command that a character sends to its subordinates or to its superior.</summary>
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
