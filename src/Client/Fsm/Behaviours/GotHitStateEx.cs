using Engine;
using Lockstep.Math;

/// <summary>A character flinches.</summary>
public class GotHitStateEx : CharacterBaseState
{
    // Templates may have it, without effect: all flinch at the same speed.
    [Unread]
    public LFloat MAX_SPEED_ENHANCEMENT = 100;
}
