using Engine;
using Lockstep.Math;

/// <summary>A character's reaction to a hit.</summary>
public class GotHitStateEx : CharacterBaseState
{
    // Templates may set it, without effect: hit reactions always play at the same speed.
    [Unread]
    public LFloat MAX_SPEED_ENHANCEMENT = 100;
}
