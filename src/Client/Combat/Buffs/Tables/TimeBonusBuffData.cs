using Engine;
using Lockstep.Math;

/// <summary>How much longer one buff lasts; 0.5 is half as long again.</summary>
[Data]
public class TimeBonusBuffData
{
    public string buffName = "";
    public LFloat bonus;
}
