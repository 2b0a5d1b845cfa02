using Engine;
using Lockstep.Math;

/// <summary>Shows a skill's cooldown on its joystick. Any of the widgets for it may be missing.</summary>
[Data]
public class SkillCD
{
    /// <summary>The thumb's sprite while the skill is ready; empty for the original one.</summary>
    public string spriteOnSkillCDEnd = "";

    private string originSkilSprite = "";
    private SceneObject? controlTarget;
    private Sprite? skillSprite;
    private Sprite? cdMask;
    private Label? cdText;
    private SceneObject? skillReadyFx;
    private SceneObject? dragScopeObj;

    /// <summary>Seconds left; the skill is ready at 0 and below.</summary>
    [NotData]
    public LFloat cdTime { get; private set; }

    /// <summary>The skill that the button casts; the joystick fills it in.</summary>
    [NotData]
    public SkillInitiativeData skillData { get; private set; } = new();

    public void Init(SceneObject? target)
    {
        skillData = new();
        controlTarget = target;
        if (!target.IsAlive())
            return;
        cdMask = target.FindDescendant("CDMask")?.GetComponent<Sprite>();
        cdText = target.FindDescendant("CDText")?.GetComponent<Label>();
        skillSprite = target.FindDescendant("Thumb")?.GetComponent<Sprite>();
        originSkilSprite = skillSprite?.SpriteName ?? "";
        if (string.IsNullOrEmpty(spriteOnSkillCDEnd))
            spriteOnSkillCDEnd = originSkilSprite;
        skillReadyFx = target.FindDescendant("ReadyFX");
        dragScopeObj = target.FindDescendant("DragScope");
        ShowReady(false);
    }

    public bool IsSkillVaild() => skillData.IsValid();

    /// <summary>The remaining share of the cooldown.</summary>
    public float GetReleaseMaskValue() =>
        IsSkillVaild() && cdTime > LFloat.zero && skillData.cdTime > LFloat.zero
            ? MathF.Max(0f, cdTime.ToFloat() / skillData.cdTime.ToFloat())
            : 0f;

    /// <param name="cd">Null for the skill's full cooldown.</param>
    public void ResetSkillCdTime(float? cd = null)
    {
        skillSprite?.SpriteName = originSkilSprite;
        cdTime = cd ?? (IsSkillVaild() ? skillData.cdTime : LFloat.zero);
    }

    public void OnSelfPlayerCastSkill(int skillID)
    {
        if (skillID == skillData.skillID)
            ResetSkillCdTime();
    }

    /// <summary>Call it once a frame.</summary>
    public void UpdateSkillCD()
    {
        if (!controlTarget.IsAlive())
            return;
        if (cdTime > LFloat.zero)
            cdTime = FindRest(controlTarget.World.Clock.Delta);
        if (!cdMask.IsAlive() || !cdText.IsAlive())
            return;
        float rest = GetReleaseMaskValue();
        bool isResting = rest > 0f;
        cdMask.SceneObject.SetActive(isResting);
        if (isResting)
        {
            ShowReady(false);
            cdMask.FillAmount = 1f - rest;
            WriteSeconds(cdText, cdTime.ToFloat());
        }
        else if (IsSkillVaild())
        {
            ShowReady(true);
            skillSprite?.SpriteName = spriteOnSkillCDEnd;
        }
    }

    internal static void WriteSeconds(Label label, float seconds) =>
        label.Text = ((int)MathF.Round(seconds, MidpointRounding.ToEven)).ToString();

    /// <summary>The cooldown in the simulation. For skills without one there, the time is counted here.</summary>
    private LFloat FindRest(float seconds) =>
        RoomStatic.GetSelfPlayer()?.cooldown.GetSkillCooldownDataBySkillID(skillData.skillID)?.cdTime
        ?? cdTime - seconds;

    private void ShowReady(bool isReady)
    {
        skillReadyFx?.SetActive(isReady);
        dragScopeObj?.SetActive(isReady);
    }
}
