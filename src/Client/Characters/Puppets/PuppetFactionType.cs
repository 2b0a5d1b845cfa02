/// <summary>Whose puppets are meant.</summary>
public enum PuppetFactionType
{
    Any,
    Friend,
    Opponent,
    Myself,
}
