/// <summary>What a player can do in a battle. Relays and replays know the numbers.</summary>
public enum BattleKeyType
{
    Attack,
    Move,
    Skill,

    /// <summary>Brings a new move direction, no key state.</summary>
    ChangeDir,

    /// <summary>Brings a new direction to aim a skill in, no key state.</summary>
    SkillAxis,
    PropSkill,
    KeyCount,

    /// <summary>No key: something that a client has seen or shown has its effect now. See <see cref="Lockstep.SharedCause"/>.</summary>
    Signal,
}

public enum BattleKeyState
{
    KeyNone,
    KeyDown,
    KeyUp,
}
