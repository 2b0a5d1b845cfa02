using Engine;
using Lockstep.Math;

/// <summary>
/// Something that a state or projectile does to its object at one moment: in the tick that reaches a frame, or a time.
/// </summary>
public abstract class GlobalAction
{
    public int startFrame;
    public float startTime;

    public void Execute(GameplayObject owner, int prevFrame, int curFrame)
    {
        if (prevFrame < startFrame && startFrame <= curFrame)
            ExecuteImpl(owner);
    }

    public void Execute(GameplayObject owner, LFloat prevTime, LFloat curTime)
    {
        if (prevTime < startTime && startTime <= curTime)
            ExecuteImpl(owner);
    }

    public abstract void ExecuteImpl(GameplayObject owner);
}

/// <summary>Begins effects and sounds that outlast states, under a name by which they can be ended.</summary>
[Data]
public class StartGlobalAction : GlobalAction
{
    public enum Lifecycle
    {
        StopOnSwitchToNewState,
        Always,
    }

    public string actionName = "";
    public Lifecycle lifecycle;
    public BaseFX[] baseFXs = [];
    public BaseAudioInfo[] audioInfos = [];

    public override void ExecuteImpl(GameplayObject owner)
    {
        if (actionName == "" || owner.ContainsStateGlobalAction(actionName))
            return;
        StateComponent.PlayFX(owner.SceneObject, baseFXs);
        StateComponent.PlayAudio(owner.SceneObject, audioInfos);
        owner.RegisterStateGlobalAction(this);
    }

    public void Stop()
    {
        StateComponent.StopFX(baseFXs);
        StateComponent.StopAudio(audioInfos);
    }
}

/// <summary>Ends actions that <see cref="StartGlobalAction"/> began.</summary>
[Data]
public class StopGlobalAction : GlobalAction
{
    public string[] actionNames = [];
    public bool stopAll;

    public override void ExecuteImpl(GameplayObject owner)
    {
        if (stopAll)
            owner.ClearStateGlobalAction();
        else
            Array.ForEach(actionNames, owner.UnregisterStateGlobalAction);
    }
}

/// <summary>Puts a mark on the object or on the world, or takes one off.</summary>
[Data]
public class GlobalMarkAction : GlobalAction
{
    public enum Action
    {
        Add,
        Remove,
    }

    public GameplayObject.MarkScope markScope;
    public Action action;
    public string mark = "";

    public override void ExecuteImpl(GameplayObject owner) =>
        owner.ChangeStateGlobalMark(mark, markScope, isAdded: action == Action.Add);
}

/// <summary>Does what <see cref="GlobalMarkAction"/> does, at a moment that the caller chooses.</summary>
[Data]
public class GlobalMarkActionEx
{
    public enum Action
    {
        Add,
        Remove,
    }

    public GameplayObject.MarkScope markScope;
    public Action action;
    public string mark = "";

    public void Execute(GameplayObject owner) =>
        owner.ChangeStateGlobalMark(mark, markScope, isAdded: action == Action.Add);
}
