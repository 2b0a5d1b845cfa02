using System.Globalization;
using Engine;

/// <summary>A named value of a state machine, kept as text.</summary>
[Data]
public class VantrelVariable(string name, VantrelVariable.VarType type, string value)
{
    public enum VarType
    {
        Float,
        Integer,
        Boolean,
    }

    public string name = name;
    public VarType varType = type;
    public string value = value;

    public VantrelVariable()
        : this("MyVar", VarType.Boolean, "True") { }

    public bool IsFloat() => varType == VarType.Float;

    public bool IsInteger() => varType == VarType.Integer;

    public bool IsBoolean() => varType == VarType.Boolean;

    /// <summary>0 for a text that is no number.</summary>
    public float GetFloatValue() =>
        float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : 0f;

    /// <summary>0 for a text that is no whole number.</summary>
    public int GetIntValue() =>
        int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0;

    public bool GetBoolValue() => value is "true" or "True";

    /// <summary>Sets the value back to false or 0, whichever suits it.</summary>
    public void Reset() => value = IsBoolean() ? "false" : "0";
}
