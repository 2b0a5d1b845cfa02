/*
 * Keeps the machine's player from Init and asks its InputManager for the key's state at each
 * Evaluate.
 */
using Engine;

/// <summary>Holds while a key of its player is in a certain state.</summary>
public class BattleKeyStateTrigger : BaseTrigger
{
    public BattleKeyType battleKeyType;
    public BattleKeyState battleKeyState = BattleKeyState.KeyDown;

    public Player? player { get; private set; }

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        player ??= machine.GetComponent<Player>();
        if (player == null)
            Log.Info($"{GetType()} is only available to {typeof(Player)}.");
    }

    /// <summary>
    /// Init only logs a missing Player and leaves the field null, so the check for it has to come
    /// before InputManager is read.
    /// </summary>
    public override bool Evaluate(Vantrels machine) =>
        player.IsAlive()
        && player.SceneObject.ActiveInHierarchy
        && player.InputManager.IsBattkeKeyInState(battleKeyType, battleKeyState);
}
