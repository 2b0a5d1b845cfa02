using Lockstep;
using Lockstep.Math;

/// <summary>The shared values of a battle by numeric key. They may expire.</summary>
public class BlackboardMemory
{
    private readonly Dictionary<int, BlackboardItem> items = [];

    private readonly record struct BlackboardItem(LFloat ExpiredTime, object? Value)
    {
        public bool HasExpired => ExpiredTime >= 0 && LockstepManager.Time >= ExpiredTime;
    }

    /// <summary>With a negative number of seconds the value never expires.</summary>
    public void SetValue(int key, object? value, float expiredTime = -1f) =>
        items[key] = new(expiredTime >= 0f ? LockstepManager.Time + expiredTime : LFloat.negOne, value);

    public bool HasValue(int key) => items.TryGetValue(key, out BlackboardItem item) && !item.HasExpired;

    public void DelValue(int key) => items.Remove(key);

    public void Clear() => items.Clear();

    /// <summary>Throws if the value has another type.</summary>
    public T? GetValue<T>(int key, T? defaultValue = default) => HasValue(key) ? (T?)items[key].Value : defaultValue;

    /// <inheritdoc cref="GetValue"/>
    public bool TryGetValue<T>(int key, out T? value)
    {
        value = GetValue<T>(key);
        return HasValue(key);
    }
}

/// <summary>Numbers and texts by numeric key, shared by the states of one character.</summary>
public class BloackboardMemoryNoGC
{
    private readonly Dictionary<int, int> integerValues = [];
    private readonly Dictionary<int, float> floatValues = [];
    private readonly Dictionary<int, string> stringValues = [];

    public void SetIntegerValue(int key, int value) => integerValues[key] = value;

    public void SetFloatValue(int key, float value) => floatValues[key] = value;

    public void SetStringValue(int key, string value) => stringValues[key] = value;

    public int GetIntegerValue(int key) => integerValues.GetValueOrDefault(key);

    public float GetFloatValue(int key) => floatValues.GetValueOrDefault(key);

    public void Clear()
    {
        integerValues.Clear();
        floatValues.Clear();
        stringValues.Clear();
    }

    public string GetStringValue(int key) => stringValues.GetValueOrDefault(key, "");
}
