using Engine;

/// <summary>A battle with given characters, in which nothing happens by itself. Player 1 is on this machine.</summary>
public class QuietRoom : SoloRoom
{
    public static QuietRoom Make(params ReadOnlySpan<Character> characters)
    {
        var room = new SceneObject("Room").AddComponent<QuietRoom>();
        foreach (Character character in characters)
            room.AddCharacter(character);
        return room;
    }
}
