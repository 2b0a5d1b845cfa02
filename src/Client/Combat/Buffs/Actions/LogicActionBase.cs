using Engine;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>The base of the actions that status effects carry out when they are triggered.</summary>
public abstract class LogicActionBase : Component
{
    public enum ActionTarget
    {
        Self,
        Target,
        Puppet,

        /// <summary>The target with its friends.</summary>
        OpposInTargetRadius,
        OpposInSelfRadius,
        FriendsInSelfRadius,
    }

    public ActionTarget actionTarget;
    public LFloat oppoRadius;
    public PuppetCheckCondition puppetCondition = new();

    /// <summary>An action may trigger itself again, so each execution uses its own range of the list.</summary>
    private readonly List<FightableCharacter> targetsToHandle = [];

    [NotData]
    public StatusEffect? statusEffect { get; set; }

    public StatusEffectData? effectData => statusEffect?.effectData;

    /// <summary>The object of the character that has the effect.</summary>
    public SceneObject? ownerObject => statusEffect?.owner;

    /// <summary>False for an action that doesn't look for characters by itself.</summary>
    public virtual bool needTarget => true;

    /// <summary>Called when the status effect starts.</summary>
    public virtual void Init(FightableCharacter character) { }

    /// <summary>Carries out the action on one of its targets.</summary>
    public virtual void Execute(FightableCharacter character, ActionArgs args) { }

    /// <summary>Carries out an action that doesn't look for targets.</summary>
    public virtual void Execute(FightableCharacter self, FightableCharacter? target, ActionArgs args) { }

    /// <summary>The events whose values the logic adds up for the action.</summary>
    public virtual BattleEventFlag GetBattleAttrRecordFlag() => BattleEventFlag.None;

    public void HandleInit(FightableCharacter character, StatusEffect effect)
    {
        statusEffect = effect;
        Init(character);
    }

    /// <param name="target">The other character of the event.</param>
    public void HandleExecute(FightableCharacter self, FightableCharacter? target, ActionArgs args)
    {
        if (!needTarget)
        {
            Execute(self, target, args);
            return;
        }
        int first = targetsToHandle.Count;
        try
        {
            GetActionTargets(self, target, targetsToHandle);
            int end = targetsToHandle.Count;
            for (int i = first; i < end; i++)
                Execute(targetsToHandle[i], args);
        }
        finally
        {
            targetsToHandle.RemoveRange(first, targetsToHandle.Count - first);
        }
    }

    /// <summary>Adds the targets of the action.</summary>
    public void GetActionTargets(FightableCharacter? self, FightableCharacter? target, List<FightableCharacter> targets)
    {
        switch (actionTarget)
        {
            case ActionTarget.Self when self.IsAlive():
                targets.Add(self);
                break;
            case ActionTarget.Target when target.IsAlive():
                targets.Add(target);
                break;
            case ActionTarget.Puppet:
                RoomStatic.FindPuppets(puppetCondition, self, targets);
                break;
            case ActionTarget.OpposInTargetRadius:
                FactionManager.Instance.GetLFriends(target, targets, includeSelf: true, oppoRadius);
                break;
            case ActionTarget.OpposInSelfRadius:
                FactionManager.Instance.GetLOpponents(self, targets, alwaysGetAll: true, oppoRadius);
                break;
            case ActionTarget.FriendsInSelfRadius:
                FactionManager.Instance.GetLFriends(self, targets, includeSelf: true, oppoRadius);
                break;
        }
    }
}
