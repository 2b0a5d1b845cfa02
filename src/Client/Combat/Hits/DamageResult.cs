/// <summary>What a hit did. There is one record for all: read it before the next hit, never keep it.</summary>
public class DamageResult : Korvane.IPooledObject
{
    public int damage;
    public int baseDamage;
    public int extraDamage;
    public ChangeStatus status;

    /// <summary>The status effect that changed the damage most visibly.</summary>
    public string buffName = "";

    /// <summary>The defender didn't flinch.</summary>
    public bool hitBlock;

    /// <summary>Shields left some of the damage.</summary>
    public bool hited;

    public void Reset()
    {
        damage = baseDamage = extraDamage = 0;
        status = ChangeStatus.None;
        buffName = "";
        hitBlock = hited = false;
    }

    public void CopyFrom(DamageResult other)
    {
        damage = other.damage;
        baseDamage = other.baseDamage;
        extraDamage = other.extraDamage;
        status = other.status;
        buffName = other.buffName;
        hitBlock = other.hitBlock;
        hited = other.hited;
    }

    void Korvane.IPooledObject.OnEnterPool() { }
}
