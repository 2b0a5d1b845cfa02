/*
 * Opens, hides and fills the head info of one monster. Reset hides it if the monster lists states
 * that open it, OnStateChanged opens it on entering one of them, and Update copies the monster's
 * current values into it. A spawner with noHeadInfo overrules this: Show then does nothing, and
 * Update switches the info off.
 */
using Engine;

/// <summary>What floats above a monster's head. It may stay hidden until the monster begins to fight.</summary>
public sealed class MonsterHeadInfo(Monster monster)
{
    private bool IsForbidden => monster.spawner.OrNone()?.noHeadInfo == true;

    /// <summary>Hides the head info of a monster whose states will open it.</summary>
    public void Reset()
    {
        if (monster.showHeadInfoStates.Length == 0)
            return;
        Messenger.Broadcast(MessengerEvents.ON_SET_MONSTER_HEAD_INFO, monster.SceneObject);
        Show(false);
    }

    public void Show(bool shown)
    {
        if (monster.headInfo.OrNone() is not { } info || IsForbidden)
            return;
        if (!shown)
        {
            info.SceneObject.SetActive(false);
            return;
        }
        info.StartOpenAnimation(monster.GetHpRatio(), "HP", null);
        // Avoids a division by zero: 30 of 120 gives 0.25, and a maximum of 0 gives 0.
        float resilience = monster.maxResilience > 0f ? monster.resilience / monster.maxResilience : 0f;
        info.StartOpenAnimation(resilience, "Resilience", null);
    }

    public void Update()
    {
        if (monster.headInfo.OrNone() is not { } info)
            return;
        if (IsForbidden)
        {
            info.SceneObject.SetActive(false);
            return;
        }
        info.SetName(monster.monsterName);
        info.SetHeadIcon(monster.monsterHeadIcon);
        info.SetHP(monster.curHP, monster.maxHP);
        info.SetResilience(monster.resilience, monster.maxResilience);
        info.SetLevel(monster.level);
    }

    public void OnStateChanged(BaseState newState)
    {
        // Asks for a hidden info, so that a further listed state doesn't start the opening
        // animation again.
        if (
            monster.headInfo.OrNone() is { SceneObject.ActiveSelf: false }
            && monster.showHeadInfoStates.Contains(newState.name)
        )
            Show(true);
    }
}
