using Engine;
using Lockstep.Math;

namespace Lockstep;

/// <summary>
/// What panels, cameras and drawn frames bring about in a fight. Each client sees it at a moment of its own, so it travels as an
/// input and comes true on all of them in one step: in that of the first who saw it. Records keep it as well.
/// </summary>
internal sealed class SharedCause
{
    // Both numbers travel as parts of a direction.
    private const int Numbers = 99_999_989;

    private static readonly Dictionary<int, SharedCause> known = [];

    private readonly Component owner;
    private readonly Action work;
    private readonly Func<int> present;
    private readonly int number;

    /// <summary>How often it has come true in this room.</summary>
    private int times;

    /// <summary>How often this client has seen it.</summary>
    private int seen;

    /// <param name="owner">Every client makes it, at the same place of the scene.</param>
    /// <param name="work">Changes the simulation.</param>
    /// <param name="run">Which of its runs the owner is in, if it has any: nothing comes true in another one.</param>
    public SharedCause(Component owner, Action work, Func<int>? run = null)
    {
        (this.owner, this.work) = (owner, work);
        present = run ?? (() => times);
        number = FindNumber($"{owner.SceneObject.Path} {owner.GetType().Name}");
        known.Add(number, this);
    }

    /// <summary>Only who plays alone brings it about. In a shared fight it never comes true, whatever a peer says.</summary>
    public bool IsForOne { get; init; }

    /// <summary>This client has seen it once more; others may have been first.</summary>
    public void Happen() => Ask(seen++);

    /// <summary>What a panel or a camera may call when it is through, for the present run.</summary>
    public Action InThisRun()
    {
        int run = present();
        return () => Ask(run);
    }

    /// <summary>A room begins or ends.</summary>
    public static void ForgetAll() => known.Clear();

    /// <summary>A stage ends, and the room may have another one.</summary>
    public static void EndStage()
    {
        foreach (SharedCause cause in known.Values)
            cause.seen = cause.times = 0;
    }

    /// <summary>Lets a cause have its effect, in the same step on every client.</summary>
    public static void ComeTrue(LVector3 signal) => known.GetValueOrDefault((int)signal._x)?.ComeTrue((int)signal._z);

    private void Ask(int time)
    {
        if (time < present())
            return;
        if (TrySend(time))
            return;
        // Of those who share the stage some may see it before, and others after its start.
        owner.InNextStep(() =>
        {
            if (!TrySend(time))
                ComeTrue(time);
        });
    }

    /// <summary>False while no stage is on.</summary>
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

    /// <summary>The same on every client; of two with the same name the second gets the next one.</summary>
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
