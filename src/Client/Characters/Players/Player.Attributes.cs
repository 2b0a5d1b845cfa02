using Engine;

// These values come from the player's data. Those of the base class are never read.
public partial class Player
{
    public override int level => playerData.level;
    public override int maxHP => playerData.maxHP;
    public override int maxSP => playerData.maxSP;
    public override int maxTP => playerData.maxTP;
    public override int attack => playerData.attack;
    public override int defence => playerData.defence;

    public override Vector3 fxScale
    {
        get => playerData.fxScale;
        set
        {
            playerData.fxScale = value;
            factionEffect.OrNone()?.Transform.LocalScale = value;
        }
    }
}
