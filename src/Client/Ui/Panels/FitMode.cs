/// <summary>The unit of a panel's offsets.</summary>
public enum FitMode
{
    Relative,
    AbsoluteDp,
    AbsolutePx,
}
