using Engine;
using Lockstep.Collision;

/// <summary>Brings all players elsewhere behind a black screen: to the children of the platform or of what scripts choose.</summary>
public class TransferPlatform : Component
{
    private const string CommandType = "TransferCommand";

    private Action? onCompleted;

    /// <summary>Goes with the event "OnTransferCompleted".</summary>
    public SceneObject? currentScene;

    /// <summary>Sends the players away. All is done when this call returns.</summary>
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

    /// <summary>Each player has a place of its own as long as there are any; the last one is for all others.</summary>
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

    /// <summary>Everybody begins anew in the other place.</summary>
    public void OnCompleted()
    {
        Guard.Tell(LuaFunctionHelper.FadeOutBlackScreen, (Action?)null, static (fade, done) => fade(done));
        RoomStatic.ContinueFight();
        foreach (FightableCharacter character in RoomStatic.GetFightableCharacters().ToArray())
        {
            character.ClearProjectiles();
            // Whoever is dying has to end that.
            if (!character.isDead)
                character.ChangeStateByName("Idle");
        }
        Guard.Tell(onCompleted);
        Messenger.Broadcast(MessengerEvents.ON_TRANSFER_COMPLETED, currentScene);
    }

    /// <summary>Takes the platform's name. Who wants to command platforms by messages has to register it.</summary>
    public void OnReceiveCustomRoomMessage(CustomRoomMessage message)
    {
        if (message.type == CommandType && message.message == SceneObject.Name)
            Transfer(true);
    }

    /// <summary>What scripts chose; null for anything that is no living object.</summary>
    private static Transform? FindRegion() =>
        Guard.Ask(LuaFunctionHelper.GetRandomRegion, (object?)null, static (ask, _) => ask()) is SceneObject region
        && region.IsAlive()
            ? region.Transform
            : null;
}
