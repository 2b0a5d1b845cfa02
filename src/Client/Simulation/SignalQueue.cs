using Lockstep.Math;

namespace Lockstep;

/// <summary>Signals on their way into frames. A frame takes one of each player, and a relay may lose one to the next.</summary>
internal sealed class SignalQueue
{
    private const int TicksToWait = 20;

    private readonly List<LVector3> waiting = [];
    private int ticks;

    public void Add(LVector3 signal)
    {
        if (!waiting.Contains(signal))
            waiting.Add(signal);
    }

    /// <summary>What has to leave in this tick, if anything: the first one, again and again until a frame has brought it.</summary>
    public LockstepInput? TakeDue()
    {
        if (waiting.Count == 0 || ticks++ % TicksToWait != 0)
            return null;
        // Another state each time, or it would count as said already.
        BattleKeyState state = ticks / TicksToWait % 2 == 0 ? BattleKeyState.KeyDown : BattleKeyState.KeyNone;
        return new(BattleKeyType.Signal, state, waiting[0]);
    }

    /// <summary>A frame has brought a signal, of whomever.</summary>
    public void Remove(LVector3 signal)
    {
        if (waiting.Remove(signal))
            ticks = 0;
    }

    public void Clear()
    {
        waiting.Clear();
        ticks = 0;
    }
}
