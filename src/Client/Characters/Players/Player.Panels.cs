using Engine;

// What panels show of a player.
public partial class Player
{
    public void InitMiniMapMark() { }

    /// <summary>Lets a click on the player choose it.</summary>
    public void ListenClick() { }

    public void OnLevelUp() => headInfo.OrNone()?.SetLevel(playerData.level);
}
