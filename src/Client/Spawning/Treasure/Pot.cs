using Engine;

/// <summary>Breaks as soon as something touches it.</summary>
public class Pot : Component
{
    /// <summary>Above 0 for one that may hold a reward.</summary>
    public int potID;

    /// <summary>One of them shows how it breaks.</summary>
    public string[] breakStateNames = [];
}
