/// <summary>The inputs of a player in a battle. Relays and replay files use their numbers.</summary>
public enum BattleKeyType
{
    Attack,
    Move,
    Skill,

    /// <summary>Sends a new move direction instead of a key state.</summary>
    ChangeDir,

    /// <summary>Sends a new direction for aiming a skill instead of a key state.</summary>
    SkillAxis,
    PropSkill,
    KeyCount,

    /// <summary>Not a key: triggers a <see cref="Lockstep.SharedCause"/>.</summary>
    Signal,
}

public enum BattleKeyState
{
    KeyNone,
    KeyDown,
    KeyUp,
}
