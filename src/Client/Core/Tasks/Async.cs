using Engine;

/// <summary>
/// Strings steps together that end some time after they began. A step gets a callback and calls it once: with null when
/// it has succeeded, with the error otherwise.
/// </summary>
public static class Async
{
    public delegate void Function(Action<object?> callback);

    // Steps that end at once nest their calls. Long rows of them would fill the stack.
    private const int MaxNesting = 100;

    private static int depth;
    private static readonly Queue<Action> postponed = new();

    /// <summary>Passes on the first call only; the others are logged, if wanted.</summary>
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
    /// One element after another, up to the first error, which <paramref name="final"/> gets. Without a way to start them
    /// there is nothing to do.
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
    /// Some elements at a time. <paramref name="final"/> is called once: with null after the last one, or with the
    /// first error, after which nothing more begins.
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

    /// <summary>Starts a step inside the call that asks for it or, when that is too deep, after the outermost one.</summary>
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
