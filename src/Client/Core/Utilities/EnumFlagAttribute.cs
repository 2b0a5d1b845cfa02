/// <summary>Tells a scene editor that several values of a field's enumeration can be chosen at once.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class EnumFlagAttribute(string enumName = "") : Attribute
{
    public string enumName = enumName;
}
