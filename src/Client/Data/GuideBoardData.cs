using Lua;

/// <summary>The text on a guide board.</summary>
public class GuideBoardData : IDataRow
{
    public string guideBoardID = "";
    public string text = "";

    public void From(TableHandle lt)
    {
        guideBoardID = lt.GetString("guideBoardID");
        text = lt.GetString("text");
    }
}
