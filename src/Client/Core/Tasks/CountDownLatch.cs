/// <summary>Runs a callback when as many things are done as it was told to wait for.</summary>
public class CountDownLatch(int count, Action? callback)
{
    public static CountDownLatch CreateCountDownLatch(int count, Action? callback) => new(count, callback);

    public void Done()
    {
        if (--count == 0)
            callback?.Invoke();
    }
}
