using Lockstep.Math;

/// <summary>The attributes of the monsters with one tag at one level, gathered from several tables.</summary>
public class MonsterAttrData
{
    public readonly record struct Key(string tag, int level);

    public int basicArmor;
    public int basicHP;
    public int basicAttack;
    public int basicDefence;
    public int basicCrit;
    public LFloat basicCritResist;

    // No table of the game has these.
    public int basicMagAttack;
    public int basicMagDefence;
    public int maxSP;
}
