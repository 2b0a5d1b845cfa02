using Lockstep.Math;
using Lockstep.PathFinding;

/// <summary>Plays a training partner: it comes near, strikes now and then, and leaves time to answer.</summary>
public static class Spar
{
    // In simulated steps.
    private const int Round = 46;
    private const int Strike = 2;

    private static readonly LFloat reach = 2.1f;

    /// <summary>Corners of a way that are nearer count as passed.</summary>
    private static readonly LFloat cornerReach = LFloat.half;

    /// <summary>Decides in each simulated step what the partner does.</summary>
    public static void Think(Player partner, Player opponent, bool mayStrike)
    {
        InputManager keys = partner.InputManager;
        LVector3 here = partner.transform3D.position;
        LVector3 goal = opponent.transform3D.position;
        LVector3 way = (goal - here).ClearY();
        bool isNear = way.magnitude < reach;
        bool strikes = mayStrike && isNear && !opponent.isDead && RoomStatic.frameID % Round < Strike;
        if (!isNear && !KvCharacterMoveAgent.HasWay(here, goal, partner.bodyLRadius))
            way = (FindCorner(here, goal) - here).ClearY();
        keys.SetRawMoveDir(way.normalized);
        Hold(keys, BattleKeyType.Move, !isNear && !opponent.isDead);
        Hold(keys, BattleKeyType.Attack, strikes);
    }

    /// <summary>The next corner on the way around the pond or a tree; the goal itself if there is none.</summary>
    private static LVector3 FindCorner(LVector3 here, LVector3 goal)
    {
        TrianglePointPath path = NavMeshManager.FindPath(here, goal);
        foreach (LVector3 corner in path.vectors)
        {
            if ((corner - here).ClearY().magnitude <= cornerReach)
                continue;
            goal = corner;
            break;
        }
        TrianglePointPath.Release(path);
        return goal;
    }

    private static void Hold(InputManager keys, BattleKeyType key, bool isHeld)
    {
        if (isHeld != keys.IsBattleKeyDown(key))
            keys.OnBattleKeyLocal(key, keys.GetBattleKeyState(isHeld));
    }
}
