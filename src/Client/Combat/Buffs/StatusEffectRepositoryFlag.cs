/// <summary>The sets of effects that a character may receive.</summary>
[Flags]
public enum StatusEffectRepositoryFlag
{
    Common = 1,
    Player = 2,

    // One bit for two sets: who takes the one takes the other.
    Puppet = 4,
    StageRandom = 4,
}
