using System.Globalization;
using Engine;
using Lockstep.Math;

/// <summary>How much longer one buff lasts: "buffName~timeBonus", the bonus as a raw value.</summary>
public class BuffTimeBonus
{
    public string? buffName;
    public LFloat timeBonus;

    public void From(string str)
    {
        if (str.Split('~') is not [var name, var bonus])
        {
            Log.Warning($"Invalid buff time bonus {str}, it should be formatted as 'buffName~timeBonus'");
            return;
        }
        buffName = name;
        timeBonus = LFloat.FromRaw(long.Parse(bonus, CultureInfo.InvariantCulture));
    }
}
