using Lua;

/// <summary>A record that is filled from one row of a script's table.</summary>
public interface IDataRow
{
    /// <summary>Called once, on a new record. A cell that makes no sense is an error.</summary>
    void From(TableHandle lt);
}
