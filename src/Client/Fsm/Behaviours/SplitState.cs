/*
 * Makes a monster clone itself when the state reaches a set frame. Init narrows the inherited
 * character to a Monster, PreAction lets the state go on only while that monster is alive, and
 * DoAction starts the split at delayFrame.
 */
using Engine;
using Lockstep.Math;

/// <summary>A monster clones itself.</summary>
public class SplitState : CharacterBaseState
{
    private Monster? monster;

    public int delayFrame;

    /// <summary>The distance between the monster and its clone.</summary>
    public LFloat splitRadius = 1;

    /// <summary>The clone's first state.</summary>
    public string defaultState = "";

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        monster = character as Monster;
        if (monster == null)
            Log.Warning($"{typeof(Monster)} is needed for {GetType()} of {machine.SceneObject.Name}");
    }

    /// <summary>
    /// DoAction relies on this check, since it hands the monster to Split without a null test of
    /// its own.
    /// </summary>
    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && monster.IsAlive();

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        if (IsFrameJustMatched(delayFrame))
            Split(monster!);
    }

    private void Split(Monster original)
    {
        LVector3 here = original.transform3D.position;
        // Without room at that distance no clone is made.
        if (KvCharacterMoveAgent.FindRoom(here, splitRadius, original.bodyLRadius, out LVector3 place))
            original.Clone(place.ToVector3(), original.transform3D.rotation.ToQuaternion(), defaultState);
    }
}
