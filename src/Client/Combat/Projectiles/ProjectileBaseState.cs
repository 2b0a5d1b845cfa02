using Engine;
using Lockstep.Math;

/// <summary>
/// The base of the states of projectiles. Effects, sounds, actions and marks start by the state's time.
/// </summary>
public abstract class ProjectileBaseState : GameObjectBaseState
{
    public ProjectileFX[] projectileFXs = [];
    public ProjectileAudioInfo[] audioInfos = [];

    public bool enableGlobalAction;
    public StartGlobalAction startGlobalAction = new();
    public StopGlobalAction stopGlobalAction = new();

    /// <summary>Their frames are whole seconds here.</summary>
    public GlobalMarkAction[] globalMarkActions = [];

    /// <summary>The object's attack controller. Without one, the state finishes at once.</summary>
    public ProjectileController? projController { get; private set; }
    public Projectile? projectile { get; private set; }

    /// <summary>The state's time at the end of the tick before; -1 in the first one.</summary>
    public LFloat prevStateTime { get; private set; }

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        projController = projController.OrNone() ?? machine.Need<ProjectileController>(this);
        projectile = projectile.OrNone() ?? machine.Need<Projectile>(this);
        prevStateTime = LFloat.negOne;
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && projController.IsAlive();

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        StateComponent.PlayFX(machine.SceneObject, stateTime, projectileFXs);
        StateComponent.PlayAudio(machine.SceneObject, stateTime, audioInfos);
        if (projectile.IsAlive())
            RunGlobalActions(projectile);
    }

    public override void PostAction(Vantrels machine)
    {
        base.PostAction(machine);
        prevStateTime = stateTime;
    }

    public override void BeforeSwitchState(BaseState newState)
    {
        base.BeforeSwitchState(newState);
        if (
            enableGlobalAction
            && newState != this
            && startGlobalAction.lifecycle == StartGlobalAction.Lifecycle.StopOnSwitchToNewState
        )
            projectile.OrNone()?.UnregisterStateGlobalAction(startGlobalAction.actionName);
    }

    public override void StateEnded(Vantrels machine)
    {
        base.StateEnded(machine);
        StateComponent.StopFX(projectileFXs);
        StateComponent.StopAudio(audioInfos);
    }

    /// <summary>True in the one tick that reaches a time.</summary>
    protected bool IsTimeJustMatched(LFloat time) => prevStateTime < time && time <= stateTime;

    private void RunGlobalActions(Projectile owner)
    {
        if (enableGlobalAction)
        {
            startGlobalAction.Execute(owner, prevStateTime, stateTime);
            stopGlobalAction.Execute(owner, prevStateTime, stateTime);
        }
        foreach (GlobalMarkAction action in globalMarkActions)
            action.Execute(owner, prevStateTime.ToInt(), stateTime.ToInt());
    }
}
