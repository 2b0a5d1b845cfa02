using Engine;
using Lockstep.Math;

namespace Lockstep;

/// <summary>
/// A change of the fight caused by a panel, a camera or a drawn frame. Since clients reach it at different times, the
/// first one sends it as an input, and all execute it in the same step. Replays contain it, too.
/// </summary>
internal sealed class SharedCause
{
    // Limits the id, which is sent as a part of a direction, like the count.
    private const int Numbers = 99_999_989;

    private static readonly Dictionary<int, SharedCause> known = [];

    private readonly Component owner;
    private readonly Action work;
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

    /// <summary>Triggers the change on this client. If another client was first, it isn't repeated.</summary>
    public void Happen() => Ask(seen++);

    /// <summary>A callback for panels and cameras, which only triggers the change in the current run.</summary>
    public Action InThisRun()
    {
        int run = present();
        return () => Ask(run);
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

    private void Ask(int time)
    {
        if (time < present())
            return;
        if (TrySend(time))
            return;
        // Before the stage starts, some clients may trigger it earlier than others, so it waits for the first step.
        owner.InNextStep(() =>
        {
            if (!TrySend(time))
                ComeTrue(time);
        });
    }

    /// <summary>False if no stage is running.</summary>
    private bool TrySend(int time)
    {
        if (LockstepManager.Instance is not { isStarted: true } loop || LockstepManager.Room == null)
            return false;
        loop.Signal(LVector3.FromRaw(number, 0, time));
        return true;
    }

    private void ComeTrue(int time)
    {
        if (time != present() || !owner.IsAlive() || IsForOne && LockstepManager.IsShared)
            return;
        times++;
        Guard.Run(work, static work => work());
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
