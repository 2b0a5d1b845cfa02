/// <summary>Which of several characters comes first when they are sorted.</summary>
public enum SortMode
{
    None,
    Random,
    Min,
    Max,
}
