using System.Collections;
using Engine;
using Lua;

namespace KvPackSystem;

/// <summary>Runs the coroutines of scripts.</summary>
public sealed class LuaLooper : Component
{
    /// <summary>
    /// Turns a function into steps of a coroutine. Each tells whether more follow, and what to wait for.
    /// </summary>
    private const string StepMaker = """
        return function(body)
            local routine = coroutine.create(body)
            return function()
                local isFine, wait = coroutine.resume(routine)
                if not isFine then error(debug.traceback(routine, tostring(wait)), 0) end
                return coroutine.status(routine) ~= 'dead', wait
            end
        end
        """;

    private FunctionHandle? makeStep;

    /// <summary>
    /// Runs a function as a coroutine: <c>coroutine.yield()</c> waits for the next frame, with a number for that many
    /// seconds, with a resource or another routine until that is done.
    /// </summary>
    public Routine StartRoutine(FunctionHandle body)
    {
        makeStep ??= LuaManager.Instance!.DoString<FunctionHandle>(StepMaker, nameof(LuaLooper))!;
        return StartRoutine(Run(makeStep.Call<FunctionHandle>(body)!));
    }

    private static IEnumerator Run(FunctionHandle step)
    {
        while (step.Call() is [true, .. var waits])
            yield return waits is [double seconds] ? Wait.Seconds((float)seconds) : waits.FirstOrDefault();
    }
}
