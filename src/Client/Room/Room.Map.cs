using Engine;

// Where things are, for the camera and for a player who looks for the next fight.
public partial class Room
{
    public override Transform? GetCameraObject() =>
        base.GetCameraObject() ?? Configuration.curStageCfg.OrNone()?.Transform.Find("SceneCamera");

    /// <summary>Where the player should go next; null when nobody knows.</summary>
    public Transform? GetIndicationPoint()
    {
        if (GetSelfPlayer() is not { } self)
            return null;
        FightableCharacter? opponent = FactionManager.Instance.FindOpponent(
            self,
            float.MaxValue,
            CharacterFindMode.Closest
        );
        return opponent?.Transform ?? FindNextCommand(self.Transform.Position)?.Transform;
    }

    /// <summary>
    /// The nearest command that has begun and still has something to bring. What comes later isn't for the player to know.
    /// </summary>
    private RoomCommandHandler? FindNextCommand(Vector3 place)
    {
        RoomCommandHandler? nearest = null;
        float least = float.PositiveInfinity;
        foreach (RoomCommandHandler handler in Configuration.roomCommandHandlers)
        {
            float distance = (handler.Transform.Position - place).SqrMagnitude;
            if (handler is not { isActivated: true, isFinished: false, canBeMapIndicated: true } || distance >= least)
                continue;
            (nearest, least) = (handler, distance);
        }
        return nearest;
    }

    private void ShowIndicator()
    {
        if (!indicatorPrefab.IsAlive())
            return;
        SceneObject shown = indicatorPrefab.Copy();
        AttachToScene(shown, null);
        if (shown.GetComponent<MapIndicator>() is { } indicator)
            indicator.Setup(GetSelfPlayer());
        else
            Log.Warning("MapIndicator is needed for indicator object.");
    }
}
