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
}

public enum BattleKeyState
{
    KeyNone,
    KeyDown,
    KeyUp,
}
