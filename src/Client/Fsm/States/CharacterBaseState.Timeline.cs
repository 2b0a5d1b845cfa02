using Engine;
using Lockstep.Math;

// What an author sets on a character's state, by the frames of its animation, and the steps that follow it.
public partial class CharacterBaseState
{
    /// <summary>The invincibility that replaces the character's own in its window. A window that doesn't end lasts as long as the state.</summary>
    public bool overrideInvincibleStatus;
    public InvincibleStatusMask invincibleStatus;
    public InvincibleFrameInfo invincibleFrameInfo;

    /// <summary>Frames in which attacks don't notice the character.</summary>
    public IgnoreAttackDetectionInfo[] ignoreAttackDetectionInfos = [];
    public ChangeResilienceStateData changeResilienceStateData = new();

    /// <summary>Colliders that replace the character's own during the state.</summary>
    public CharacterCollider[] characterColliders = [];
    public FaceAnimationInfo faceAnimation = new();
    public bool disableShadow;
    public ChangeBaseFXStatus changeBaseFXStatus;

    public Diagloue3DInfo dialogue3D = new();
    public CharacterCommandContext?[] characterCommands = [];

    public bool enableGlobalAction;
    public StartGlobalAction startGlobalAction = new();
    public StopGlobalAction stopGlobalAction = new();
    public GlobalMarkAction[] globalMarkActions = [];

    /// <summary>The id of the state's movement curve in the character's <see cref="AnimCurveManager"/>.</summary>
    public string curveID = "";

    /// <summary>
    /// At the end of the state, turns the character in the direction in which the curve moved it last.
    /// </summary>
    public bool lookToCurveDirOnEnd;

    // Made on the first entry.
    private readonly List<SceneObject> characterColliderObjs = [];

    [NotData]
    public AnimCurveManager? curveMgr { get; protected set; }

    public LVector3 lastCurveDir { get; private set; }

    /// <summary>What the character's <see cref="FaceController"/> plays during the state.</summary>
    [Data]
    public class FaceAnimationInfo
    {
        public bool enabled;
        public int animationIndex;
        public bool playDefaultAnimOnEnd = true;
    }

    /// <summary>The window in which the character is invincible.</summary>
    public struct InvincibleFrameInfo
    {
        public int startFrame;
        public int endFrame;
    }

    /// <summary>A window in which attacks don't notice the character.</summary>
    public struct IgnoreAttackDetectionInfo
    {
        public int beginFrame;
        public int endFrame;
    }

    /// <summary>Whether the state shows or hides the character's base effects.</summary>
    public struct ChangeBaseFXStatus
    {
        public enum Mode
        {
            None,
            Enabled,
            Disabled,
        }

        public Mode modeOnStart;
        public Mode modeOnEnd;
    }

    /// <summary>A window in which the character's resilience changes.</summary>
    [Data]
    public class ChangeResilienceStateData
    {
        public bool enabled;
        public int startFrame = 10;
        public int endFrame = 20;
        public float changeFactor;

        internal bool IsValid => enabled && changeFactor > 0f && endFrame >= 1 && startFrame < endFrame;
    }

    /// <summary>A dialogue over the character, and when it begins.</summary>
    [Data]
    public class Diagloue3DInfo
    {
        public string dialogueID = "";
        public int delayFrame;
        public Dialogue3DOptions options = new();
    }

    /// <summary>A command for the character, and when it is given.</summary>
    [Data]
    public class CharacterCommandContext
    {
        public CharacterCommand command = new();
        public int delayFrame;
    }

    public bool IsCurveValid() => curveMgr.IsAlive() && !string.IsNullOrEmpty(curveID);

    /// <summary>Moves the character by this tick's part of its curve.</summary>
    public virtual void MoveByCurve()
    {
        if (!IsCurveValid())
            return;
        bool moves = curveMgr!.GetDeltaMoveByFrame(curveID, prevAnimTime, curAnimTime, animFrameRate, out LVector3 way);
        if (!moves || way == LVector3.zero)
            return;
        way = Lead(way);
        moveAgent?.MoveRelatively(way);
        lastCurveDir = way;
    }

    /// <summary>Whether a window that begins there is open by now, or one that ends there is over.</summary>
    public bool CheckFrameJustMatched(int frame, bool isStartFrame) =>
        isStartFrame ? curAnimFrame >= frame : frame < curAnimFrame;

    /// <summary>
    /// Turns a movement of the curve into the direction that the state wants, in the character's local space.
    /// </summary>
    protected virtual LVector3 Lead(LVector3 curveWay) => curveWay;

    private void ChangeResilience()
    {
        if (!changeResilienceStateData.IsValid || !character!.canGoOnResilienceState)
            return;
        if (CheckFrameJustMatched(changeResilienceStateData.endFrame, false))
            RestoreResilience();
        else if (
            CheckFrameJustMatched(changeResilienceStateData.startFrame, true) && !character.inChangeResilienceState
        )
            character.StratChangeResilienceState(changeResilienceStateData.changeFactor);
    }

    private void RestoreResilience()
    {
        if (changeResilienceStateData.IsValid && character!.inChangeResilienceState)
            character.EndChangeResilienceState();
    }

    private void OpenAndCloseWindows()
    {
        if (fightableCharacter == null)
            return;
        if (overrideInvincibleStatus)
        {
            if (IsFrameJustMatched(invincibleFrameInfo.startFrame))
                fightableCharacter.invincibleStatusMask = invincibleStatus;
            if (IsEndMatched(invincibleFrameInfo.startFrame, invincibleFrameInfo.endFrame))
                fightableCharacter.RestoreInvinbleStatus();
        }
        foreach (IgnoreAttackDetectionInfo window in ignoreAttackDetectionInfos)
        {
            if (IsFrameJustMatched(window.beginFrame))
                fightableCharacter.AddStatus(CharacterStatusMask.IgnoreAttackDetection);
            if (IsEndMatched(window.beginFrame, window.endFrame))
                fightableCharacter.RemoveStatus(CharacterStatusMask.IgnoreAttackDetection);
        }
    }

    private bool IsEndMatched(int begin, int end) => begin < end && IsFrameJustMatched(end);

    private void CloseWindows()
    {
        RestoreResilience();
        fightableCharacter?.RemoveStatus(CharacterStatusMask.IgnoreAttackDetection);
        if (overrideInvincibleStatus)
            fightableCharacter?.RestoreInvinbleStatus();
    }

    private void ChangeBaseFXs(ChangeBaseFXStatus.Mode mode)
    {
        if (mode != ChangeBaseFXStatus.Mode.None)
            fightableCharacter?.EnableBaseFXs(mode == ChangeBaseFXStatus.Mode.Enabled);
    }

    private void ReplaceColliders(Character owner)
    {
        if (characterColliders.Length == 0)
            return;
        owner.EnableCharacterColliders(false);
        if (characterColliderObjs.Count > 0)
            owner.EnableCharacterColliders(characterColliderObjs, true);
        else
            owner.CreateCharacterColliderCore(characterColliders, characterColliderObjs);
    }

    private void RestoreColliders(Character owner)
    {
        if (characterColliders.Length == 0)
            return;
        owner.EnableCharacterColliders(true);
        owner.EnableCharacterColliders(characterColliderObjs, false);
    }

    /// <summary>Shows the character's text for this state, unless the state has a dialogue of its own.</summary>
    private void SpeakOnEntry(Character owner)
    {
        if (dialogue3D.dialogueID != "" || owner.GetStateDialogueText(name) is not { Length: > 0 } text)
            return;
        if (GameGlobalSettings.Instance?.CanTriggerStateTextDialogue(name) == true)
            owner.OpenDialogue3DWithText(text);
    }

    private void Speak()
    {
        if (dialogue3D.dialogueID != "" && IsFrameJustMatched(dialogue3D.delayFrame))
            character!.OpenDiagloue3D(dialogue3D.dialogueID, dialogue3D.options);
    }

    private void SendCommands()
    {
        foreach (CharacterCommandContext? context in characterCommands)
        {
            if (context is { command.IsValid: true } && IsFrameJustMatched(context.delayFrame))
                character!.SendCharacterCommand(context.command);
        }
    }

    private void RunGlobalActions()
    {
        if (enableGlobalAction)
        {
            startGlobalAction.Execute(character!, prevAnimFrame, curAnimFrame);
            stopGlobalAction.Execute(character!, prevAnimFrame, curAnimFrame);
        }
        foreach (GlobalMarkAction action in globalMarkActions)
            action.Execute(character!, prevAnimFrame, curAnimFrame);
    }
}
