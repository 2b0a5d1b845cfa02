using Lua;

/// <summary>Tells scripts which element is strong against which. No hit asks for it.</summary>
public static class PropertyDataManager
{
    /// <summary>An element, with the one above it and the one below it.</summary>
    public class PropertyData : IDataRow
    {
        public int property;
        public int upToProperty;
        public int downToProperty;

        public void From(TableHandle lt)
        {
            property = lt.GetInt("property");
            upToProperty = lt.GetInt("upToProperty");
            downToProperty = lt.GetInt("downToProperty");
        }
    }

    private static readonly DataTable<int, PropertyData> properties = new(
        data => data.property,
        data => $"Duplicated propertyData data.property = {data.property}"
    );

    public static void InitPropertyData(TableHandle lt) => properties.Load(lt);

    public static PropertyData? GetPropertyData(int property) => properties.Find(property);

    // Element 0 means none: it has no relations.

    public static bool IsPropertyUpTo(int propA, int propB) =>
        propB != 0 && GetPropertyData(propA)?.upToProperty == propB;

    public static bool IsPropertyDownTo(int propA, int propB) =>
        propB != 0 && GetPropertyData(propA)?.downToProperty == propB;
}
