using Engine;
using Lockstep.Math;

namespace Lockstep;

/// <summary>Simulates 50 ms of a battle, in an order that is the same on all clients.</summary>
internal sealed class SimulatedStep
{
    private const int MaxWarnings = 100;

    private readonly List<Remembered<GameplayObject>> ticking = [];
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
        // Signals are handled after the keys, since their effects may release keys, including those of this frame.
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
            // A spectator has no player, but may send signals of panels.
            if (Room?.GetInputManager(entry.playerID) is { } player)
                player.ApplyInputs(entry.inputs);
            else if (hasKeys && unknownPlayers.Count < MaxWarnings && unknownPlayers.Add(entry.playerID))
                Log.Warning($"Frame {frame.frameID} has inputs of player {entry.playerID}, who isn't here");
        }
    }

    /// <summary>
    /// Updates objects. Those added meanwhile wait for the next step, and those removed meanwhile are skipped, even if
    /// their pool has already reused them.
    /// </summary>
    private void Tick(IReadOnlyList<GameplayObject>? objects)
    {
        for (int i = 0; i < objects?.Count; i++)
        {
            if (objects[i] is { IsDestroyed: false, SceneObject.IsResting: false } present)
                ticking.Add(present);
        }
        foreach (Remembered<GameplayObject> item in ticking)
        {
            if (item.OrNone() is { } present)
                Guard.Run(present, static item => item.OnFixedUpdate());
        }
        ticking.Clear();
    }
}
