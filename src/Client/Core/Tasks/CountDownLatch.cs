/// <summary>Runs a callback once <see cref="Done"/> has been called as often as the count says.</summary>
public class CountDownLatch(int count, Action? callback)
{
    public static CountDownLatch CreateCountDownLatch(int count, Action? callback) => new(count, callback);

    public void Done()
    {
        if (--count == 0)
            callback?.Invoke();
    }
}
