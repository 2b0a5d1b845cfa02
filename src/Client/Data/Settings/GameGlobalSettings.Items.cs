using Engine;
using Lockstep.Math;

// Things to find, and what is kept ready.
public partial class GameGlobalSettings
{
    /// <summary>How rewards fall and fly to whoever picks them up.</summary>
    [Data]
    public class RewardOptions
    {
        private static readonly RewardOptions usual = new();

        /// <summary>The options of the scene, or the usual ones.</summary>
        public static RewardOptions Current => Instance?.rewardOptions ?? usual;

        public LFloat flySpeed = 15;
        public LFloat flyAceleration = 5;
        public DropArgs dropArgs = new();
        public RewardPreloadInfo[] preloadInfos = [];

        /// <summary>How many of one reward are ready before a match.</summary>
        [Data]
        public class RewardPreloadInfo
        {
            public int preloadCount = 5;
            public string prefabName = "";
        }
    }

    /// <summary>How something jumps out and comes to rest: speeds to the side and up, and what each bounce leaves of them.</summary>
    [Data]
    public class DropArgs
    {
        public LFloat bornHeight = 0.5f;
        public LFloat gravity = -10;
        public LFloat hSpeedMin = 1;
        public LFloat hSpeedMax = 2;
        public LFloat vSpeedMin = 1;
        public LFloat vSpeedMax = 2;
        public LFloat hAttenuation = 0.7f;
        public LFloat vAttenuation = 0.5f;
        public LFloat stopSpeedV = 0.1f;
    }

    /// <summary>What is loaded ahead, and for how long it is kept.</summary>
    [Data]
    public class ResourceOptions
    {
        public float resourceCacheLifetimeInSec = 300f;
        public int maxAmountToPreloadPerMonsterType = 6;
        public int maxAmountToPreloadPerFoodType = 6;
        public int maxAmountToPreloadPerProjectileType = 15;
    }

    /// <summary>What used items do.</summary>
    [Data]
    public class ItemOptions
    {
        public float fearValue = 30f;
        public float hpRatio = 0.4f;
    }
}
