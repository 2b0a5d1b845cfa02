/// <summary>How many of the wanted ones have to be there.</summary>
public enum CheckOption
{
    Any,
    All,
}
