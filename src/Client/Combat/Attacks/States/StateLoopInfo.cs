using Engine;

/// <summary>What belongs to one loop of an attack's animation only.</summary>
[Data]
public class StateLoopInfo : StateLoop
{
    public AttackInfo[] attackInfos = [];
    public BatchProjectileInfo[] batchProjectiles = [];
}
