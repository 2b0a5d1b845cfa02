using Engine;

public partial class Character
{
    private readonly List<Character> subordinates = [];

    public event Action<string>? onCharacterCommand;

    /// <summary>The character that commands this one; the character itself if there is none.</summary>
    public Character superior { get; private set; } = null!;

    public Character GetSuperior() => superior;

    public int GetSubordinateCount()
    {
        ForgetLost();
        return subordinates.Count;
    }

    public virtual void SetSuperior(Character? sup) => superior = sup ?? this;

    public virtual void AddSubordinate(Character sub)
    {
        if (subordinates.Contains(sub))
            return;
        subordinates.Add(sub);
        sub.SetSuperior(this);
    }

    public virtual void RemoveSubordinate(Character sub)
    {
        subordinates.Remove(sub);
        if (sub.superior == this)
            sub.SetSuperior(null);
    }

    /// <summary>Detaches the character from its superior and its subordinates when it returns to its pool.</summary>
    private void LeaveCommand()
    {
        superior.RemoveSubordinate(this);
        foreach (Character sub in subordinates.ToArray())
            RemoveSubordinate(sub);
    }

    public void SendCharacterCommand(CharacterCommand cmd)
    {
        if (cmd.target == CharacterCommand.Target.Superior)
        {
            superior.Hear(cmd);
            return;
        }
        ForgetLost();
        foreach (Character sub in subordinates.ToArray())
            sub.Hear(cmd);
    }

    /// <summary>Those who were destroyed in this step haven't left yet.</summary>
    private void ForgetLost() => subordinates.RemoveAll(static sub => !sub.IsAlive());

    private void Hear(CharacterCommand cmd) => Guard.Tell(onCharacterCommand, cmd.command);
}
