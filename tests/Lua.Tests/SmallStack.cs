/// <summary>Runs code on a stack as small as that of the main thread of Windows, where the game runs its scripts.</summary>
internal static class SmallStack
{
    private const int Size = 1536 * 1024;

    public static void Run(Action action)
    {
        Exception? failure = null;
        var thread = new Thread(() => failure = Record.Exception(action), Size);
        thread.Start();
        thread.Join();
        Assert.Null(failure);
    }
}
