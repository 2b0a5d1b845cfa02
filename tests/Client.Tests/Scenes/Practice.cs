/// <summary>How well a <see cref="StagePlayer"/> plays.</summary>
internal enum Practice
{
    /// <summary>Runs to the nearest opponent and attacks.</summary>
    Beginner,

    /// <summary>Uses skills, eats when hurt, and dodges half of the announced attacks.</summary>
    Ordinary,

    /// <summary>Dodges most of the announced attacks, and keeps its distance with a ranged hero.</summary>
    Good,
}
