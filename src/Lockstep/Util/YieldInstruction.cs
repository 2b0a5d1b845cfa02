using System.Collections;

namespace Lockstep.Util;

/// <summary>The base of values that a coroutine yields to wait for something.</summary>
public class YieldInstruction;

public sealed class WaitForSeconds(float seconds) : YieldInstruction
{
    public float Seconds => seconds;
}

/// <summary>A wait that is itself a coroutine.</summary>
public abstract class CustomYieldInstruction : IEnumerator
{
    public abstract bool keepWaiting { get; }

    public object? Current => null;

    public bool MoveNext() => keepWaiting;

    public void Reset() { }
}

/// <summary>Waits in real time. It can be reused after it has ended.</summary>
public class WaitForSecondsRealtime(float time) : CustomYieldInstruction
{
    private const float NotWaiting = -1f;

    private float waitUntilTime = NotWaiting;

    public float waitTime { get; set; } = time;

    public override bool keepWaiting
    {
        get
        {
            if (waitUntilTime < 0f)
                waitUntilTime = LTime.realtimeSinceStartup + waitTime;
            if (LTime.realtimeSinceStartup < waitUntilTime)
                return true;
            waitUntilTime = NotWaiting;
            return false;
        }
    }
}
