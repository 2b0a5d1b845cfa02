/// <summary>The kind of state that a character enters; 0 for any but these.</summary>
[Flags]
public enum StateFlag
{
    AttackState = 1,
}
