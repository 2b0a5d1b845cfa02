/*
 * Invents the frames of a battle one after another from a generator seeded with the battle's
 * number. The result also depends on the order of the players, so each client must pass the same
 * list and take the frames in sequence.
 */
using Lockstep;
using Lockstep.Math;

namespace Battles;

/// <summary>Random inputs of the players, as frames like a relay's: the same for all clients.</summary>
internal sealed class RandomPeople(int battle, int[] players)
{
    private const int LongestWay = 10_000;

    private static readonly BattleKeyType[] keys = [BattleKeyType.Attack, BattleKeyType.Move, BattleKeyType.Skill];

    private const int Skills = 3;

    /// <summary>
    /// The complement gives a seed other than the room's: for battle 5 it is -6, so the inputs
    /// don't mirror the room's own draws.
    /// </summary>
    private readonly System.Random chance = new(~battle);
    private int frames;

    public LockstepFrame MakeFrame()
    {
        // Frames without any input are numbered and returned too, so the ids run from 0 without
        // gaps.
        var frame = new LockstepFrame { frameID = frames++ };
        foreach (int player in players)
        {
            if (chance.Next(4) == 0)
                Act(frame.AddPlayerInput(player).inputs);
        }
        return frame;
    }

    /// <summary>
    /// Adds a key, and at times a direction and a skill axis. The slot stays 0 for keys other than
    /// Skill.
    /// </summary>
    private void Act(List<LockstepInput> inputs)
    {
        BattleKeyType key = keys[chance.Next(keys.Length)];
        BattleKeyState state = chance.Next(3) == 0 ? BattleKeyState.KeyUp : BattleKeyState.KeyDown;
        int slot = key == BattleKeyType.Skill ? chance.Next(Skills) : 0;
        LockstepFrame.UpdateInputs(inputs, new(key, state, new(slot, 0, 0)));
        if (chance.Next(2) == 0)
            LockstepFrame.UpdateInputs(inputs, new(BattleKeyType.ChangeDir, BattleKeyState.KeyNone, AnyDirection()));
        if (chance.Next(4) == 0)
            LockstepFrame.UpdateInputs(inputs, new(BattleKeyType.SkillAxis, BattleKeyState.KeyNone, AnyDirection()));
    }

    private LVector3 AnyDirection() =>
        LVector3.FromRaw(chance.Next(-LongestWay, LongestWay), 0, chance.Next(-LongestWay, LongestWay));
}
