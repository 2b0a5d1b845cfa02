using Lockstep.Math;

namespace Lockstep;

/// <summary>
/// A queue of signals to be sent. A frame can contain only one per player, and the relay may drop one when the next
/// arrives.
/// </summary>
internal sealed class SignalQueue
{
    private const int TicksToWait = 20;

    /// <summary>These go before all that wait.</summary>
    private readonly List<LVector3> urgent = [];
    private readonly List<LVector3> waiting = [];
    private int ticks;

    /// <summary>Equal ones are sent as often: the simulation may have stood still during a dozen clicks.</summary>
    public void Add(LVector3 signal, bool goesFirst) => (goesFirst ? urgent : waiting).Add(signal);

    /// <summary>Moves a signal that still waits behind all others, unless it goes first.</summary>
    public void Postpone(LVector3 signal)
    {
        if (waiting.Remove(signal))
            waiting.Add(signal);
    }

    /// <summary>
    /// The signal to send in this tick, if any. The first one is repeated until a frame has contained it.
    /// </summary>
    public LockstepInput? TakeDue()
    {
        List<LVector3> next = urgent.Count > 0 ? urgent : waiting;
        if (next.Count == 0 || ticks++ % TicksToWait != 0)
            return null;
        // Alternates the state, since an input equal to the last one wouldn't be sent.
        BattleKeyState state = ticks / TicksToWait % 2 == 0 ? BattleKeyState.KeyDown : BattleKeyState.KeyNone;
        return new(BattleKeyType.Signal, state, next[0]);
    }

    /// <summary>Removes a signal that a frame has contained, even if another client sent it.</summary>
    public void Remove(LVector3 signal)
    {
        if (urgent.Remove(signal) || waiting.Remove(signal))
            ticks = 0;
    }

    public void Clear()
    {
        urgent.Clear();
        waiting.Clear();
        ticks = 0;
    }
}
