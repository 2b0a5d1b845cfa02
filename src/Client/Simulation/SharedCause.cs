using Engine;
using Lockstep.Math;

namespace Lockstep;

/// <summary>
/// A change of the fight caused by a panel, a camera or a drawn frame. Since clients reach it at different times, the
/// first one sends it as an input, and all execute it in the same step. Replays contain it, too.
/// </summary>
internal sealed class SharedCause
{
    // A signal is sent as a direction, whose two parts are limited: one is the id, the other the choice and the count's
    // last digit.
    private const int Numbers = 99_999_989;
    private const int Choices = 10_000_000;
    private const int Counts = 10;

    private static readonly Dictionary<int, SharedCause> known = [];

    private readonly Component owner;
    private readonly Action<int> work;
    private readonly Func<int> present;
    private readonly int number;

    /// <summary>How often the change was executed in this stage.</summary>
    private int times;

    /// <summary>How often this client has triggered it in this stage.</summary>
    private int seen;

    static SharedCause() => World.Changed += ForgetAll;

    /// <param name="owner">The owner, which every client creates at the same path in the scene.</param>
    /// <param name="work">Changes the simulation.</param>
    /// <param name="run">
    /// Returns the number of the owner's current run, if it has several. Signals for another run are ignored.
    /// </param>
    public SharedCause(Component owner, Action work, Func<int>? run = null)
        : this(owner, _ => work(), run) { }

    /// <param name="work">Changes the simulation. Gets the choice that <see cref="Happen"/> was called with.</param>
    /// <inheritdoc cref="SharedCause(Component, Action, Func{int}?)"/>
    public SharedCause(Component owner, Action<int> work, Func<int>? run = null)
    {
        (this.owner, this.work) = (owner, work);
        present = run ?? (() => times);
        number = FindNumber($"{owner.SceneObject.Path} {owner.GetType().Name}");
        known.Add(number, this);
    }

    /// <summary>
    /// Whether it is only executed in local play. In a shared fight it is ignored, even if a peer sends it.
    /// </summary>
    public bool IsForOne { get; init; }

    /// <summary>Whether it is sent before all others that wait.</summary>
    public bool GoesFirst { get; init; }

    /// <summary>Triggers the change on this client. If another client was first, it isn't repeated.</summary>
    /// <param name="choice">What was chosen, such as an index or an id; below 10 million.</param>
    public void Happen(int choice = 0)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(choice);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(choice, Choices);
        Ask(seen++, choice);
    }

    /// <summary>
    /// Triggers the change for what may hold in every drawn frame. At most two triggers wait, or a panel's signal would come
    /// after hundreds of them, one per step. The second is for what happens after the first has left, and moves behind all
    /// others each time, so that the latest of two opposite changes wins.
    /// </summary>
    public void KeepHappening()
    {
        if (seen - times < 2)
            Happen();
        else
            LockstepManager.Instance?.Postpone(SignalOf(seen - 1, choice: 0));
    }

    /// <summary>A callback for panels and cameras, which only triggers the change in the current run.</summary>
    public Action InThisRun()
    {
        int run = present();
        return () => Ask(run, choice: 0);
    }

    /// <summary>Called when a room begins or ends.</summary>
    public static void ForgetAll() => known.Clear();

    /// <summary>Resets the counts at a stage's end, since the room may have another stage.</summary>
    public static void EndStage()
    {
        foreach (SharedCause cause in known.Values)
            cause.seen = cause.times = 0;
    }

    /// <summary>Executes the change that a signal refers to, in the same step on every client.</summary>
    public static void ComeTrue(LVector3 signal) => known.GetValueOrDefault((int)signal._x)?.ComeTrue((int)signal._z);

    private void Ask(int time, int choice)
    {
        if (time < present())
            return;
        LVector3 signal = SignalOf(time, choice);
        if (TrySend(signal))
            return;
        // Before the stage starts, some clients may trigger it earlier than others, so it waits for the first step.
        owner.InNextStep(() =>
        {
            if (!TrySend(signal))
                ComeTrue(signal);
        });
    }

    private LVector3 SignalOf(int time, int choice) => LVector3.FromRaw(number, 0, choice * Counts + time % Counts);

    /// <summary>False if no stage is running.</summary>
    private bool TrySend(LVector3 signal)
    {
        if (LockstepManager.Instance is not { isStarted: true } loop || LockstepManager.Room == null)
            return false;
        loop.Signal(signal, GoesFirst);
        return true;
    }

    private void ComeTrue(int signal)
    {
        bool isDue = signal >= 0 && signal % Counts == present() % Counts;
        if (!isDue || !owner.IsAlive() || IsForOne && LockstepManager.IsShared)
            return;
        times++;
        Guard.Run(this, signal / Counts, static (self, choice) => self.work(choice));
    }

    /// <summary>An id made from the owner's name, or the next free one. The same on every client.</summary>
    private static int FindNumber(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name)
            hash = (hash ^ letter) * 16777619;
        int number = (int)(hash % Numbers);
        while (known.ContainsKey(number))
            number++;
        return number;
    }
}
