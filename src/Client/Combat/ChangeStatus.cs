/// <summary>Why HP, SP or TP change, and what kind of hit is behind it.</summary>
[Flags]
public enum ChangeStatus
{
    None = 0,
    Crit = 1,
    BackAttack = 2,
    FloatAttack = 4,
    BreakAttack = 8,
    BreakTP = 16,
    Parry = 32,
    HitBlood = 64,
    RecSPOnKill = 128,
    RecHPOnDam = 256,
    RecHPOnBlo = 512,
    RecSPOnDam = 1024,
    RecSPOnBlo = 2048,
    RecSPCommon = 4096,
    RecTPCommon = 8192,
    KillSilently = 16384,
    ArmorBroken = 32768,
}
