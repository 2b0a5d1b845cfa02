using Engine;

/// <summary>
/// Runs asynchronous steps one after another or in parallel. A step gets a callback and calls it once: with null on
/// success, with the error otherwise.
/// </summary>
public static class Async
{
    public delegate void Function(Action<object?> callback);

    // Steps that finish synchronously nest their calls, so a long sequence of them would overflow the stack.
    private const int MaxNesting = 100;

    private static int depth;
    private static readonly Queue<Action> postponed = new();

    /// <summary>Wraps a callback so that only its first call counts. Logs further ones, if wanted.</summary>
    public static Action<object?> BuildSafeCallback(Action<object?>? callback, bool noLog = false)
    {
        bool wasCalled = false;
        return result =>
        {
            if (!wasCalled)
            {
                wasCalled = true;
                callback?.Invoke(result);
            }
            else if (!noLog)
            {
                Log.Warning("Duplicated call!");
            }
        };
    }

    /// <summary>
    /// Processes one element after another, up to the first error, which <paramref name="final"/> gets. Without
    /// <paramref name="start"/> it succeeds at once.
    /// </summary>
    public static void Waterfall<T>(
        IReadOnlyCollection<T> elements,
        Action<T, Action<object?>>? start,
        Action<object?>? final = null
    )
    {
        if (start == null)
        {
            final?.Invoke(null);
            return;
        }
        IEnumerator<T> rest = elements.GetEnumerator();
        GoOn(null);

        void GoOn(object? error)
        {
            if (error == null && rest.MoveNext())
                Start(() => start(rest.Current, BuildSafeCallback(GoOn)));
            else
                final?.Invoke(error);
        }
    }

    public static void Waterfall(IReadOnlyCollection<Function> functions, Action<object?>? final = null) =>
        Waterfall(functions, static (function, done) => function(done), final);

    /// <summary>
    /// Processes up to <paramref name="maxParallel"/> elements at a time. <paramref name="final"/> is called once: with
    /// null after the last one, or with the first error, after which no further element is started.
    /// </summary>
    public static void Parallel<T>(
        IReadOnlyCollection<T> elements,
        Action<T, Action<object?>>? start,
        Action<object?>? final = null,
        int maxParallel = 10
    )
    {
        if (elements.Count == 0 || start == null)
        {
            final?.Invoke(null);
            return;
        }
        IEnumerator<T> rest = elements.GetEnumerator();
        int left = elements.Count;
        bool isOver = false;
        for (int i = 0; i < maxParallel; i++)
            StartNext();

        void StartNext()
        {
            if (isOver || !rest.MoveNext())
                return;
            T element = rest.Current;
            Start(() =>
            {
                if (!isOver)
                    start(element, BuildSafeCallback(Finish));
            });
        }

        void Finish(object? error)
        {
            if (isOver)
                return;
            left--;
            isOver = error != null || left == 0;
            if (isOver)
                final?.Invoke(error);
            else
                StartNext();
        }
    }

    public static void Parallel(
        IReadOnlyCollection<Function> functions,
        Action<object?>? final = null,
        int maxParallel = 10
    ) => Parallel(functions, static (function, done) => function(done), final, maxParallel);

    /// <summary>Runs a step at once or, if calls are nested too deeply, when the outermost step returns.</summary>
    private static void Start(Action step)
    {
        if (depth == MaxNesting)
        {
            postponed.Enqueue(step);
            return;
        }
        depth++;
        try
        {
            step();
            while (depth == 1 && postponed.TryDequeue(out Action? next))
                next();
        }
        finally
        {
            depth--;
        }
    }
}
