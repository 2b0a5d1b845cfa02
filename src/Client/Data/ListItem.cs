/// <summary>A record that is written as one item of a list cell, its parts separated by '~'.</summary>
public interface IListItem
{
    /// <summary>False for an item that is to be left out.</summary>
    bool Parse(string text);
}

/// <summary>Readers for <see cref="Cells.GetList{T}(string, List{T}, Func{string, T})"/>.</summary>
internal static class ListItem
{
    public static T? Read<T>(string text)
        where T : class, IListItem, new()
    {
        var item = new T();
        return item.Parse(text) ? item : null;
    }
}
