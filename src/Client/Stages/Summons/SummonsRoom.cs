using Engine;
using Lockstep;

/// <summary>A room whose hero may call helpers. The last monster of each wave becomes furious.</summary>
public class SummonsRoom : Room
{
    private const int MaxHelpers = 3;

    private SharedCause call = null!;

    /// <summary>Covers the button for summoning while no helper would come.</summary>
    public Sprite? rest;

    private static bool CanCall =>
        RoomStatic.GetSelfPlayer() is { isDead: false } hero && hero.GetSubordinateCount() < MaxHelpers;

    public void CallHelper() => call.Happen();

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        List<FightableCharacter> left = GetFightableCharacters()
            .FindAll(static fighter => fighter is Monster { isDead: false });
        if (left is [Monster { spawner.deathCount: > 0 } last])
            last.EnableFuryMode(true);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        call = new(this, SendHelper) { IsForOne = true };
    }

    protected override void OnFrame()
    {
        if (World.Input.IsPressed(Key.H) && World.Ui.LeavesKeysTo(SceneObject))
            CallHelper();
        rest?.FillAmount = CanCall ? 0f : 1f;
    }

    private static void SendHelper()
    {
        if (CanCall && !RoomStatic.status.isBattleEnded)
            ScriptHelp.Tell("Summons.callHelper");
    }
}
