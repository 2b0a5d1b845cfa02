/// <summary>Players as they were when the scripts asked to remember them.</summary>
public sealed class SavedPlayers
{
    public void Save(Player? player) { }

    public void Restore(Player? player) { }
}
