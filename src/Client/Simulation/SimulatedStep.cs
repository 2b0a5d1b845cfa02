using Engine;
using Lockstep.Math;

namespace Lockstep;

/// <summary>What happens in 50 ms of a battle, in an order that all clients keep.</summary>
internal sealed class SimulatedStep
{
    private const int MaxWarnings = 100;

    private readonly List<(GameplayObject Item, int Life)> ticking = [];
    private readonly HashSet<int> unknownPlayers = [];
    private readonly List<LVector3> signals = [];

    private static ISimulatedRoom? Room => LockstepManager.Room;

    public void BeginStage()
    {
        unknownPlayers.Clear();
        SkillTrigger.ForgetLastChoice();
    }

    public void Run(LockstepFrame frame)
    {
        RoomClock.Advance();
        ApplyInputs(frame);
        // What they bring about may let go of the keys, and so change the inputs of this very frame.
        foreach (LVector3 signal in signals)
            LockstepManager.Instance!.TakeSignal(signal);
        signals.Clear();
        TimeInfoManager.DoUpdate();
        if (Room is { } room)
            Guard.Run(room, static room => room.OnFixedUpdate());
        Tick(Room?.Fighters);
        Guard.Run(KvPhysicsManager.instance, static bodies => bodies.DoUpdate(LockstepManager.DeltaTime));
        Tick(Room?.Foods);
        Tick(Room?.DropItems);
    }

    private void ApplyInputs(LockstepFrame frame)
    {
        foreach (LockstepFrame.PlayerInputs entry in frame.playerInputs)
        {
            bool hasKeys = false;
            foreach (LockstepInput input in entry.inputs)
            {
                if (input.key == BattleKeyType.Signal)
                    signals.Add(input.dir);
                else
                    hasKeys = true;
            }
            // Who only watches has no player, but panels.
            if (Room?.GetInputManager(entry.playerID) is { } player)
                player.ApplyInputs(entry.inputs);
            else if (hasKeys && unknownPlayers.Count < MaxWarnings && unknownPlayers.Add(entry.playerID))
                Log.Warning($"Frame {frame.frameID} has inputs of player {entry.playerID}, who isn't here");
        }
    }

    /// <summary>Who joins in the middle waits for the next step, and who is gone has no turn, not even when he is back.</summary>
    private void Tick(IReadOnlyList<GameplayObject>? objects)
    {
        for (int i = 0; i < objects?.Count; i++)
        {
            if (objects[i] is { IsDestroyed: false, SceneObject.IsResting: false } present)
                ticking.Add((present, present.SceneObject.Life));
        }
        foreach ((GameplayObject item, int life) in ticking)
        {
            if (item.IsAlive() && item.SceneObject.Life == life)
                Guard.Run(item, static item => item.OnFixedUpdate());
        }
        ticking.Clear();
    }
}
