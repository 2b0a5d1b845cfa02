/// <summary>The names of a room's pools.</summary>
public static class PoolKey
{
    public const string MONSTER = "Monster";
    public const string UIAVATAR = "UIAvatar";
    public const string FX = "FX";
    public const string REWARD = "Reward";
    public const string FOOD = "Food";
    public const string PUPPET = "Puppet";
    public const string GUARDIANPET = "GuardianPet";
    public const string AttackBox = "AttackBox";
    public const string EFFECTPREFAB = "EffectPrefab";
    public const string CREATURE = "Creature";
    public const string PROJECTILE = "Projectile";

    /// <summary>The name of the object that contains a pool.</summary>
    public static string MakePoolName(string key) => $"{key}Pool";
}
