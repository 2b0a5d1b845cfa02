/// <summary>What whoever adds a buff notes on its row.</summary>
public class BuffAssistData
{
    public BuffType buffType;

    public void Reset() => buffType = BuffType.None;
}
