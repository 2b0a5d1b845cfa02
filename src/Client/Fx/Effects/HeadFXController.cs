using Engine;

/// <summary>Effects above a character's head, by their names.</summary>
public class HeadFXController : Component
{
    public void Play(string name) { }

    public void Stop(string name) { }
}
