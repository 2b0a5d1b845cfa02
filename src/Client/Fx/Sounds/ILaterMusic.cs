/// <summary>A component that plays long sounds in the course of a battle. They are read before it begins.</summary>
public interface ILaterMusic
{
    /// <summary>The names of their events.</summary>
    IEnumerable<string> LaterMusic { get; }
}
