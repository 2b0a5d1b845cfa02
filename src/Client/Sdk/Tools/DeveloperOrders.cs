using Engine;
using Lockstep;

/// <summary>
/// Developers' changes of a battle. They belong to its room, so that a replay, which has no developers' panel, repeats
/// them.
/// </summary>
internal sealed class DeveloperOrders(BaseRoom room)
{
    private static readonly Action<int>[] all =
    [
        SceneSwitches.SwitchGameLogic,
        CheatHelper.SwitchPlayers,
        GMOrderManager.SwitchSelfPlayer,
        GMOrderManager.ReverseSelfPlayerAI,
        GMOrderManager.ChooseLevel,
        GMOrderManager.BringMonster,
    ];

    private readonly SharedCause[] causes = Array.ConvertAll(
        all,
        order => new SharedCause(room, order) { IsForOne = true }
    );

    public static void Give(Action<int> order, bool enable) => Give(order, enable ? 1 : 0);

    /// <summary>Carries out an order in the next step; at once without a battle, and never in a shared one.</summary>
    /// <returns>False in a shared battle.</returns>
    public static bool Give(Action<int> order, int choice)
    {
        if (LockstepManager.IsShared && BaseRoom.current != null)
        {
            Log.Warning("Other players simulate this battle too: it can't be changed for one alone");
            return false;
        }
        if (BaseRoom.current is { } room)
            room.Orders.causes[Array.IndexOf(all, order)].Happen(choice);
        else
            order(choice);
        return true;
    }
}
