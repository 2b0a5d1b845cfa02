using Engine;
using Lockstep.Collision;

/// <summary>
/// Moves all players to the children of the platform, or of an object chosen by scripts, behind a black screen.
/// </summary>
public class TransferPlatform : Component
{
    private const string CommandType = "TransferCommand";

    private Action? onCompleted;

    /// <summary>The argument of the event "OnTransferCompleted".</summary>
    public SceneObject? currentScene;

    /// <summary>Moves the players. The transfer is complete when this returns.</summary>
    public void OnActive(bool allTransfer, Action? onFinish)
    {
        onCompleted = onFinish;
        Transfer(allTransfer);
    }

    public void Transfer(bool allTransfer)
    {
        RoomStatic.GetSelfPlayer()?.InputManager.DoClearBattleKeysForServer();
        RoomStatic.StopFight();
        Guard.Tell(LuaFunctionHelper.FadeInBlackScreen, (Action?)null, static (fade, done) => fade(done));
        OnReady(allTransfer);
    }

    public void OnReady(bool allTransfer)
    {
        if (allTransfer)
            TransferAllPlayer();
        GameMainCamera.Instance.ResetToInitPosition();
        OnCompleted();
    }

    /// <summary>Moves each player to a position of its own; the last position is shared if there are too few.</summary>
    public void TransferAllPlayer()
    {
        Transform root = FindRegion() ?? Transform;
        Player[] players = [.. RoomStatic.GetRealPlayers().OrderBy(static player => player.playerID)];
        for (int i = 0; i < players.Length; i++)
            TransferToDest(players[i], i, root);
    }

    public void TransferToDest(Player player, int index, Transform tRoot)
    {
        Transform place = tRoot.ChildCount == 0 ? tRoot : tRoot.GetChild(Math.Clamp(index, 0, tRoot.ChildCount - 1));
        if (place.GetComponent<KvTransform>() is not { } point)
        {
            Log.Warning($"transferplantform child need KvTransform {SceneObject.Name}");
            return;
        }
        player.moveAgent?.Teleport(point.position);
        player.moveAgent?.LookTo(point.forward);
    }

    /// <summary>Resets all living characters to their idle state and continues the fight.</summary>
    public void OnCompleted()
    {
        Guard.Tell(LuaFunctionHelper.FadeOutBlackScreen, (Action?)null, static (fade, done) => fade(done));
        RoomStatic.ContinueFight();
        foreach (FightableCharacter character in RoomStatic.GetFightableCharacters().ToArray())
        {
            character.ClearProjectiles();
            // Dying characters have to finish their state.
            if (!character.isDead)
                character.ChangeStateByName("Idle");
        }
        Guard.Tell(onCompleted);
        Messenger.Broadcast(MessengerEvents.ON_TRANSFER_COMPLETED, currentScene);
    }

    /// <summary>Handles a message with the platform's name. To use it, register it as a listener.</summary>
    public void OnReceiveCustomRoomMessage(CustomRoomMessage message)
    {
        if (message.type == CommandType && message.message == SceneObject.Name)
            Transfer(true);
    }

    /// <summary>The object chosen by scripts; null if they return anything but a living object.</summary>
    private static Transform? FindRegion() =>
        Guard.Ask(LuaFunctionHelper.GetRandomRegion, (object?)null, static (ask, _) => ask()) is SceneObject region
        && region.IsAlive()
            ? region.Transform
            : null;
}
