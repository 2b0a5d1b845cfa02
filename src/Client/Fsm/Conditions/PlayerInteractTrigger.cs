/*
 * Turns an attack press at an interactive object into a change to the player state that the
 * settings name for the object's type. Evaluate keeps the name in interStateName for
 * ChangeToTransitionState, which therefore must follow an Evaluate that returned true.
 */
using Engine;

/// <summary>
/// Holds when a player presses attack in front of an interactive object, and leads to the state for its type.
/// </summary>
public class PlayerInteractTrigger : BaseTrigger
{
    private Player? player;
    private string interStateName = "";

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        player ??= machine.GetComponent<Player>();
    }

    public override bool Evaluate(Vantrels machine)
    {
        if (
            !player.IsAlive()
            || player.GetCurrentInteractiveObject() is not { } item
            || !item.IsReadyToInteract()
            || !player.InputManager.IsBattleKeyDown(BattleKeyType.Attack)
            || item.IsLocked && !player.InputManager.HasKeyInHand
        )
            return false;
        interStateName = FindStateName(item.GetType().FullName!);
        // An object type without an entry in the settings doesn't trigger anything.
        return interStateName != "";
    }

    public override void ChangeToTransitionState(Vantrels machine)
    {
        player!.InputManager.HasKeyInHand = false;
        machine.ChangeActiveStateByName(interStateName, null);
    }

    /// <summary>
    /// The full type name must match exactly, so an entry for a base class doesn't cover its
    /// subclasses.
    /// </summary>
    private static string FindStateName(string objectTypeName) =>
        Array
            .Find(
                GameGlobalSettings.Instance?.characterOptions.interactStateInfos ?? [],
                info => info.objectTypeName == objectTypeName
            )
            ?.playerStateName
        ?? "";
}
