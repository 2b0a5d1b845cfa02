using Engine;
using Lockstep.Math;

// The players' start positions, and the camera after a death or a victory.
public partial class Room
{
    private static Player? Watched => GameMainCamera.Instance.followTarget.OrNone()?.GetComponent<Player>();

    /// <summary>The players' start positions, by player id.</summary>
    public Dictionary<int, LVector3> playersBornPoints { get; } = [];

    /// <summary>Puts a player at a start position, only once in a room.</summary>
    public void PlacePlayer(Player player)
    {
        if (playersBornPoints.ContainsKey(player.playerID))
            return;
        foreach (RoomPlayerPlacer placer in Configuration.roomPlayerPlacers)
        {
            if (placer.Execute(player, out LVector3 bornPos))
            {
                playersBornPoints.Add(player.playerID, bornPos);
                return;
            }
        }
    }

    public override void OnAddCharacter(Character character)
    {
        base.OnAddCharacter(character);
        CacheCharacterToPreload(character);
        if (character is Player { playerData: { isMonster: false, isLocalRobot: false } } player)
            PlacePlayer(player);
    }

    /// <summary>When the own player dies, the camera follows a living one, and the next if that one dies too.</summary>
    public void OnPlayerDead(Player player) => LookAwayFrom(player);

    public void OnPlayerRelive(int playerID)
    {
        Player? player = GetPlayer(playerID);
        if (player != null && (status.autoSwitchCameraToPlayer || status.autoSwitchCameraToMonster))
        {
            if (IsSelfPlayer(playerID) || GetSelfPlayer() is { isDead: true } && Watched is not { isDead: false })
                GameMainCamera.Instance.SetFollowTarget(player.Transform);
        }
        if (player != null && playersBornPoints.TryGetValue(playerID, out LVector3 bornPos))
            SendBack(player, bornPos);
    }

    /// <summary>Shows the player on this machine after a victory.</summary>
    public void PlayWinCamera(Action? callback)
    {
        if (FindWinCamera() is not { } winCamera)
        {
            Complete();
            return;
        }
        Guard.Run(winCamera, static camera => Messenger.Broadcast(MessengerEvents.ON_PLAY_WIN_CAMERA, camera));
        winCamera.Play(Complete);

        void Complete()
        {
            status.isWinCameraCompleted = true;
            callback?.Invoke();
        }
    }

    /// <summary>Following a hidden player would show where he is.</summary>
    private void OnPlayCloak(FightableCharacter character, bool isShown)
    {
        if (!isShown)
            LookAwayFrom(character);
    }

    private void LookAwayFrom(FightableCharacter character)
    {
        if (!status.autoSwitchCameraToPlayer || GetSelfPlayer() is not { isDead: true })
            return;
        if (Watched is { isDead: false } watched && watched != character)
            return;
        if (GetRealPlayers().Find(other => other != character && other is { isDead: false, IsGone: false }) is { } next)
            GameMainCamera.Instance.SetFollowTarget(next.Transform);
    }

    private RoomWinCamera? FindWinCamera() =>
        Configuration.curStageCfg.OrNone()?.GetComponentInChildren<RoomWinCamera>(includeInactive: true)
        ?? sceneWinCameraRoot.OrNone()?.SceneObject.GetComponentInChildren<RoomWinCamera>(includeInactive: true);

    /// <summary>Puts a player back at its start position, facing away from the world's origin.</summary>
    private static void SendBack(Player player, LVector3 bornPos)
    {
        player.moveAgent?.Teleport(bornPos);
        var direction = new LVector3(bornPos.x, 0, bornPos.z);
        if (direction == LVector3.zero)
            return;
        player.transform3D.rotation = LQuaternion.LookRotation(direction);
        player.Transform.Rotation = Quaternion.LookRotation(direction.ToVector3());
    }
}
