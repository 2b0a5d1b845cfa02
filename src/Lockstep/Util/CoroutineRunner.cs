using System.Collections;
using Lockstep.Logging;

namespace Lockstep.Util;

/// <summary>Runs coroutines, one step per update.</summary>
public class CoroutineRunner
{
    private sealed class RoutineInfo(IEnumerator routine)
    {
        private const float NoWait = -1f;

        private float lastTime;
        private float secondsLeft = NoWait;

        public bool HasEnded { get; private set; }

        public void Advance()
        {
            float now = LTime.timeSinceLevelLoad;
            secondsLeft -= now >= lastTime ? now - lastTime : now; // The clock may have been started anew.
            lastTime = now;
            if (secondsLeft >= 0f)
                return;
            HasEnded = !routine.MoveNext();
            secondsLeft = !HasEnded && routine.Current is WaitForSeconds wait ? wait.Seconds : NoWait;
        }
    }

    private readonly List<RoutineInfo> lstRoutine = [];

    /// <summary>Starts a coroutine and runs its first step at once.</summary>
    public void StartCoroutine(IEnumerator? routine)
    {
        if (routine == null)
            return;
        var info = new RoutineInfo(routine);
        info.Advance();
        lstRoutine.Add(info);
    }

    /// <summary>Runs one step of each coroutine. After an exception, the step is repeated next time.</summary>
    public void Update()
    {
        for (int i = 0; i < lstRoutine.Count; i++)
        {
            try
            {
                lstRoutine[i].Advance();
            }
            catch (Exception e)
            {
                Debug.LogError(e);
            }
        }
        lstRoutine.RemoveAll(static routine => routine.HasEnded);
    }
}

/// <summary>The framework's one <see cref="CoroutineRunner"/>, for all threads.</summary>
public static class CoroutineHelper
{
    private static readonly CoroutineRunner _runner = new();

    public static void StartCoroutine(IEnumerator? routine)
    {
        lock (_runner)
            _runner.StartCoroutine(routine);
    }

    public static void DoUpdate()
    {
        lock (_runner)
            _runner.Update();
    }
}
