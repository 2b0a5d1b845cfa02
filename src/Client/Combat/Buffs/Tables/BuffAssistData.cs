/// <summary>A note on a table's row, written when a buff is added.</summary>
public class BuffAssistData
{
    public BuffType buffType;

    public void Reset() => buffType = BuffType.None;
}
