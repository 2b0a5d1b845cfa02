using Engine;

// Positions for the camera and for the indicator that shows players the way.
public partial class Room
{
    public override Transform? GetCameraObject() =>
        base.GetCameraObject() ?? Configuration.curStageCfg.OrNone()?.Transform.Find("SceneCamera");

    /// <summary>Where the player should go next; null if there is no such place.</summary>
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
    /// The nearest running command that may be shown on the map. Later commands aren't revealed to the player.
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
