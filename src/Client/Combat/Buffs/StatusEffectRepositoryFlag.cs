/// <summary>The sets of effects that a character may receive.</summary>
[Flags]
public enum StatusEffectRepositoryFlag
{
    Common = 1,
    Player = 2,

    // These two sets share a bit: a character that receives one receives the other as well.
    Puppet = 4,
    StageRandom = 4,
}
