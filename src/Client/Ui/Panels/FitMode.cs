/// <summary>What a panel's offsets are measured in.</summary>
public enum FitMode
{
    Relative,
    AbsoluteDp,
    AbsolutePx,
}
