/// <summary>What a hit did. There is one record for all: read it before the next hit, never keep it.</summary>
public class DamageResult
{
    public int damage;
    public int baseDamage;
    public int extraDamage;
    public ChangeStatus status;

    /// <summary>The status effect that changed the damage most visibly.</summary>
    public string buffName = "";

    /// <summary>The defender didn't flinch.</summary>
    public bool hitBlock;

    /// <summary>Something reached the HP.</summary>
    public bool hited;

    public void Reset()
    {
        damage = baseDamage = extraDamage = 0;
        status = ChangeStatus.None;
        buffName = "";
        hitBlock = hited = false;
    }
}
