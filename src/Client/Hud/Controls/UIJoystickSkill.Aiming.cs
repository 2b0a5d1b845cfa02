using Engine;
using Lockstep.Math;

// The shape that shows where the skill will hit.
public partial class UIJoystickSkill
{
    private AttackStateEx? curAttackState;
    private AttackScopeType attackScopeType;
    private List<LineInfo> lineInfos = [];
    private LineInfo? lineInfo;
    private SectorInfo? sectorInfo;
    private ParabolaInfo? parabolaInfo;

    /// <summary>The shape has to be built; after that it only turns.</summary>
    private bool needRepaint;

    /// <summary>For which the shape was built.</summary>
    private Vector3 lastDir;

    /// <summary>The gesture aims, so that the shape shows while this stick has it.</summary>
    private bool showsAim;

    /// <summary>How far the skill goes at full aim; null where the aim is only a direction.</summary>
    internal LFloat? Range => attackScopeType == AttackScopeType.Parabola ? parabolaInfo?.moveRange : null;

    /// <summary>Takes the player's skill and the shape of its state.</summary>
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

    /// <summary>After the player's own picture has moved, so that the shape stays with him however he turns.</summary>
    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        Vector2 axis = ShownAxis;
        if (showsAim && HasShape && axis != Vector2.Zero && ownerPlayer.IsAlive())
            ShowAim(new Vector3(axis.x, 0f, axis.y).Normalized);
    }

    private bool HasShape => PlayerController.Instance?.curSkillJoystick == this;

    /// <summary>Takes the one shape on the ground that all sticks share. It is built anew for each.</summary>
    private void TakeShape()
    {
        PlayerController.Instance?.curSkillJoystick = this;
        needRepaint = true;
        DrawMeshManager.Instance.ClearDrawMeshs();
    }

    /// <summary>Gives the shape on the ground back. Another stick that is still held shows its own again.</summary>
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
