namespace Engine;

public sealed partial class World
{
    /// <summary>The player is busy elsewhere, as when the window is minimised. Frames may go on.</summary>
    public bool IsPaused
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Tell<IPauseListener>(
                value ? static listener => listener.OnPaused(true) : static listener => listener.OnPaused(false)
            );
        }
    }

    /// <summary>True after <see cref="Quit"/>: the program runs no further frame.</summary>
    public bool IsQuitting { get; private set; }

    /// <summary>Asks the program to end after this frame.</summary>
    public void Quit() => IsQuitting = true;

    private void Tell<T>(Action<T> call)
        where T : class
    {
        foreach (T listener in FindAll<T>())
            Guard.Run((Component)(object)listener, call, static (component, each) => each((T)(object)component));
    }
}

/// <summary>A component that has something to do when the game ends, before anything is destroyed.</summary>
public interface IQuitListener
{
    void OnQuit();
}

/// <summary>A component notified when <see cref="World.IsPaused"/> changes.</summary>
public interface IPauseListener
{
    void OnPaused(bool paused);
}
