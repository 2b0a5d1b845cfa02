/// <summary>Whether one of the wanted puppets is enough, or all are needed.</summary>
public enum CheckOption
{
    Any,
    All,
}
