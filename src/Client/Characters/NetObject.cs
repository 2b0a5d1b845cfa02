/// <summary>Something simulated that all clients know by one number.</summary>
public class NetObject : GameplayObject
{
    public int m_networkID;

    public int networkID
    {
        get => m_networkID;
        set => m_networkID = value;
    }
}
