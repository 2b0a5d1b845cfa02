/// <summary>The channel of a portal.</summary>
public class QhChannel : DefaultChannel { }
