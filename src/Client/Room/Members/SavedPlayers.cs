/*
 * Keeps one snapshot per player id and writes it back on request. Save copies pose, health, input,
 * state and food buffs into a record; Restore puts them back step by step and re-adds each buff
 * through its private overload. The snapshot stays afterwards, so it can be restored again.
 */
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>Saved states of players, requested by the scripts.</summary>
public sealed class SavedPlayers
{
    private sealed record SavedPlayer(
        LVector3 Position,
        LQuaternion Rotation,
        int HP,
        int MaxHP,
        int SP,
        LVector3 MoveDir,
        BattleKeyState[] Keys,
        string State,
        bool Movable,
        StatusEffect[] FoodBuffs,
        int PropFoodID
    );

    // By player id.
    private readonly Dictionary<int, SavedPlayer> players = [];

    /// <summary>Saves a player's state, replacing an earlier one.</summary>
    public void Save(Player? player)
    {
        // The spreads make new arrays, so keys or buffs that the player's collections gain or lose
        // later don't alter the snapshot's arrays. No food buffs, given as null, become an empty
        // array.
        if (player != null)
            players[player.playerID] = new(
                player.transform3D.position,
                player.transform3D.rotation,
                player.curHP,
                player.maxHP,
                player.curSP,
                player.InputManager.MoveDir,
                [.. player.InputManager.GetBattleKeyStates()],
                player.GetCurrentStateName(),
                player.movable,
                [.. CharacterHelper.GetFoodBuffs(player.playerID, player) ?? []],
                player.curPropFoodID
            );
    }

    /// <summary>Restores a player's state. Does nothing if none was saved.</summary>
    public void Restore(Player? player)
    {
        if (player == null || !players.TryGetValue(player.playerID, out SavedPlayer? saved))
            return;
        // CopyTo throws if the target is shorter than the saved keys.
        saved.Keys.CopyTo(player.InputManager.GetBattleKeyStates(), 0);
        player.ChangeStateByName(saved.State);
        player.SetMovable(saved.Movable);
        player.InputManager.SetRawMoveDir(saved.MoveDir);
        player.transform3D.position = saved.Position;
        player.transform3D.rotation = saved.Rotation;
        // The simulation's transform took the fixed-point pose above; the engine's transform needs
        // the same pose in floats, or the two would disagree.
        player.Transform.SetPose(saved.Position.ToVector3(), saved.Rotation.ToQuaternion());
        player.curPropFoodID = saved.PropFoodID;
        player.InitController();
        foreach (StatusEffect buff in saved.FoodBuffs)
            Restore(player, buff);
        // Comes after the buffs, so that the saved values replace whatever adding them may have
        // changed.
        CharacterHelper.UpdatePlayerHPSP(player, saved.SP, saved.HP, saved.MaxHP);
    }

    /// <summary>Adds a buff again, for its remaining time.</summary>
    private static void Restore(Player player, StatusEffect buff)
    {
        // A buff with effect data is added from that data. Others are added by name, at the
        // player's present buff level, since the snapshot holds none.
        if (buff.effectData is { } data)
            player.AddStatusEffect(data.name, buff.remainDuration, data, buff.maker, null, isSyncing: false);
        else
            player.AddBuff(
                buff.name,
                player.GetBuffLevel(),
                buff.remainDuration,
                BuffType.FoodBuff,
                buff.maker,
                null,
                loosely: true
            );
    }
}
