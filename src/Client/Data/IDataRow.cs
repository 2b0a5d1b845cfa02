using Lua;

/// <summary>A record that is filled from one row of a script's table.</summary>
public interface IDataRow
{
    /// <summary>Called once, on a new record. Throws if a cell can't be converted.</summary>
    void From(TableHandle lt);
}
