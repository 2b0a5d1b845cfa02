/*
 * Drives melee blows by animation frames: DoMeleeAttack goes through a set of AttackInfo, and
 * Strike starts or stops each one when its frame has just come. The same path serves the state's
 * own blows and those of a StateLoopInfo, found by the number of loops done. On a new loop of the
 * animation, the old loop's blows are stopped before the new loop's are reset. Progress is kept in
 * the infos themselves.
 */
using Engine;

// The blows of an attack, and those of single loops of its animation.
public partial class AttackStateEx
{
    /// <summary>Opens and closes the boxes that are due.</summary>
    /// <param name="infos">Null for those of the state.</param>
    public void DoMeleeAttack(Vantrels machine, AttackInfo[]? infos = null)
    {
        if (fightableCharacter is not { } attacker)
            return;
        infos ??= attackInfos;
        for (int i = 0; i < infos.Length; i++)
        {
            AttackInfo info = infos[i];
            info.attackIndex = i;
            info.stateName = name;
            attacker.OnAttackCast(curAnimFrame, i == 0 ? info.startFrame : 0);
            Strike(info, attacker);
        }
    }

    public StateLoopInfo? GetStateLoopInfo(int loopedTimes) => FindLoop(stateLoopInfos, loopedTimes);

    public void InitStateLoopInfo(int loopedTimes)
    {
        foreach (AttackInfo info in GetStateLoopInfo(loopedTimes)?.attackInfos ?? [])
            info.Reset();
    }

    public void UninitStateLoopInfo(int loopedTimes)
    {
        if (GetStateLoopInfo(loopedTimes) is not { } loop)
            return;
        loop.Stop(curAnimFrame);
        StopAttacks(loop.attackInfos);
    }

    public void UpdateStateLoopInfo(Vantrels machine, int loopedTimes)
    {
        // A blow may have ended the state.
        if (!isInitialized || GetStateLoopInfo(loopedTimes) is not { } loop)
            return;
        StateComponent.PlayFX(machine.SceneObject, curAnimFrame, stateTime, loop.stateFXs);
        StateComponent.PlayAudio(machine.SceneObject, curAnimFrame, stateTime, loop.audioInfos);
        DoMeleeAttack(machine, loop.attackInfos);
        LaunchBatchProjectile(machine, loop.batchProjectiles);
    }

    protected override void onNewStateLoop(int lastTimes)
    {
        base.onNewStateLoop(lastTimes);
        UninitStateLoopInfo(lastTimes);
        InitStateLoopInfo(stateLoopedTimes);
    }

    private void Strike(AttackInfo info, FightableCharacter attacker)
    {
        // Both frames shift by one interval per finished repeat: start 10, end 14 and interval 8
        // give 18 and 22 once loopedTimes is 1.
        int offset = info.loopedTimes * info.loopIntervalFrame;
        if (IsFrameJustMatched(info.startFrame + offset))
        {
            attacker.OnAttack();
            if (attackController.IsAlive())
                info.Start(attackController);
        }
        // Without an end after its start, a blow neither stops nor repeats here, and StopAttacks
        // has to close it.
        if (info.startFrame >= info.endFrame || !IsFrameJustMatched(info.endFrame + offset))
            return;
        if (attackController.IsAlive())
            info.Stop(attackController);
        // Counted from 0, a maxLoopTimes of 2 allows three strikes, at offsets of 0, 1 and 2
        // intervals.
        if (info.loopedTimes < info.maxLoopTimes)
            info.loopedTimes++;
    }

    private void StopAttacks(AttackInfo[] infos)
    {
        if (attackController == null)
            return;
        foreach (AttackInfo info in infos)
            info.Stop(attackController);
    }
}
