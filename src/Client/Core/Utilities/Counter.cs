using Engine;

/// <summary>Counts requests that are raised and taken back in pairs, for other rooms.</summary>
public class Counter
{
    private int count;

    public void Increase() => count++;

    public void Decrease()
    {
        if (count < 1)
            Log.Warning("Mismatched decrease call to counter.");
        else
            count--;
    }

    public void Reset() => count = 0;

    public bool IsValid() => count > 0;
}
