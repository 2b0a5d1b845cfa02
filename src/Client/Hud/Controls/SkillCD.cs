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
    private Sprite? cooldownMask;
    private Label? cooldownText;
    private SceneObject? skillReadyFx;
    private SceneObject? dragScope;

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
        cooldownMask = target.FindDescendant("CDMask")?.GetComponent<Sprite>();
        cooldownText = target.FindDescendant("CDText")?.GetComponent<Label>();
        skillSprite = target.FindDescendant("Thumb")?.GetComponent<Sprite>();
        originSkilSprite = skillSprite?.SpriteName ?? "";
        if (string.IsNullOrEmpty(spriteOnSkillCDEnd))
            spriteOnSkillCDEnd = originSkilSprite;
        skillReadyFx = target.FindDescendant("ReadyFX");
        dragScope = target.FindDescendant("DragScope");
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
        if (!cooldownMask.IsAlive() || !cooldownText.IsAlive())
            return;
        float rest = GetReleaseMaskValue();
        bool isResting = rest > 0f;
        cooldownMask.SceneObject.SetActive(isResting);
        if (isResting)
        {
            ShowReady(false);
            cooldownMask.FillAmount = 1f - rest;
            WriteSeconds(cooldownText, cdTime.ToFloat());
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
        dragScope?.SetActive(isReady);
    }
}
