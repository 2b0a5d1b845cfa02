using Engine;

/// <summary>What belongs to one loop of an attack's animation only.</summary>
[Data]
public class StateLoopInfo
{
    /// <summary>The loop, counted from 0.</summary>
    public int stateLoopedTimes;
    public StateFX[] stateFXs = [];
    public AudioInfo[] audioInfos = [];
    public AttackInfo[] attackInfos = [];
    public BatchProjectileInfo[] batchProjectiles = [];
}
