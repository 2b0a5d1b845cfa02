using Engine;
using Lockstep.Math;

// Settings of rewards, items and preloading.
public partial class GameGlobalSettings
{
    /// <summary>How rewards fall, and fly to the character that picks them up.</summary>
    [Data]
    public class RewardOptions
    {
        private static readonly RewardOptions usual = new();

        /// <summary>The scene's options, or the defaults if it has none.</summary>
        public static RewardOptions Current => Instance?.rewardOptions ?? usual;

        public LFloat flySpeed = 15;
        public LFloat flyAceleration = 5;
        public DropArgs dropArgs = new();
        public RewardPreloadInfo[] preloadInfos = [];

        /// <summary>How many instances of a reward are preloaded before a match.</summary>
        [Data]
        public class RewardPreloadInfo
        {
            public int preloadCount = 5;
            public string prefabName = "";
        }
    }

    /// <summary>How a dropped object jumps out: its speeds, and the share of them that each bounce leaves.</summary>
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

    /// <summary>What used items do, for other rooms.</summary>
    [Data]
    public class ItemOptions
    {
        public float fearValue = 30f;
        public float hpRatio = 0.4f;
    }
}
