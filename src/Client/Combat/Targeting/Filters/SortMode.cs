/// <summary>Who comes first.</summary>
public enum SortMode
{
    None,
    Random,
    Min,
    Max,
}
