using Engine;

/// <summary>Attacks, projectiles, effects and sounds of one loop of an attack's animation.</summary>
[Data]
public class StateLoopInfo : StateLoop
{
    public AttackInfo[] attackInfos = [];
    public BatchProjectileInfo[] batchProjectiles = [];
}
