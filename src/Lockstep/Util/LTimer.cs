using System.Collections;
using System.Collections.Concurrent;
using Lockstep.Logging;

namespace Lockstep.Util;

/// <summary>Delays, conditions and a callback every second, based on <see cref="CoroutineHelper"/>.</summary>
public static class LTimer
{
    public delegate void DoneHandler(bool isSuccessful);

    private static readonly ConcurrentQueue<Action> mainThreadActions = new();

    public static event Action<long>? OnTickPerSeconds;

    /// <summary>Whole seconds since <see cref="DoStart"/>.</summary>
    public static long CurrentTick { get; private set; }

    public static void DoStart() => CoroutineHelper.StartCoroutine(Tick());

    /// <summary>Runs the actions queued so far. An exception goes to the caller; the rest waits.</summary>
    public static void DoUpdate()
    {
        for (int left = mainThreadActions.Count; left > 0 && mainThreadActions.TryDequeue(out Action? action); left--)
            action();
    }

    public static void OnMainThread(Action action) => mainThreadActions.Enqueue(action);

    public static void ExecuteOnMainThread(Action action) => OnMainThread(action);

    public static void WaitUntil(Func<bool> condition, DoneHandler doneCallback, float timeoutSeconds) =>
        WaitWhile(() => !condition(), doneCallback, timeoutSeconds);

    /// <summary>Calls back when the condition ends or time is up, with true if it ended in time.</summary>
    public static void WaitWhile(Func<bool> condition, DoneHandler doneCallback, float timeoutSeconds) =>
        CoroutineHelper.StartCoroutine(Wait(condition, doneCallback, timeoutSeconds));

    public static void AfterSeconds(float time, Action callback) =>
        CoroutineHelper.StartCoroutine(CallLater(time, callback));

    private static IEnumerator Tick()
    {
        for (CurrentTick = 0; ; )
        {
            yield return new WaitForSeconds(1f);
            CurrentTick++;
            try
            {
                OnTickPerSeconds?.Invoke(CurrentTick);
            }
            catch (Exception e)
            {
                Debug.LogError(e);
            }
        }
    }

    private static IEnumerator Wait(Func<bool> condition, DoneHandler doneCallback, float timeoutSeconds)
    {
        while (timeoutSeconds > 0f && condition())
        {
            timeoutSeconds -= LTime.deltaTime;
            yield return null;
        }
        doneCallback(timeoutSeconds > 0f);
    }

    private static IEnumerator CallLater(float time, Action callback)
    {
        yield return new WaitForSeconds(time);
        callback();
    }
}
