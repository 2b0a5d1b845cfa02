using Engine;
using Lockstep.Math;

// The shape on the ground that shows the area of the skill.
public partial class UIJoystickSkill
{
    private AttackStateEx? curAttackState;
    private AttackScopeType attackScopeType;
    private List<LineInfo> lineInfos = [];
    private LineInfo? lineInfo;
    private SectorInfo? sectorInfo;
    private ParabolaInfo? parabolaInfo;

    /// <summary>Whether the shape has to be rebuilt. Otherwise it is only rotated.</summary>
    private bool needRepaint;

    /// <summary>The direction for which the shape was built.</summary>
    private Vector3 lastDir;

    /// <summary>Whether the player aims with this joystick. Its shape is shown if it owns the shared one.</summary>
    private bool showsAim;

    /// <summary>The skill's range at full aim; null if the aim is only a direction.</summary>
    internal LFloat? Range => attackScopeType == AttackScopeType.Parabola ? parabolaInfo?.moveRange : null;

    /// <summary>Loads the player's skill and the shape from its attack state.</summary>
    private void UpdateSkillData()
    {
        ForgetShape();
        if (!ownerPlayer.IsAlive())
            return;
        SkillInitiativeData skill = skillCDData.skillData;
        if (!SkillDataManager.GetEquippedSkillData(slot, ownerPlayer, skill) || !skill.IsValid())
        {
            skill.skillID = 0;
            return;
        }
        skillCDData.ResetSkillCdTime(0f);
        ShowIcon(skill);
        curAttackState = ownerPlayer.fsm?.GetStateByName(skill.stateName) as AttackStateEx;
        if (curAttackState is not { } state)
            return;
        attackScopeType = state.attackScopeType;
        lineInfos = [.. state.lineInfos];
        lineInfo = new(state.lineInfo);
        sectorInfo = new(state.sectorInfo);
        parabolaInfo = new(state.parabolaInfo);
    }

    private void ForgetShape()
    {
        attackScopeType = AttackScopeType.None;
        lineInfos = [];
        lineInfo = null;
        sectorInfo = null;
        parabolaInfo = null;
        needRepaint = true;
        DrawMeshManager.Instance.ClearDrawMeshs();
    }

    /// <summary>Runs after the player's object has moved, so that the shape stays with it.</summary>
    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        Vector2 axis = ShownAxis;
        if (showsAim && HasShape && axis != Vector2.Zero && ownerPlayer.IsAlive())
            ShowAim(new Vector3(axis.x, 0f, axis.y).Normalized);
    }

    private bool HasShape => PlayerController.Instance?.curSkillJoystick == this;

    /// <summary>Takes over the shape on the ground, which all joysticks share, and has it rebuilt.</summary>
    private void TakeShape()
    {
        PlayerController.Instance?.curSkillJoystick = this;
        needRepaint = true;
        DrawMeshManager.Instance.ClearDrawMeshs();
    }

    /// <summary>Hides the shape, and passes it on to another joystick that is still aiming.</summary>
    private void EndShape()
    {
        showsAim = false;
        if (!HasShape)
            return;
        DrawMeshManager.Instance.EndDraw();
        PlayerController.Instance!.SkillJoysticks.Find(static other => other.showsAim)?.TakeShape();
    }

    private void ShowAim(Vector3 direction)
    {
        DrawMeshManager drawing = DrawMeshManager.Instance;
        Transform owner = ownerPlayer!.Transform;
        drawing.StartDraw();
        if (attackScopeType == AttackScopeType.Parabola)
        {
            drawing.DrawParabola(new(direction, owner.Position, owner), parabolaInfo!);
            return;
        }
        if (needRepaint)
        {
            Build(drawing, new(direction, owner.Position, owner));
            lastDir = direction;
            needRepaint = false;
        }
        drawing.RotateMeshs(lastDir, direction, owner);
    }

    private void Build(DrawMeshManager drawing, MeshDrawData place)
    {
        if (attackScopeType == AttackScopeType.Sector)
            drawing.DrawSectorSolid(place, sectorInfo!);
        else if (attackScopeType == AttackScopeType.Line)
            drawing.DrawRectangleSolid2D(place, lineInfo!);
        else if (attackScopeType == AttackScopeType.MultipleLine)
            lineInfos.ForEach(line =>
                drawing.DrawRectangleSolid2D(
                    place with
                    {
                        initDir = Quaternion.Euler(line.dirRotation) * place.initDir,
                    },
                    line
                )
            );
    }
}
