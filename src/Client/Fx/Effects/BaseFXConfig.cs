using Lua;

/// <summary>An effect that is attached to a monster, from the monster tables.</summary>
public class BaseFXConfig : IDataRow
{
    public string configID { get; set; } = "";
    public string fxName { get; set; } = "";

    /// <summary>The path of the bone that the effect follows; empty for the monster itself.</summary>
    public string bone { get; set; } = "";

    /// <summary>The effect is on the ground, like the monster's shadow.</summary>
    public bool grounded { get; set; }
    public FXBindType bindType { get; set; }

    public void From(TableHandle lt)
    {
        configID = lt.GetStringLoosely("configID");
        fxName = lt.GetStringLoosely("fxName");
        bone = lt.GetStringLoosely("bone");
        grounded = lt.GetIntLoosely("grounded") == 1;
        bindType = bone != "" ? FXBindType.Bone : FXBindType.Actor;
    }
}
