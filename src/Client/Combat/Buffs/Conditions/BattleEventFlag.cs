/*
 * Gives each battle event a bit of its own, so that a condition can store several events in one
 * value and test for them with a bitwise and.
 */
namespace StatusEffectNameSpace;

/// <summary>The battle events that logics can listen to.</summary>
[Flags]
public enum BattleEventFlag
{
    None = 0,
    OnHPChanged = 1,
    OnSPChanged = 2,
    OnTPChanged = 4,
    OnFuryChanged = 8,
    OnAttacking = 16,
    OnAttacked = 32,
    OnDamaged = 64,
    OnParried = 128,
    OnBuffAdded = 256,
    OnNewState = 512,
    OnAttackingBuff = 1024,
    OnBuffAccumulated = 2048,
    OnAddingBuff = 4096,
    OnPuppetGanerated = 8192,
    OnAssistAttacking = 16384,
    OnEnterGrass = 32768,
    OnExitGrass = 65536,
}
