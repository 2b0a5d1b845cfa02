using Lockstep.Math;

/// <summary>Plays a training partner: it comes near, strikes now and then, and leaves time to answer.</summary>
public static class Spar
{
    // In simulated steps.
    private const int Round = 46;
    private const int Strike = 2;

    private static readonly LFloat reach = 2.1f;

    /// <summary>Decides in each simulated step what the partner does.</summary>
    public static void Think(Player partner, Player opponent, bool mayStrike)
    {
        InputManager keys = partner.InputManager;
        LVector3 way = (opponent.transform3D.position - partner.transform3D.position).ClearY();
        bool isNear = way.magnitude < reach;
        bool strikes = mayStrike && isNear && !opponent.isDead && RoomStatic.frameID % Round < Strike;
        keys.SetRawMoveDir(way.normalized);
        Hold(keys, BattleKeyType.Move, !isNear && !opponent.isDead);
        Hold(keys, BattleKeyType.Attack, strikes);
    }

    private static void Hold(InputManager keys, BattleKeyType key, bool isHeld)
    {
        if (isHeld != keys.IsBattleKeyDown(key))
            keys.OnBattleKeyLocal(key, keys.GetBattleKeyState(isHeld));
    }
}
