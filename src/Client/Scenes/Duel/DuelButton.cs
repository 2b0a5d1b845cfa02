using Engine;

/// <summary>An attack or a skill of the player on this machine.</summary>
public class DuelButton : BattleButton
{
    /// <summary>The skill whose rest the mask shows; 0 for one that never rests.</summary>
    public int skillID;

    protected override InputManager? Inputs => RoomStatic.GetSelfPlayer()?.InputManager;

    protected override float FindRest() =>
        RoomStatic.GetSelfPlayer()?.cooldown.GetSkillCooldownDataBySkillID(skillID) is { } rest
            ? Mathf.Clamp01(rest.cdTime.ToFloat() / rest.maxCDTime.ToFloat())
            : 0f;
}
