/// <summary>A portal's.</summary>
public class QhChannel : DefaultChannel { }
